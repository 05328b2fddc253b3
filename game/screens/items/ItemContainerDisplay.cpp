#include "game/screens/items/ItemContainerDisplay.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiText.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"
#include "game/progression/VendorStoreService.hpp"
#include "game/screens/items/EquipmentDisplay.hpp"
#include "game/screens/items/UIItemSlot.hpp"
#include "game/screens/items/VendorStorePopup.hpp"
#include "game/ui/CurrencyAmountDisplay.hpp"

namespace
{
constexpr float PocketFrame = 12; // what its frame takes of the room for the item
}

void ItemContainerSlot::Describe(Fields<ItemContainerSlot>& fields)
{
    fields.Add<&ItemContainerSlot::_price>("price").Optional();
}

void ItemContainerSlot::Setup(const ItemSlot& place, bool isPocket)
{
    _place = place;
    if (isPocket)
        SetLook("Pocket", GetItemSize() - PocketFrame);
    Refresh(false);
    OnShown();
}

ItemStack ItemContainerSlot::GetRecord() const
{
    const ItemStack* const stack = _items->FindStack(_place);
    return stack ? *stack : ItemStack();
}

void ItemContainerSlot::OnShown()
{
    if (!_price)
        return;
    const ItemInfo info = _items->GetInfo(GetStack().itemId);
    _price->GetObject().SetActive(static_cast<bool>(info));
    if (info)
        _price->Setup(info.item->price.Times(GetStack().amount));
}

// --- the container

void ItemContainerDisplay::Describe(Fields<ItemContainerDisplay>& fields)
{
    fields.Add<&ItemContainerDisplay::_container>("container");
    fields.Add<&ItemContainerDisplay::_cell>("cell");
    fields.Add<&ItemContainerDisplay::_cells>("cells");
    fields.Add<&ItemContainerDisplay::_count>("count").Optional();
}

void ItemContainerDisplay::Awake()
{
    Build();
    ListenTo<ItemAssignedEvent, ItemRemovedEvent>(*_events, *this, &ItemContainerDisplay::ShowCount);
    _events->AddListener<&ItemContainerDisplay::OnUpgraded>(this);
}

// What stands among the cells from the beginning, such as the offer of one more, stays behind them.
void ItemContainerDisplay::Build()
{
    for (const Ref<ItemContainerSlot>& slot : std::exchange(_slots, {}))
        slot->GetObject().Destroy();
    const int pocket = _container == ItemContainerType::Saddlebag ? _saddlebag->GetPocketCapacity() : 0;
    const int size = static_cast<int>(_items->GetStacks(_container).size());
    for (int index = 0; index < size; ++index)
    {
        auto& slot = _templates->Create<ItemContainerSlot>(_cell, _cells.Get());
        slot.GetObject().SetName(std::string(NameOf(_container)) + std::to_string(index + 1));
        slot.GetObject().SetSiblingIndex(static_cast<std::size_t>(index));
        slot.Setup({_container, index}, index < pocket);
        slot.tapped.AddListener<&ItemContainerDisplay::OnTapped>(this);
        _slots.push_back(&slot);
    }
    ShowCount();
}

void ItemContainerDisplay::OnUpgraded(const ItemContainerUpgradedEvent& event)
{
    if (event.container == _container)
        Build();
}

void ItemContainerDisplay::ShowCount()
{
    const int all = static_cast<int>(_slots.size());
    if (_count)
        _count->SetText(std::to_string(all - _items->CountEmptySlots(_container)) + "/" + std::to_string(all));
}

// --- taps

ItemInfoPopupMainAction ItemContainerDisplay::GetMainAction(ItemId itemId) const
{
    const auto* const popup = GetObject().FindInParents<BasePopup>(Search::All);
    const ItemInfo info = _items->GetInfo(itemId);
    switch (popup ? popup->GetPopupId() : PopupId::None)
    {
    case PopupId::Inventory:
        return ItemInfoPopupMainAction::Transfer;
    case PopupId::VendorStore:
        return ItemInfoPopupMainAction::Sell;
    case PopupId::Equipment:
        if (info.IsEquipment())
            return ItemInfoPopupMainAction::Equip;
        return info && info.item->itemType == ItemType::Consumable ? ItemInfoPopupMainAction::Use
                                                                   : ItemInfoPopupMainAction::None;
    default:
        return ItemInfoPopupMainAction::None;
    }
}

void ItemContainerDisplay::OnTapped(UIItemSlot& slot)
{
    const ItemId itemId = slot.GetStack().itemId;
    const ItemSlot& place = static_cast<ItemContainerSlot&>(slot).GetPlace();
    _events->Ask(OpenPopup(ItemInfoPopupPayload{itemId, GetMainAction(itemId), place}));
}

// --- drops

ItemContainerSlot* ItemContainerDisplay::FindSlotAt(Vector2 point) const
{
    if (!_cells->GetParent()->Get<RectTransform>().Contains(point)) // not on those that are scrolled away
        return nullptr;
    for (const Ref<ItemContainerSlot>& slot : _slots)
        if (slot->GetRectTransform().Contains(point))
            return slot.Get();
    return nullptr;
}

void ItemContainerDisplay::OnDrop(Draggable& dropped, const PointerEvent& event)
{
    GameObject* const home = dropped.GetHome();
    ItemContainerSlot* const target = FindSlotAt(event.position);
    if (!home)
        return;
    if (auto* const from = home->Find<ItemContainerSlot>())
        Put(*from, target);
    else if (auto* const worn = home->Find<EquipmentSlotDisplay>())
        TakeOff(*worn, target);
    else if (auto* const good = home->Find<VendorStoreSlot>())
        _store->Buy(good->GetStack().itemId, good->GetVendor(), {_container, target ? target->GetPlace().index : -1});
}

void ItemContainerDisplay::Put(ItemContainerSlot& from, ItemContainerSlot* target)
{
    if (!target)
        return PutAnywhere(from);
    if (target == &from)
        return;
    const ItemStack carried = from.GetRecord(), other = target->GetRecord();
    const bool isSame = carried.itemId == other.itemId && carried.level == other.level;
    _items->Move(from.GetPlace(), target->GetPlace());
    if (isSame && !from.GetRecord().IsEmpty())
        PutAnywhere(from);
}

// What does not fit stays where it was.
void ItemContainerDisplay::PutAnywhere(ItemContainerSlot& from)
{
    const ItemSlot& source = from.GetPlace();
    if (source.container == _container)
        return;
    _items->Transfer(source, _container);
    if (_items->FindStack(source))
        SayFull();
}

void ItemContainerDisplay::TakeOff(EquipmentSlotDisplay& from, ItemContainerSlot* target)
{
    const auto isFree = [](const Ref<ItemContainerSlot>& slot) {
        return slot->GetRecord().IsEmpty();
    };
    if (!target || !isFree(target))
    {
        const auto free = std::ranges::find_if(_slots, isFree);
        if (free == _slots.end())
            return SayFull();
        target = free->Get();
    }
    _equipment->Unequip(from.GetSlotType(), target->GetPlace());
}

void ItemContainerDisplay::SayFull()
{
    _events->Ask(ShowToastMessageEvent{ItemsService::GetFullText(_container)});
}
