// The saddlebag or the trunk on a screen, slot by slot. A tap opens an item's plate. What is dropped here moves, joins
// its like, changes places, is bought or taken off, by where it comes from.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/widgets/Draggable.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/screens/items/UIItemSlot.hpp"

class CurrencyAmountDisplay;
class EquipmentService;
class EquipmentSlotDisplay;
class ItemsService;
class SaddlebagService;
class UiText;
class VendorStoreService;

class ItemContainerSlot : public UIItemSlot
{
public:
    static void Describe(Fields<ItemContainerSlot>& fields);

    void Setup(const ItemSlot& place, bool isPocket);
    const ItemSlot& GetPlace() const { return _place; }
    ItemStack GetRecord() const override;

protected:
    void OnShown() override;

private:
    Needed<ItemsService> _items;
    ItemSlot _place;
    Ref<CurrencyAmountDisplay> _price; // what the store pays for it, where there is one
};

class ItemContainerDisplay : public UiPart, public IDropTarget
{
public:
    static void Describe(Fields<ItemContainerDisplay>& fields);

    void OnDrop(Draggable& dropped, const PointerEvent& event) override;

protected:
    void Awake() override;

private:
    void OnUpgraded(const ItemContainerUpgradedEvent& event);
    void Build();
    void ShowCount();
    void OnTapped(UIItemSlot& slot);
    ItemInfoPopupMainAction GetMainAction(ItemId itemId) const;

    ItemContainerSlot* FindSlotAt(Vector2 point) const;
    void Put(ItemContainerSlot& from, ItemContainerSlot* target);
    void PutAnywhere(ItemContainerSlot& from);
    void TakeOff(EquipmentSlotDisplay& from, ItemContainerSlot* target);
    void SayFull();

    Needed<ItemsService> _items;
    Needed<SaddlebagService> _saddlebag;
    Needed<EquipmentService> _equipment;
    Needed<VendorStoreService> _store;
    Needed<EventManager> _events;
    Needed<Templates> _templates;

    ItemContainerType _container = ItemContainerType::Saddlebag;
    TemplateName _cell;
    Ref<GameObject> _cells;
    Ref<UiText> _count;
    std::vector<Ref<ItemContainerSlot>> _slots;
};
