// What the popups of the shop are told.
#pragma once

#include "engine/base/EnumNames.hpp"

#include <functional>

template <class Record>
class Fields;

// clang-format off
#define SHOP_SECTION_IDS(X) X(None, 0) X(CurrencyPacks, 361346) X(Offers, 777656)
DEFINE_IDS(ShopSection, SHOP_SECTION_IDS);

#define SHOP_POPUP_OPEN_REASONS(X) \
    X(CurrencyButton, 879230) X(MainButton, 139677) X(NotEnoughHardCurrency, 294293) X(DeadScreenTip, 448356)
DEFINE_IDS(ShopPopupOpenReason, SHOP_POPUP_OPEN_REASONS);
// clang-format on

// PopupId::Shop opens on its first page, if none is named.
struct ShopPopupPayload
{
    ShopPopupOpenReason shopPopupOpenReason = ShopPopupOpenReason::MainButton;
    ShopSection shopSection = ShopSection::None;

    static void Describe(Fields<ShopPopupPayload>& fields);
};

// PopupId::Celebration: the player has paid with real money. It can be closed after a second.
struct CelebrationPopupPayload
{
    std::function<void()> popupHideStarted{};

    static void Describe(Fields<CelebrationPopupPayload>&) {}
};
