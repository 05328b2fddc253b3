#include "game/screens/items/ItemBoard.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/playerdata/items/ItemUpgradesService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/screens/items/UIItemSlot.hpp"

void ItemBoard::Enter(ComponentTypes& types)
{
    types.Add<ItemBoard>("ItemBoard");
}

void ItemBoard::Construct(ItemsService& items, ItemUpgradesService& upgrades, IPlayerDataService& record,
                          EventManager& events, Feedbacks& feedbacks)
{
    _feedbacks = &feedbacks;
    _items = &items;
    _record = &record;
    _upgrades = &upgrades;
    _events = &events;
}

void ItemBoard::Awake()
{
    _events->AddListener<&ItemBoard::OnAssigned>(this);
    _events->AddListener<&ItemBoard::OnRemoved>(this);
    _events->AddListener<&ItemBoard::OnUpgraded>(this);
    _events->AddListener<&ItemBoard::OnWornUpgraded>(this);
    const auto hear = [this]<class Event>(std::type_identity<Event>) {
        _events->Listen<Event>(*this, [this](const Event&) { _hasChanged = true; });
    };
    hear(std::type_identity<EquipmentChangedEvent>());
    hear(std::type_identity<ItemContainerUpgradedEvent>());
    hear(std::type_identity<CurrencyChangedEvent>());
    hear(std::type_identity<AbstractRewardAmountChangedEvent>());
}

void ItemBoard::OnAssigned(const ItemAssignedEvent& event)
{
    _hasChanged = true;
    if (event.reason == ItemTransactionReason::Buy)
        _feedbacks->Play(*this, "ui-purchase");
}

void ItemBoard::OnRemoved(const ItemRemovedEvent& event)
{
    _hasChanged = true;
    if (event.reason == ItemTransactionReason::Sell)
        _feedbacks->Play(*this, "ui-purchase");
}

void ItemBoard::OnUpgraded(const ItemUpgradedEvent&)
{
    _hasChanged = true;
    _feedbacks->Play(*this, "ui-upgrade");
}

void ItemBoard::OnWornUpgraded(const EquipmentUpgradedEvent&)
{
    _hasChanged = true;
    _feedbacks->Play(*this, "ui-upgrade");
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
