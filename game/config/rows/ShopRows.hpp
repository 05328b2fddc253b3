// Prices, packs, offers, and what videos give. Amounts grow by a share of themselves with each hero level.
#pragma once

#include "game/config/Table.hpp"
#include "game/contracts/Amounts.hpp"
#include "game/contracts/Duration.hpp"
#include "game/contracts/ids/PopupId.hpp"

#include <string>
#include <vector>

// Table `costs`: the currency if there is an amount, else a product of the store, else a video, else nothing.
struct CostRow
{
    std::string id;
    Currency currency = Currency::None;
    std::int64_t amount = 0;
    PurchaseId purchaseId = PurchaseId::None;
    bool watchAd = false;
    bool free = false;

    static void Describe(Fields<CostRow>& fields);
};

// Table `currencySettings`.
struct CurrencyRow
{
    std::string id;
    Currency currency = Currency::None;
    std::int64_t hardCurrencyConversion = 0; // as much as one gem is worth

    static constexpr auto Key = &CurrencyRow::currency;
    static void Describe(Fields<CurrencyRow>& fields);
};

// Table `abstractRewardSettings`.
struct AbstractRewardRow
{
    std::string id;
    AbstractRewardId abstractRewardId = AbstractRewardId::None;
    std::int64_t hardCurrencyConversion = 0; // gems for one
    std::string nameIdentifier;
    bool showNewFeedback = false;

    static constexpr auto Key = &AbstractRewardRow::abstractRewardId;
    static void Describe(Fields<AbstractRewardRow>& fields);
};

// Table `shopCurrencyPacks`.
struct CurrencyPackRow
{
    std::string id;
    int order = 0;
    Currency currency = Currency::None;
    std::int64_t baseAmount = 0;
    float progressionGrowthMultiplier = 0;
    Duration cooldownDuration; // after a purchase
    std::string tagIdentifier;
    std::string keyArt;
    std::string costId;

    static void Describe(Fields<CurrencyPackRow>& fields);
};

// Table `shopOffers`. Game actions start an offer, end it, or put it before the player; without any to start it, it
// starts as soon as it can be bought.
struct ShopOfferRow
{
    std::string id;
    int priority = 0; // its place in the shop
    bool isBigOffer = false;
    bool oneTimePurchase = false;
    bool shouldDisplayShortcut = false;
    std::string titleIdentifier;
    std::string firstSubtitleIdentifier;
    std::string secondSubtitleIdentifier;
    std::string tagIdentifier;
    std::vector<std::string> activateGameActionTriggers;
    std::vector<std::string> deactivateGameActionTriggers;
    std::vector<std::string> forceGameActionTriggers;
    Duration activeDuration;   // 0: without end
    Duration cooldownDuration; // after that, or after a purchase
    std::vector<ItemAmount> itemRewards;
    std::vector<CurrencyAmount> currencyRewards;
    std::vector<AbstractRewardAmount> abstractRewards;
    std::string keyArt;
    std::string titleColor; // "#FFF5DC"; the display keeps its own where there is none
    std::string titleShadowColor;
    std::string subtitleColor;
    std::string timerBackgroundColor;
    std::string timerTextColor;
    std::string shortcutKeyArt;
    std::string shortcutColor;
    std::string costId;

    static void Describe(Fields<ShopOfferRow>& fields);
};

// Table `offerSettings`: the offers with a popup of their own.
struct OfferRow
{
    std::string id;
    int order = 0;
    OfferId offerId = OfferId::None;
    std::string connectedShopOfferId; // counts as bought with it
    PurchaseId purchaseId = PurchaseId::None;
    PopupId popupId = PopupId::None;
    std::vector<std::string> gameActionTriggers; // present it
    std::vector<CurrencyAmount> currencyRewards;
    std::vector<AbstractRewardAmount> abstractRewards;

    static constexpr auto Key = &OfferRow::offerId;
    static void Describe(Fields<OfferRow>& fields);
};

// Table `popResourcesSettings`: something that turns up for a video now and then, a currency or an item.
struct PopResourceRow
{
    std::string id;
    Currency currency = Currency::None;
    ItemId itemId = ItemId::None;
    int trailhandLevelMin = 0;
    int trailhandLevelMax = 0; // 0 or less: without end
    int weight = 0;
    int baseAmount = 0;
    float progressionGrowthMultiplier = 0;
    float impressionGrowthMultiplier = 0; // for each time it was shown before

    static void Describe(Fields<PopResourceRow>& fields);
};

// Table `interstitialsTriggeringSettings`: game actions that bring the next full-screen advert nearer.
struct InterstitialTriggerRow
{
    std::string id;
    std::string gameActionId;
    int value = 0;

    static void Describe(Fields<InterstitialTriggerRow>& fields);
};

// Table `adOrCurrencyPopupSettings`: a popup that asks for a video, or a price.
struct AdOrCurrencyRow
{
    std::string id;
    std::string keyart;
    std::string titleIdentifier;
    CurrencyAmount skipAdCost;

    static void Describe(Fields<AdOrCurrencyRow>& fields);
};
