// What was bought, what is on offer, and how far the next advert is.
#pragma once

#include "engine/base/DateTime.hpp"
#include "engine/base/OrderedMap.hpp"
#include "game/contracts/ids/EconomyIds.hpp"

struct ShopOfferData
{
    DateTime activationDateTime;
    DateTime endDateTime;         // the zero moment: without end
    DateTime cooldownEndDateTime; // after a purchase; the zero moment: none

    static void Describe(Fields<ShopOfferData>& fields);
};

struct ShopData
{
    OrderedMap<std::string, DateTime> shopItemCooldownFinishDates; // by currency pack
    // By shop offer
    OrderedMap<std::string, ShopOfferData> shopOfferDataDictionary;
    OrderedMap<std::string, std::uint32_t> shopOfferPurchaseDictionary;
    OrderedMap<std::string, std::uint32_t> shopOfferImpressionDictionary;
    OrderedMap<std::string, std::uint32_t> shopOfferLastImpressionSeenDictionary; // fewer than shown: it is new

    static void Describe(Fields<ShopData>& fields);
};

struct AdsData
{
    int interstitialRetriggerValue = 0;
    DateTime lastInterstitialRetriggerValueUpdate; // UTC; a new record has its own beginning
    std::string unpaidVideo; // what the video was for that he saw to its end, and that has not paid yet

    static void Describe(Fields<AdsData>& fields);
};

// Begun, and neither handed over nor refused yet. One for each product, the latest.
struct PendingPurchaseData
{
    PurchaseId purchaseId = PurchaseId::None;
    PurchaseType purchaseType = PurchaseType::None;
    std::string id; // of the pack or offer

    bool operator==(const PendingPurchaseData&) const = default;
    static void Describe(Fields<PendingPurchaseData>& fields);
};

// Real money: it outlives everything else in the record.
struct PurchaseData
{
    std::vector<std::string> nonConsumablePurchases;  // names of PurchaseIds
    OrderedMap<std::string, int> consumablePurchases; // how often, by the name of the PurchaseId
    std::vector<OfferId> offerPurchases;
    OrderedMap<OfferId, DateTime> offersSeen; // when it was last before his eyes
    std::vector<PendingPurchaseData> pendingPurchases;
    std::vector<std::string> paidTransactions;        // of the store: whatever comes again, is not given again
    OrderedMap<std::string, PurchaseId> paidProducts; // what each of them was for
    // Paid in a copy of the record that gave way to this one, as of another device: still to be handed over.
    OrderedMap<std::string, PurchaseId> owedProducts;
    bool noInterstitialAdsBought = false;

    // How often it was bought, whatever its kind.
    int CountPurchases(PurchaseId purchase) const;
    std::int64_t CountAllPurchases() const;
    // Owes the player what he paid for in a copy that is given up.
    void TakeDebtsOf(const PurchaseData& other);

    static void Describe(Fields<PurchaseData>& fields);
};
