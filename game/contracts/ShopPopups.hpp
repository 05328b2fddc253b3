// What the popups of the shop are told.
#pragma once

#include "game/contracts/Payment.hpp"
#include "game/contracts/ids/PopupId.hpp"

// clang-format off
#define SHOP_SECTION_IDS(X) X(None, 0) X(CurrencyPacks, 361346) X(Offers, 777656)
DEFINE_IDS(ShopSection, SHOP_SECTION_IDS);

#define SHOP_POPUP_OPEN_REASONS(X) \
    X(CurrencyButton, 879230) X(MainButton, 139677) X(NotEnoughHardCurrency, 294293) X(DeadScreenTip, 448356)
DEFINE_IDS(ShopPopupOpenReason, SHOP_POPUP_OPEN_REASONS);
// clang-format on

// It opens on its first page, if none is named.
struct ShopPopupPayload
{
    static constexpr PopupId popupId = PopupId::Shop;
    ShopPopupOpenReason shopPopupOpenReason = ShopPopupOpenReason::MainButton;
    ShopSection shopSection = ShopSection::None;

    static void Describe(Fields<ShopPopupPayload>& fields);
};

// The popups of the great offers
struct OfferPopupPayload
{
    PopupId popupId = PopupId::None; // as the offer's row says
    OfferId offerId = OfferId::None;
    PurchaseId purchaseId = PurchaseId::None;
    PurchaseReason purchaseReason = PurchaseReason::None;
    std::vector<CurrencyAmount> offerCurrencyRewards{};

    static void Describe(Fields<OfferPopupPayload>& fields);
};

// It sells what is missing, and with it what the player wanted.
struct LackOfResourcesPopupPayload
{
    static constexpr PopupId popupId = PopupId::LackOfResources;
    SellMissingGoodsRequest request{};

    static void Describe(Fields<LackOfResourcesPopupPayload>& fields);
};

// The player has paid with real money. It can be closed after a second.
struct CelebrationPopupPayload
{
    static constexpr PopupId popupId = PopupId::Celebration;
    std::function<void()> popupHideStarted{};

    static void Describe(Fields<CelebrationPopupPayload>&) {}
};
