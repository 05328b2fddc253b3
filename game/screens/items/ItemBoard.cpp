#include "game/screens/items/ItemBoard.hpp"

#include "game/contracts/IPlayerDataService.hpp"
#include "game/playerdata/items/ItemUpgradesService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/screens/items/UIItemSlot.hpp"

void ItemBoard::Construct(ItemsService& items, ItemUpgradesService& upgrades, IPlayerDataService& record,
                          EventManager& events)
{
    _items = &items;
    _record = &record;
    _upgrades = &upgrades;
    _events = &events;
}

void ItemBoard::Awake()
{
    const auto hear = [this]<class Event>(std::type_identity<Event>) {
        _events->Listen<Event>(*this, [this](const Event&) { _hasChanged = true; });
    };
    hear(std::type_identity<ItemAssignedEvent>());
    hear(std::type_identity<ItemRemovedEvent>());
    hear(std::type_identity<ItemUpgradedEvent>());
    hear(std::type_identity<EquipmentChangedEvent>());
    hear(std::type_identity<EquipmentUpgradedEvent>());
    hear(std::type_identity<ItemContainerUpgradedEvent>());
    hear(std::type_identity<CurrencyChangedEvent>());
    hear(std::type_identity<AbstractRewardAmountChangedEvent>());
}

void ItemBoard::LateUpdate()
{
    if (!std::exchange(_hasChanged, false))
        return;
    const std::vector<UIItemSlot*> slots = GetObject().FindAllInChildren<UIItemSlot>(Search::All);
    ShowChanges(slots);
    for (const UIItemSlot* const slot : slots)
        if (slot->GetItem() && slot->ShowsLevel())
            ShowMarks(*slot);
}

// What can be raised, and, until the player has done each once, what can be put on.
void ItemBoard::ShowMarks(const UIItemSlot& slot) const
{
    const EquipmentData& learned = _record->GetPlayerData().equipmentData;
    const ItemStack& stack = slot.GetStack();
    const bool isReady = _upgrades->CanUpgrade(stack).IsOk();
    const bool isToWear = !slot.IsWorn() && _items->GetInfo(stack.itemId).IsEquipment();
    slot.GetItem()->SetReady(isReady);
    slot.GetItem()->SetHinted((isToWear && !learned.wasItemEquipmentIntroduced) ||
                              (isReady && !learned.wasItemUpgradeIntroduced));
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
