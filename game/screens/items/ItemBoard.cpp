#include "game/screens/items/ItemBoard.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "game/hero/Meals.hpp"
#include "game/playerdata/items/ItemUpgradesService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/record/InventoryData.hpp"
#include "game/screens/items/UIItemSlot.hpp"

void ItemBoard::Awake()
{
    _events->AddListener<&ItemBoard::OnAssigned>(this);
    _events->AddListener<&ItemBoard::OnRemoved>(this);
    ListenTo<ItemUpgradedEvent, EquipmentUpgradedEvent>(*_events, *this, &ItemBoard::OnUpgraded);
    ListenTo<EquipmentChangedEvent, ItemContainerUpgradedEvent, CurrencyChangedEvent, AbstractRewardAmountChangedEvent,
             PlayerTaskProgressEvent>(*_events, *this, &ItemBoard::NoteChange);
}

void ItemBoard::OnAssigned(const ItemAssignedEvent& event)
{
    NoteChange();
    if (event.reason == ItemTransactionReason::Buy)
        _feedbacks->Play(*this, "ui-purchase");
}

void ItemBoard::OnRemoved(const ItemRemovedEvent& event)
{
    NoteChange();
    if (event.reason == ItemTransactionReason::Sell)
        _feedbacks->Play(*this, "ui-purchase");
}

void ItemBoard::OnUpgraded()
{
    NoteChange();
    _feedbacks->Play(*this, "ui-upgrade");
}

void ItemBoard::Refresh()
{
    const std::vector<UIItemSlot*> slots = GetObject().FindAllInChildren<UIItemSlot>(Search::All);
    ShowChanges(slots);
    ShowMarks(slots);
}

void ItemBoard::ShowMarks(std::vector<UIItemSlot*> slots) const
{
    std::erase_if(slots, [](const UIItemSlot* slot) { return !slot->GetItem() || !slot->ShowsLevel(); });
    const UIItemSlot* const lesson = FindLesson(slots);
    for (const UIItemSlot* const slot : slots)
    {
        slot->GetItem()->SetReady(CanUpgrade(slot));
        slot->GetItem()->SetHinted(slot == lesson);
    }
}

bool ItemBoard::CanUpgrade(const UIItemSlot* slot) const
{
    return _upgrades->CanUpgrade(slot->GetStack()).IsOk();
}

// A single arrow at a time: first for a meal while his mission is to eat, then for something to put on, then for
// something to raise, until he has done each once.
const UIItemSlot* ItemBoard::FindLesson(const std::vector<UIItemSlot*>& slots) const
{
    const auto isMeal = [this](const UIItemSlot* slot) {
        return Heals(_items->GetInfo(slot->GetStack().itemId));
    };
    if (const auto found = std::ranges::find_if(slots, isMeal); IsAskedToEat(*_journey) && found != slots.end())
        return *found;
    const EquipmentData& learned = *_record;
    const auto canWear = [this](const UIItemSlot* slot) {
        return !slot->IsWorn() && _items->GetInfo(slot->GetStack().itemId).IsEquipment();
    };
    if (const auto found = std::ranges::find_if(slots, canWear);
        !learned.wasItemEquipmentIntroduced && found != slots.end())
        return *found;
    const auto found = std::ranges::find_if(slots, [this](const UIItemSlot* slot) { return CanUpgrade(slot); });
    return learned.wasItemUpgradeIntroduced || found == slots.end() ? nullptr : *found;
}

void ItemBoard::ShowChanges(const std::vector<UIItemSlot*>& slots)
{
    std::vector<UIItemSlot*> changed;
    std::ranges::copy_if(slots, std::back_inserter(changed), [](UIItemSlot* slot) { return !slot->IsUpToDate(); });
    for (UIItemSlot* const slot : changed)
        for (UIItemSlot* const other : changed)
            if (!slot->IsUpToDate() && !other->IsUpToDate() && other->GetItem() &&
                other->GetStack() == slot->GetRecord())
                slot->Exchange(*other);
    for (UIItemSlot* const slot : changed)
        slot->Refresh(true);
}
