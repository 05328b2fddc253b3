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
class UiImage;
class UiText;
class VendorStoreService;

// Something that is for sale, once the hero has the level for it.
class VendorStoreSlot : public UIItemSlot
{
public:
    static void Describe(Fields<VendorStoreSlot>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(VendorStoreService& store, ItemsService& items, LevelProgressionService& levels,
                   IPlayerCurrencyService& currencies, PlayerJourneyService& journey, EventManager& events);

    void Setup(ItemId itemId, VendorId vendor);
    VendorId GetVendor() const { return _vendor; }
    ItemStack GetRecord() const override { return {_itemId, 1, 0}; }

private:
    void OnMoney(const CurrencyChangedEvent&) { ShowPrice(); }
    void OnTaskProgress(const PlayerTaskProgressEvent&) { ShowHint(); }
    void ShowPrice();
    // An arrow, if the mission wants it bought.
    void ShowHint();

    VendorStoreService* _store = nullptr;
    ItemsService* _items = nullptr;
    LevelProgressionService* _levels = nullptr;
    IPlayerCurrencyService* _currencies = nullptr;
    PlayerJourneyService* _journey = nullptr;
    EventManager* _events = nullptr;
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
    static void Enter(ComponentTypes& types);
    void Construct(VendorStoreService& store, EventManager& events, Templates& templates);

    void Fill(VendorId vendor);
    void OnDrop(Draggable& dropped, const PointerEvent& event) override;

private:
    void OnTapped(UIItemSlot& slot);

    VendorStoreService* _store = nullptr;
    EventManager* _events = nullptr;
    Templates* _templates = nullptr;
    TemplateName _cell;
    Ref<GameObject> _cells;
};

class VendorStorePopup : public Popup<VendorStorePopupPayload>
{
public:
    static void Describe(Fields<VendorStorePopup>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(VendorStoreService& store, EventManager& events);

protected:
    void OnShow() override;
    void OnHide() override { _oneFinger.Release(); }

private:
    void ShowSaddlebag() { ShowContainer(ItemContainerType::Saddlebag); }
    void ShowTrunk() { ShowContainer(ItemContainerType::Trunk); }
    void ShowContainer(ItemContainerType container);

    VendorStoreService* _store = nullptr;
    EventManager* _events = nullptr;
    Ref<UiImage> _vendorImage;
    Ref<LocalizedText> _vendorName;
    Ref<VendorStoreItemListDisplay> _goods;
    Ref<Button> _saddlebagTab, _trunkTab;
    Ref<UiStates> _tabs; // by the name of the container
    Hold _oneFinger;
};
