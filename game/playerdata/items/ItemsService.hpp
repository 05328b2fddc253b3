// Where the player's items lie, and how they come, go and move.
//
// Nothing is ever lost or doubled: what finds no place waits in the record and comes as soon as there is room. Every
// change is complete before its events are raised. Stacks join only with the same item at the same level. Price lists
// are paid from the saddlebag first, then the trunk, then the mules.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Items.hpp"
#include "game/playerdata/items/ItemInfo.hpp"
#include "game/playerdata/record/ItemStack.hpp"

class Config;
struct InputStateChangedEvent;
struct InventoryData;
struct PendingItemStack;

using ItemContainers = std::span<const ItemContainerType>;

class ItemsService : public Owner
{
public:
    // Where rewards go, in this order.
    static constexpr ItemContainerType Baggage[] = {ItemContainerType::Saddlebag, ItemContainerType::Trunk};

    void Construct();
    void Tick();

    ItemInfo GetInfo(ItemId itemId) const;

    // One for each slot; none for a container that the player does not have yet.
    std::span<const ItemStack> GetStacks(ItemContainerType container) const;
    // Null if the slot is empty or does not exist.
    const ItemStack* FindStack(const ItemSlot& slot) const;
    int GetAmount(ItemId itemId) const;
    int GetAmount(ItemContainerType container, ItemId itemId) const;
    int GetAmount(ItemSpecificType type) const;
    int CountEmptySlots(ItemContainerType container) const;
    // How many more of that item at that level fit.
    int GetRoom(ItemContainerType container, ItemId itemId, int level = 0) const;
    // What is lacking of all of them together, so many times over. Empty if the player has them.
    std::vector<ItemAmount> FindMissing(std::span<const ItemAmount> items, int times = 1) const;

    // Puts as many as fit into these containers, the first one first. Returns how many are left over.
    [[nodiscard]] int Add(ItemStack items, ItemContainers containers, ItemTransactionReason reason, bool isNew);
    // What does not fit waits for room. The player is told.
    void Give(const ItemStack& items, ItemTransactionReason reason, bool isNew, ItemContainers containers = Baggage);
    // Into that slot if it is free; else wherever there is room.
    void GiveAt(const ItemSlot& slot, const ItemStack& items,
                ItemTransactionReason reason = ItemTransactionReason::None, bool isNew = false);

    // False, and nothing is taken, unless all of them are there, so many times over.
    bool Take(std::span<const ItemAmount> items, ItemTransactionReason reason, int times = 1);
    bool Take(const ItemAmount& item, ItemTransactionReason reason) { return Take(std::span(&item, 1), reason); }
    bool TakeFrom(const ItemSlot& slot, int amount, ItemTransactionReason reason,
                  ItemTransactionType type = ItemTransactionType::Remove);

    // What dragging a stack does: into an empty slot, on to a stack of the same, or in exchange with another one.
    bool Move(const ItemSlot& from, const ItemSlot& to);
    // Half of it, rounded down, goes to an empty slot of the same container.
    bool Split(const ItemSlot& slot);
    // On to the same items of another container, then into its empty slots. Returns how many moved.
    int Transfer(const ItemSlot& from, ItemContainerType to);
    // Moves what goes by itself, at most so many stacks. Returns what moved.
    std::vector<ItemId> TransferAutoTransferItems(ItemContainerType from, ItemContainerType to,
                                                  int stacks = std::numeric_limits<int>::max());

    // A single item; the caller has seen to the price.
    bool Upgrade(const ItemSlot& slot, const Cost& paid);

    // What lies in slots that are no more goes to the trunk, or waits for room.
    void SetCapacity(ItemContainerType container, int slots);

    // The key of the text that says so.
    static const char* GetFullText(ItemContainerType container);
    // "{Wood:3,Stone:12,}"
    std::string GetContentText() const;

private:
    std::span<ItemStack> Stacks(ItemContainerType container) const;
    ItemStack* Find(const ItemSlot& slot) const;
    int GetStackLimit(ItemId itemId) const;
    int GetRoomIn(const ItemStack& stack, ItemId itemId, int level) const;
    void Put(const ItemSlot& slot, const ItemStack& items, ItemTransactionType type, ItemTransactionReason reason,
             bool isNew);
    void Pull(const ItemSlot& slot, int amount, ItemTransactionType type, ItemTransactionReason reason);
    int AddTo(ItemContainerType container, ItemStack items, ItemTransactionType type, ItemTransactionReason reason,
              bool isNew);
    void Keep(const PendingItemStack& items);
    void ClaimKept();
    void OnInputChanged(const InputStateChangedEvent& event);
    void Tell(const char* textKey);

    Needed<InventoryData> _record;
    Needed<const Config> _config;
    Needed<EventManager> _events;
    bool _hasNewRoom = true;
    bool _canPlayerAct = true;
    const char* _notice = nullptr; // a text to show once the player can act
};
