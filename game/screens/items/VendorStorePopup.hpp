// The store of a town: its goods on one side, one of the player's bags on the other. What is dragged across is bought
// or sold.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/widgets/Draggable.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/contracts/Journey.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/screens/items/UIItemSlot.hpp"

class Button;
class CurrencyAmountDisplay;
class IPlayerCurrencyService;
class LevelLockDisplay;
class LevelProgressionService;
class LocalizedText;
class PlayerJourneyService;
class RecipeGameplayUIService;
class UiImage;
class UiText;
class VendorStoreService;

// Something that is for sale, once the hero has the level for it.
class VendorStoreSlot : public UIItemSlot
{
public:
    static void Describe(Fields<VendorStoreSlot>& fields);

    void Setup(ItemId itemId, VendorId vendor);
    VendorId GetVendor() const { return _vendor; }
    ItemStack GetRecord() const override { return {_itemId, 1, 0}; }

private:
    void ShowPrice();
    // An arrow, if the mission wants it bought.
    void ShowHint();

    Needed<VendorStoreService> _store;
    Needed<ItemsService> _items;
    Needed<LevelProgressionService> _levels;
    Needed<IPlayerCurrencyService> _currencies;
    Needed<PlayerJourneyService> _journey;
    Needed<const RecipeGameplayUIService> _pins;
    Needed<EventManager> _events;
    ItemId _itemId = ItemId::None;
    VendorId _vendor = VendorId::None;
    Ref<CurrencyAmountDisplay> _price;
    Ref<UiText> _priceText;
    Ref<LevelLockDisplay> _lock;
};

// What is dropped on it is sold.
class VendorStoreItemListDisplay : public UiPart, public IDropTarget
{
public:
    static void Describe(Fields<VendorStoreItemListDisplay>& fields);

    void Add(ItemId itemId, VendorId vendor);
    void OnDrop(Draggable& dropped, const PointerEvent& event) override;

private:
    void OnTapped(UIItemSlot& slot);

    Needed<VendorStoreService> _store;
    Needed<EventManager> _events;
    Needed<Templates> _templates;
    TemplateName _cell;
    Ref<GameObject> _cells;
};

class VendorStorePopup : public Popup<VendorStorePopupPayload>
{
public:
    static void Describe(Fields<VendorStorePopup>& fields);

protected:
    void OnShow() override;
    void OnHide() override { _oneFinger.Release(); }

private:
    void ShowSaddlebag() { ShowContainer(ItemContainerType::Saddlebag); }
    void ShowTrunk() { ShowContainer(ItemContainerType::Trunk); }
    void ShowContainer(ItemContainerType container);
    bool IsWantedOnlyInTrunk() const;

    Needed<VendorStoreService> _store;
    Needed<const ItemsService> _items;
    Needed<const IPlayerJourney> _journey;
    Needed<EventManager> _events;
    Ref<UiImage> _vendorImage;
    Ref<LocalizedText> _vendorName;
    Ref<VendorStoreItemListDisplay> _goods;
    Ref<Button> _saddlebagTab, _trunkTab;
    Ref<UiStates> _tabs; // by the name of the container
    Hold _oneFinger;
};
