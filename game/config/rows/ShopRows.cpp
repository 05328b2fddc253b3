/*
 * Describes what things cost, what is on offer and what adverts bring. Packs and shop offers do
 * not hold a price themselves but name a CostRow through `costId`, so several of them can share
 * one price. Offers with a popup name a store product directly, and the ad popup carries its own
 * currency amount. The lower bounds cover amounts, weights and growth, while sort orders are left
 * free.
 */
#include "game/config/rows/ShopRows.hpp"

#include "engine/base/Fields.hpp"

void CostRow::Describe(Fields<CostRow>& fields)
{
    fields.Add<&CostRow::id>("id");
    fields.Add<&CostRow::currency>("currency");
    // The amount also decides the kind of price, as the currency counts only if there is one. A
    // row with an amount of 50 and `watchAd` set costs 50 of the currency; with an amount of 0 and
    // no product, it costs a video.
    fields.Add<&CostRow::amount>("amount", AtLeast(0));
    fields.Add<&CostRow::purchaseId>("purchaseId");
    fields.Add<&CostRow::watchAd>("watchAd");
    fields.Add<&CostRow::free>("free");
}

void CurrencyRow::Describe(Fields<CurrencyRow>& fields)
{
    fields.Add<&CurrencyRow::id>("id");
    fields.Add<&CurrencyRow::currency>("currency");
    // Counts units of the currency for one gem, the other way round from the field of the same
    // name in AbstractRewardRow. A value of 20 means that 20 units are worth one gem here, but
    // that one reward is worth 20 gems there.
    fields.Add<&CurrencyRow::hardCurrencyConversion>("hardCurrencyConversion", AtLeast(0));
}

void AbstractRewardRow::Describe(Fields<AbstractRewardRow>& fields)
{
    fields.Add<&AbstractRewardRow::id>("id");
    fields.Add<&AbstractRewardRow::abstractRewardId>("abstractRewardId");
    fields.Add<&AbstractRewardRow::hardCurrencyConversion>("hardCurrencyConversion", AtLeast(0));
    fields.Add<&AbstractRewardRow::nameIdentifier>("nameIdentifier");
    fields.Add<&AbstractRewardRow::showNewFeedback>("showNewFeedback");
}

void CurrencyPackRow::Describe(Fields<CurrencyPackRow>& fields)
{
    fields.Add<&CurrencyPackRow::id>("id");
    fields.Add<&CurrencyPackRow::order>("order");
    fields.Add<&CurrencyPackRow::currency>("currency");
    fields.Add<&CurrencyPackRow::baseAmount>("baseAmount", AtLeast(0));
    // A share of `baseAmount` for each hero level, not a fixed number: 0.25 on a base of 200
    // stands for 50 more per level.
    fields.Add<&CurrencyPackRow::progressionGrowthMultiplier>("progressionGrowthMultiplier", AtLeast(0));
    fields.Add<&CurrencyPackRow::cooldownDuration>("cooldownDuration");
    fields.Add<&CurrencyPackRow::tagIdentifier>("tagIdentifier");
    fields.Add<&CurrencyPackRow::keyArt>("keyArt");
    fields.Add<&CurrencyPackRow::costId>("costId");
}

void ShopOfferRow::Describe(Fields<ShopOfferRow>& fields)
{
    fields.Add<&ShopOfferRow::id>("id");
    fields.Add<&ShopOfferRow::priority>("priority");
    fields.Add<&ShopOfferRow::isBigOffer>("isBigOffer");
    fields.Add<&ShopOfferRow::oneTimePurchase>("oneTimePurchase");
    fields.Add<&ShopOfferRow::shouldDisplayShortcut>("shouldDisplayShortcut");
    fields.Add<&ShopOfferRow::titleIdentifier>("titleIdentifier");
    fields.Add<&ShopOfferRow::firstSubtitleIdentifier>("firstSubtitleIdentifier");
    fields.Add<&ShopOfferRow::secondSubtitleIdentifier>("secondSubtitleIdentifier");
    fields.Add<&ShopOfferRow::tagIdentifier>("tagIdentifier");
    // The three lists are separate, so an offer can have a trigger that ends it without having one
    // that starts it. An empty list to start it does not switch the offer off.
    fields.Add<&ShopOfferRow::activateGameActionTriggers>("activateGameActionTriggers");
    fields.Add<&ShopOfferRow::deactivateGameActionTriggers>("deactivateGameActionTriggers");
    fields.Add<&ShopOfferRow::forceGameActionTriggers>("forceGameActionTriggers");
    fields.Add<&ShopOfferRow::activeDuration>("activeDuration");
    fields.Add<&ShopOfferRow::cooldownDuration>("cooldownDuration");
    // One offer can give items, currencies and abstract rewards together, as each kind has its own
    // list.
    fields.Add<&ShopOfferRow::itemRewards>("itemRewards");
    fields.Add<&ShopOfferRow::currencyRewards>("currencyRewards");
    fields.Add<&ShopOfferRow::abstractRewards>("abstractRewards");
    fields.Add<&ShopOfferRow::keyArt>("keyArt");
    fields.Add<&ShopOfferRow::titleColor>("titleColor");
    fields.Add<&ShopOfferRow::titleShadowColor>("titleShadowColor");
    fields.Add<&ShopOfferRow::subtitleColor>("subtitleColor");
    fields.Add<&ShopOfferRow::timerBackgroundColor>("timerBackgroundColor");
    fields.Add<&ShopOfferRow::timerTextColor>("timerTextColor");
    fields.Add<&ShopOfferRow::shortcutKeyArt>("shortcutKeyArt");
    fields.Add<&ShopOfferRow::shortcutColor>("shortcutColor");
    fields.Add<&ShopOfferRow::costId>("costId");
}

void OfferRow::Describe(Fields<OfferRow>& fields)
{
    fields.Add<&OfferRow::id>("id");
    fields.Add<&OfferRow::order>("order");
    fields.Add<&OfferRow::offerId>("offerId");
    fields.Add<&OfferRow::connectedShopOfferId>("connectedShopOfferId");
    // A product of the store and not a `costId`, so these offers have no choice of a currency
    // price or a video as shop offers do.
    fields.Add<&OfferRow::purchaseId>("purchaseId");
    fields.Add<&OfferRow::popupId>("popupId");
    fields.Add<&OfferRow::gameActionTriggers>("gameActionTriggers");
    fields.Add<&OfferRow::currencyRewards>("currencyRewards");
    fields.Add<&OfferRow::abstractRewards>("abstractRewards");
}

void PopResourceRow::Describe(Fields<PopResourceRow>& fields)
{
    fields.Add<&PopResourceRow::id>("id");
    fields.Add<&PopResourceRow::currency>("currency");
    fields.Add<&PopResourceRow::itemId>("itemId");
    fields.Add<&PopResourceRow::trailhandLevelMin>("trailhandLevelMin", AtLeast(0));
    // No lower bound, because 0 or less means that the range is open at the top. A minimum of 10
    // with a maximum of 0 takes in level 10 and all above it.
    fields.Add<&PopResourceRow::trailhandLevelMax>("trailhandLevelMax");
    fields.Add<&PopResourceRow::weight>("weight", AtLeast(0));
    fields.Add<&PopResourceRow::baseAmount>("baseAmount", AtLeast(0));
    fields.Add<&PopResourceRow::progressionGrowthMultiplier>("progressionGrowthMultiplier", AtLeast(0));
    // Grows with earlier showings, apart from the growth by hero level, so the two multipliers are
    // set independently.
    fields.Add<&PopResourceRow::impressionGrowthMultiplier>("impressionGrowthMultiplier", AtLeast(0));
}

void InterstitialTriggerRow::Describe(Fields<InterstitialTriggerRow>& fields)
{
    fields.Add<&InterstitialTriggerRow::id>("id");
    fields.Add<&InterstitialTriggerRow::gameActionId>("gameActionId");
    fields.Add<&InterstitialTriggerRow::value>("value", AtLeast(0));
}

void AdOrCurrencyRow::Describe(Fields<AdOrCurrencyRow>& fields)
{
    fields.Add<&AdOrCurrencyRow::id>("id");
    // Spelled `keyart` in lower case, unlike `keyArt` in the packs and shop offers, in both the
    // member and the name in the table.
    fields.Add<&AdOrCurrencyRow::keyart>("keyart");
    fields.Add<&AdOrCurrencyRow::titleIdentifier>("titleIdentifier");
    fields.Add<&AdOrCurrencyRow::skipAdCost>("skipAdCost");
}
