// What is said about purchases: with real money, and in the shop, whatever they cost.
#pragma once

#include "game/contracts/Payment.hpp"
#include "game/contracts/ShopPopups.hpp"

// Paid, and handed over to the player.
struct PurchaseCompletedEvent
{
    PurchaseId purchaseId;
};

struct ShopCurrencyPackPurchasedEvent
{
    std::string itemId; // the pack's row
    CurrencyAmount currencyAmount;
    Cost paid;
};

struct ShopOfferPurchasedEvent
{
    std::string offerId; // its row
    Cost paid;
};

// The player looks at a card of the shop.
struct ShopOfferShowEvent
{
    std::string offerId;
};

// He turned to another page. The reason is where he came from.
struct ShopSectionSelectedEvent
{
    ShopSection shopSection;
    std::string reason;
};

// The popup of a great offer opened.
struct OfferShowEvent
{
    OfferId offerId;
    PurchaseId purchaseId;
    PurchaseReason purchaseReason;
};

struct OfferPurchaseCompletedEvent
{
    OfferId offerId;
    PurchaseId purchaseId;
    PurchaseReason purchaseReason;
};
