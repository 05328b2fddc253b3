// The stores of the towns: what each has, what it asks for it, and what it pays for what the player brings.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Items.hpp"

class Config;
class IGameActionsService;
class ItemUseService;
class ItemsService;
class LevelProgressionService;
struct ProgressionData;
struct VendorRow;

// A store's screen opens.
struct VendorStoreOpenEvent
{
    VendorId vendorId;
};

class VendorStoreService : public Owner
{
public:
    void Construct();

    // With the gate of the first town.
    bool IsFeatureUnlocked() const;
    // Null for who has no store.
    const VendorRow* FindVendor(VendorId vendor) const;
    std::vector<ItemId> GetGoods(VendorId vendor) const;
    // Dearer than what it sells for, and rounded down. Without a vendor it is that of the store opened last.
    CurrencyAmount GetStorePrice(ItemId itemId, VendorId vendor) const;

    // One of them, to that slot if it is free, or wherever there is room in its container.
    Refusal CanBuy(ItemId itemId, VendorId vendor, ItemContainerType into) const;
    Refusal Buy(ItemId itemId, VendorId vendor, const ItemSlot& into, int amount = 1);
    // The whole stack, for what it is worth.
    Refusal Sell(const ItemSlot& slot);

    // Which of the player's bags the store's screen shows, for as long as the game runs.
    ItemContainerType shownContainer = ItemContainerType::Saddlebag;

private:
    void OnStoreOpened(const VendorStoreOpenEvent& event) { _lastOpened = event.vendorId; }
    Refusal CheckLevel(ItemId itemId) const;

    Needed<const ProgressionData> _record;
    Needed<const Config> _config;
    Needed<IGameActionsService> _actions;
    Needed<ItemsService> _items;
    Needed<ItemUseService> _uses;
    Needed<LevelProgressionService> _levels;
    Needed<EventManager> _events;
    VendorId _lastOpened = VendorId::None;
};
