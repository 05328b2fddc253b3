// What the popups about the player's belongings are told. PopupId::Inventory needs to be told nothing.
#pragma once

#include "game/contracts/Items.hpp"
#include "game/contracts/ids/PopupId.hpp"

// What the item's plate offers first. The screen on which it was tapped chooses it.
// clang-format off
#define ITEM_INFO_ACTIONS(X) \
    X(None, 0) X(Use, 982734) X(Sell, 872637) X(Buy, 118293) X(Equip, 817633) X(Unequip, 917429) X(Transfer, 605612)
DEFINE_IDS(ItemInfoPopupMainAction, ITEM_INFO_ACTIONS);
// clang-format on

// With the item alone it is a description without buttons.
struct ItemInfoPopupPayload
{
    static constexpr PopupId popupId = PopupId::ItemInfo;
    ItemId itemId = ItemId::None;
    ItemInfoPopupMainAction mainAction = ItemInfoPopupMainAction::None;
    ItemSlot slot{}; // where it lies; for Buy, the container that it goes to
    VendorId vendorId = VendorId::None;

    static void Describe(Fields<ItemInfoPopupPayload>& fields);
};

struct EquipmentPopupPayload
{
    static constexpr PopupId popupId = PopupId::Equipment;
    bool isIntroducingFreeSlot = false;

    static void Describe(Fields<EquipmentPopupPayload>& fields);
};

struct VendorStorePopupPayload
{
    static constexpr PopupId popupId = PopupId::VendorStore;
    VendorId vendorId = VendorId::None;

    static void Describe(Fields<VendorStorePopupPayload>& fields);
};
