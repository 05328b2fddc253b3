#include "game/playerdata/record/ShopData.hpp"

#include "game/playerdata/record/Lists.hpp"

int PurchaseData::CountPurchases(PurchaseId purchase) const
{
    const std::string name(NameOf(purchase));
    return Contains(nonConsumablePurchases, name) ? 1 : consumablePurchases.Get(name);
}

std::int64_t PurchaseData::CountAllPurchases() const
{
    auto count = static_cast<std::int64_t>(nonConsumablePurchases.size());
    for (const auto& [name, times] : consumablePurchases)
        count += times;
    return count;
}

void PurchaseData::TakeDebtsOf(const PurchaseData& other)
{
    for (const auto* const products : {&other.paidProducts, &other.owedProducts})
        for (const auto& [transactionId, product] : *products)
            if (!Contains(paidTransactions, transactionId))
                owedProducts[transactionId] = product;
}

void ShopOfferData::Describe(Fields<ShopOfferData>& fields)
{
    fields.Add<&ShopOfferData::activationDateTime>("ActivationDateTime");
    fields.Add<&ShopOfferData::endDateTime>("EndDateTime");
    fields.Add<&ShopOfferData::cooldownEndDateTime>("CooldownEndDateTime");
}

void ShopData::Describe(Fields<ShopData>& fields)
{
    fields.Add<&ShopData::shopItemCooldownFinishDates>("ShopItemCooldownFinishDates");
    fields.Add<&ShopData::shopOfferDataDictionary>("ShopOfferDataDictionary");
    fields.Add<&ShopData::shopOfferPurchaseDictionary>("ShopOfferPurchaseDictionary");
    fields.Add<&ShopData::shopOfferImpressionDictionary>("ShopOfferImpressionDictionary");
    fields.Add<&ShopData::shopOfferLastImpressionSeenDictionary>("ShopOfferLastImpressionSeenDictionary");
}

void AdsData::Describe(Fields<AdsData>& fields)
{
    fields.Add<&AdsData::interstitialRetriggerValue>("InterstitialRetriggerValue");
    fields.Add<&AdsData::lastInterstitialRetriggerValueUpdate>("LastInterstitialRetriggerValueUpdate");
    fields.Add<&AdsData::unpaidVideo>("UnpaidVideo");
}

void PendingPurchaseData::Describe(Fields<PendingPurchaseData>& fields)
{
    fields.Add<&PendingPurchaseData::purchaseId>("PurchaseId");
    fields.Add<&PendingPurchaseData::purchaseType>("PurchaseType");
    fields.Add<&PendingPurchaseData::id>("Id");
}

void PurchaseData::Describe(Fields<PurchaseData>& fields)
{
    fields.Add<&PurchaseData::nonConsumablePurchases>("NonConsumablePurchases");
    fields.Add<&PurchaseData::consumablePurchases>("ConsumablePurchases");
    fields.Add<&PurchaseData::offerPurchases>("OfferPurchases");
    fields.Add<&PurchaseData::offersSeen>("OffersSeen");
    fields.Add<&PurchaseData::pendingPurchases>("PendingPurchases");
    fields.Add<&PurchaseData::paidTransactions>("PaidTransactions");
    fields.Add<&PurchaseData::paidProducts>("PaidProducts");
    fields.Add<&PurchaseData::owedProducts>("OwedProducts");
    fields.Add<&PurchaseData::noInterstitialAdsBought>("NoInterstitialAdsBought");
}
