#include "game/playerdata/items/ItemsService.hpp"

#include "engine/base/Rounding.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/playerdata/Missing.hpp"
#include "game/playerdata/record/InventoryData.hpp"

namespace
{
constexpr ItemContainerType AllContainers[] = {ItemContainerType::Saddlebag, ItemContainerType::Trunk,
                                               ItemContainerType::Mule, ItemContainerType::MulePremium};

int SumOf(std::span<const ItemStack> stacks, auto matches)
{
    std::int64_t sum = 0;
    for (const ItemStack& stack : stacks)
        if (!stack.IsEmpty() && matches(stack))
            sum += stack.amount;
    return SaturateToInt(sum);
}
} // namespace

void ItemsService::Construct()
{
    _events->AddListener<&ItemsService::OnInputChanged>(this);
}

void ItemsService::Tick()
{
    if (std::exchange(_hasNewRoom, false))
        ClaimKept();
    if (_canPlayerAct && _notice)
        _events->Ask(ShowToastMessageEvent{std::exchange(_notice, nullptr)});
}

// --- asking

ItemInfo ItemsService::GetInfo(ItemId itemId) const
{
    return {*_config, itemId};
}

std::span<ItemStack> ItemsService::Stacks(ItemContainerType container) const
{
    std::vector<ItemStack>* const stacks = _record->FindItemStacks(container);
    return stacks ? std::span(*stacks) : std::span<ItemStack>();
}

std::span<const ItemStack> ItemsService::GetStacks(ItemContainerType container) const
{
    return Stacks(container);
}

ItemStack* ItemsService::Find(const ItemSlot& slot) const
{
    const auto stacks = Stacks(slot.container);
    return slot.index >= 0 && slot.index < std::ssize(stacks) ? &stacks[static_cast<std::size_t>(slot.index)] : nullptr;
}

const ItemStack* ItemsService::FindStack(const ItemSlot& slot) const
{
    const ItemStack* const stack = Find(slot);
    return stack && !stack->IsEmpty() ? stack : nullptr;
}

int ItemsService::GetAmount(ItemContainerType container, ItemId itemId) const
{
    return SumOf(GetStacks(container), [itemId](const ItemStack& stack) { return stack.itemId == itemId; });
}

int ItemsService::GetAmount(ItemId itemId) const
{
    std::int64_t sum = 0;
    for (const ItemContainerType container : AllContainers)
        sum += GetAmount(container, itemId);
    return SaturateToInt(sum);
}

int ItemsService::GetAmount(ItemSpecificType type) const
{
    int sum = 0;
    for (const ItemContainerType container : AllContainers)
        sum += SumOf(GetStacks(container), [&](const ItemStack& stack) {
            const ItemInfo info = GetInfo(stack.itemId);
            return info && info.item->itemSpecificType == type;
        });
    return sum;
}

int ItemsService::CountEmptySlots(ItemContainerType container) const
{
    return static_cast<int>(std::ranges::count_if(GetStacks(container), &ItemStack::IsEmpty));
}

int ItemsService::GetStackLimit(ItemId itemId) const
{
    const ItemRow* const row = _config->items.Find(itemId);
    return row ? std::max(row->maxStackAmount, 1) : 0;
}

int ItemsService::GetRoomIn(const ItemStack& stack, ItemId itemId, int level) const
{
    if (!stack.IsEmpty() && (stack.itemId != itemId || stack.level != level))
        return 0;
    return std::max(GetStackLimit(itemId) - stack.amount, 0);
}

int ItemsService::GetRoom(ItemContainerType container, ItemId itemId, int level) const
{
    std::int64_t room = 0;
    for (const ItemStack& stack : GetStacks(container))
        room += GetRoomIn(stack, itemId, level);
    return SaturateToInt(room);
}

std::vector<ItemAmount> ItemsService::FindMissing(std::span<const ItemAmount> items, int times) const
{
    return ::FindMissing<&ItemAmount::itemId>(SumUp<&ItemAmount::itemId>(items, times),
                                              [this](ItemId itemId) { return GetAmount(itemId); });
}

std::string ItemsService::GetContentText() const
{
    std::string text = "{";
    for (const ItemContainerType container : AllContainers)
        for (const ItemStack& stack : GetStacks(container))
            if (!stack.IsEmpty())
                text.append(NameOf(stack.itemId)).append(":").append(std::to_string(stack.amount)).append(",");
    return text + "}";
}

const char* ItemsService::GetFullText(ItemContainerType container)
{
    switch (container)
    {
    case ItemContainerType::Saddlebag:
        return "TOAST_INVENTORY_FULL";
    case ItemContainerType::Trunk:
        return "TOAST_TRUNK_FULL";
    default:
        return "TOAST_CONTAINER_FULL";
    }
}

// --- coming, going

// Each of these two changes one slot, which can take or give so many. All else is made of them.
void ItemsService::Put(const ItemSlot& slot, const ItemStack& items, ItemTransactionType type,
                       ItemTransactionReason reason, bool isNew)
{
    ItemStack& stack = *Find(slot);
    stack = {items.itemId, stack.amount + items.amount, items.level};
    _events->Raise(ItemAssignedEvent{slot, items.itemId, stack.amount, items.amount, items.level, type, reason, isNew});
}

void ItemsService::Pull(const ItemSlot& slot, int amount, ItemTransactionType type, ItemTransactionReason reason)
{
    ItemStack& stack = *Find(slot);
    const ItemId itemId = stack.itemId;
    stack.amount -= amount;
    if (stack.amount <= 0)
        stack = {};
    _hasNewRoom = true;
    _events->Raise(ItemRemovedEvent{slot, itemId, amount, stack.amount, type, reason});
}

// Fills up what is there before it begins new stacks.
int ItemsService::AddTo(ItemContainerType container, ItemStack items, ItemTransactionType type,
                        ItemTransactionReason reason, bool isNew)
{
    for (const bool isNewStack : {false, true})
        for (int index = 0; index < std::ssize(Stacks(container)) && items.amount > 0; ++index)
        {
            const ItemSlot slot{container, index};
            const ItemStack& stack = *Find(slot);
            const int amount = std::min(items.amount, GetRoomIn(stack, items.itemId, items.level));
            if (stack.IsEmpty() != isNewStack || amount == 0)
                continue;
            Put(slot, {items.itemId, amount, items.level}, isNewStack ? type : ItemTransactionType::Stack, reason,
                isNew);
            items.amount -= amount;
        }
    return items.amount;
}

int ItemsService::Add(ItemStack items, ItemContainers containers, ItemTransactionReason reason, bool isNew)
{
    return _events->Together([&] {
        for (const ItemContainerType container : containers)
        {
            const int before = items.amount;
            items.amount = AddTo(container, items, ItemTransactionType::Assign, reason, isNew);
            if (container == ItemContainerType::Trunk && container != containers.front() && items.amount < before)
                Tell("TOAST_ITEM_AUTOMATICALLY_SENT_TO_TRUNK");
        }
        return items.amount;
    });
}

void ItemsService::Give(const ItemStack& items, ItemTransactionReason reason, bool isNew, ItemContainers containers)
{
    if (items.IsEmpty() || items.amount <= 0)
        return;
    _events->Together([&] {
        if (const int left = Add(items, containers, reason, isNew); left > 0)
        {
            Keep({{items.itemId, left, items.level}, reason, isNew});
            Tell("TOAST_ITEMS_WAIT_FOR_ROOM");
            _events->Raise(ItemsPendingEvent{items.itemId, left});
        }
    });
}

void ItemsService::GiveAt(const ItemSlot& slot, const ItemStack& items, ItemTransactionReason reason, bool isNew)
{
    const ItemStack* const stack = Find(slot);
    if (stack && stack->IsEmpty() && GetRoomIn(*stack, items.itemId, items.level) >= items.amount)
        return Put(slot, items, isNew ? ItemTransactionType::Assign : ItemTransactionType::Move, reason, isNew);
    const ItemContainerType places[] = {slot.container, ItemContainerType::Trunk};
    Give(items, reason, isNew, places);
}

void ItemsService::Keep(const PendingItemStack& items)
{
    std::vector<PendingItemStack>& kept = _record->pendingItemStacks;
    const auto same = std::ranges::find_if(kept, [&](const PendingItemStack& stack) {
        return stack.itemId == items.itemId && stack.level == items.level && stack.reason == items.reason &&
               stack.isNew == items.isNew && stack.amount <= std::numeric_limits<int>::max() - items.amount;
    });
    if (same == kept.end())
        kept.push_back(items);
    else
        same->amount += items.amount;
}

void ItemsService::ClaimKept()
{
    std::vector<PendingItemStack>& kept = _record->pendingItemStacks;
    if (kept.empty())
        return;
    _events->Together([&] {
        for (PendingItemStack& stack : kept)
            stack.amount = Add(stack, Baggage, stack.reason, stack.isNew);
        std::erase_if(kept, [](const PendingItemStack& stack) { return stack.amount <= 0; });
    });
}

bool ItemsService::Take(std::span<const ItemAmount> items, ItemTransactionReason reason, int times)
{
    if (times < 1 || !FindMissing(items, times).empty())
        return false;
    _events->Together([&] {
        for (ItemAmount item : SumUp<&ItemAmount::itemId>(items, times))
            for (const ItemContainerType container : AllContainers)
                for (int index = 0; index < std::ssize(Stacks(container)) && item.amount > 0; ++index)
                    if (const ItemStack* const stack = Find({container, index}); stack->itemId == item.itemId)
                    {
                        const int amount = std::min(item.amount, stack->amount);
                        Pull({container, index}, amount, ItemTransactionType::Remove, reason);
                        item.amount -= amount;
                    }
    });
    return true;
}

bool ItemsService::TakeFrom(const ItemSlot& slot, int amount, ItemTransactionReason reason, ItemTransactionType type)
{
    const ItemStack* const stack = FindStack(slot);
    if (!stack || amount < 1 || stack->amount < amount)
        return false;
    Pull(slot, amount, type, reason);
    return true;
}

// --- moving

bool ItemsService::Move(const ItemSlot& from, const ItemSlot& to)
{
    const ItemStack* const source = FindStack(from);
    const ItemStack* const target = Find(to);
    if (!source || !target || from == to)
        return false;
    const ItemStack moved = *source;
    const ItemStack other = *target;
    const bool isSame = other.itemId == moved.itemId && other.level == moved.level;
    const int amount = isSame ? std::min(moved.amount, GetRoomIn(other, moved.itemId, moved.level)) : moved.amount;
    if (amount == 0)
        return false;

    constexpr auto Type = ItemTransactionType::Move;
    constexpr auto Reason = ItemTransactionReason::None;
    _events->Together([&] {
        if (!other.IsEmpty() && !isSame)
            Pull(to, other.amount, Type, Reason);
        Put(to, {moved.itemId, amount, moved.level}, isSame ? ItemTransactionType::Stack : Type, Reason, false);
        Pull(from, amount, Type, Reason);
        if (!other.IsEmpty() && !isSame)
            Put(from, other, Type, Reason, false);
    });
    return true;
}

bool ItemsService::Split(const ItemSlot& slot)
{
    const ItemStack* const stack = FindStack(slot);
    const auto stacks = GetStacks(slot.container);
    const auto empty = std::ranges::find_if(stacks, &ItemStack::IsEmpty);
    if (!stack || stack->amount < 2 || empty == stacks.end())
        return false;
    const ItemSlot target{slot.container, static_cast<int>(empty - stacks.begin())};
    const ItemStack half{stack->itemId, stack->amount / 2, stack->level};
    _events->Together([&] {
        Put(target, half, ItemTransactionType::Split, ItemTransactionReason::None, false);
        Pull(slot, half.amount, ItemTransactionType::Split, ItemTransactionReason::None);
    });
    return true;
}

int ItemsService::Transfer(const ItemSlot& from, ItemContainerType to)
{
    const ItemStack* const stack = FindStack(from);
    if (!stack || from.container == to)
        return 0;
    return _events->Together([&] {
        const int left = AddTo(to, *stack, ItemTransactionType::Transfer, ItemTransactionReason::None, false);
        const int moved = stack->amount - left;
        if (moved > 0)
            Pull(from, moved, ItemTransactionType::Transfer, ItemTransactionReason::None);
        return moved;
    });
}

std::vector<ItemId> ItemsService::TransferAutoTransferItems(ItemContainerType from, ItemContainerType to, int stacks)
{
    std::vector<ItemId> moved;
    _events->Together([&] {
        for (int index = 0; index < std::ssize(Stacks(from)) && stacks > 0; ++index)
        {
            const ItemStack stack = *Find({from, index});
            const ItemInfo info = GetInfo(stack.itemId);
            if (!info || !info.item->autoTransfer)
                continue;
            --stacks;
            const int amount = Transfer({from, index}, to);
            if (amount > 0)
                moved.push_back(stack.itemId);
            if (amount < stack.amount)
                Tell(GetFullText(to));
        }
    });
    return moved;
}

// --- the rest

bool ItemsService::Upgrade(const ItemSlot& slot, const Cost& paid)
{
    ItemStack* const stack = Find(slot);
    if (!stack || stack->amount != 1 || GetInfo(stack->itemId).IsTopLevel(stack->level))
        return false;
    ++stack->level;
    _events->Raise(ItemUpgradedEvent{slot, stack->itemId, stack->level, paid});
    return true;
}

void ItemsService::SetCapacity(ItemContainerType container, int slots)
{
    std::vector<ItemStack>* const found = _record->FindItemStacks(container);
    if (!found)
        return;
    std::vector<ItemStack>& stacks = *found;
    const auto size = static_cast<std::size_t>(std::max(slots, 0));
    std::vector<ItemStack> homeless(stacks.begin() + static_cast<std::ptrdiff_t>(std::min(size, stacks.size())),
                                    stacks.end());
    stacks.resize(size);
    // A table may have made stacks smaller, too.
    for (ItemStack& stack : stacks)
        if (const int limit = GetStackLimit(stack.itemId); limit > 0 && stack.amount > limit)
            homeless.push_back({stack.itemId, std::exchange(stack.amount, limit) - limit, stack.level});
    _hasNewRoom = true;

    const ItemContainerType places[] = {container, ItemContainerType::Trunk};
    for (const ItemStack& stack : homeless)
        Give(stack, ItemTransactionReason::None, false, places);
}

void ItemsService::OnInputChanged(const InputStateChangedEvent& event)
{
    if (Includes(event.inputType, InputType::Player))
        _canPlayerAct = event.isEnabled;
}

void ItemsService::Tell(const char* textKey)
{
    _notice = textKey;
}
