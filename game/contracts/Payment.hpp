// The one way to pay, whatever it costs: money, items, blueprints, a video, real money or nothing.
//
// What is bought belongs to a service, which says on which terms it is to be had, and what then happens:
//
//     Refusal StableService::CanBuy(HorseId horse) const { return _payments->CanPay(GetTerms(horse)); }
//     Refusal StableService::Buy(HorseId horse)
//     {
//         return _payments->Pay(*this, [=, this] { return GetTerms(horse); }, [=, this](const Cost&) { Add(horse); });
//     }
//
// A button shows the cost, greys by CanBuy and calls Buy; it takes no money itself.
#pragma once

#include "game/contracts/Refusal.hpp"

#include <functional>
#include <optional>

class Owner;

DEFINE_ENUM(CostType, CurrencyAmount, Ingredients, CurrencyAndIngredients, CurrencyAndAbstractReward, PurchaseId, Ad,
            Free);

// What something costs, and later, with the notice of the purchase, how it was paid. Goods come before real money, that
// before a video; with nothing of them it is free.
struct Cost
{
    CurrencyAmount price{};
    std::vector<ItemAmount> ingredients{};
    AbstractRewardAmount abstractReward{};
    PurchaseId purchaseId = PurchaseId::None;
    bool isVideo = false;

    CostType GetType() const;
    // What is taken from the player's belongings.
    RewardCollection GetGoods() const;
};

// On which terms something is to be had now.
struct Terms
{
    Refusal refusal{}; // not at all, whatever the player pays
    Cost cost{};
    RewardChange why{};                             // its details name the row; for a video, the placement
    RewardCollection pays{};                        // what a video earns, for the statistics
    PurchaseType purchaseType = PurchaseType::None; // of real money: who hands over what was bought
    PurchaseReason purchaseReason = PurchaseReason::None;
};

class IPaymentService
{
public:
    virtual ~IPaymentService() = default;

    virtual Refusal CanPay(const Terms& terms) const = 0;

    // Takes the price and does the deed in one change, or takes nothing. The deed changes the player's record only; if
    // it throws, the record is as it was, nobody hears of it, and the fault goes on to the caller.
    //
    // If the price takes its time (a video) it answers `Paying`, asks for the terms again afterwards, and does the deed
    // then, unless its owner is gone. If goods are lacking, the player is offered to buy them, and gets what he wanted
    // with them. What costs real money is handed over by its PurchaseType, since the game may end in between: the deed
    // is not called.
    virtual Refusal Pay(const Owner& owner, std::function<Terms()> askTerms, std::function<void(const Cost&)> deed) = 0;
};

// The player lacks part of a price, and may want to buy it. As long as nobody takes the request, he reads what he
// lacks.
struct SellMissingGoodsRequest
{
    RewardCollection missing{};
    // In hard currency, for all of it. Nothing if it is hard currency that is missing.
    std::optional<std::int64_t> price{};
    RewardChange why{}; // of the purchase that failed
    // Pays for what is missing and does at once what the player wanted, one time. If he lacks the hard currency, that
    // is told by another such request.
    std::function<Refusal()> buy{};
    // What is missing by now, and its price: the player may have found some of it meanwhile. `buy` sells just that.
    std::function<void(SellMissingGoodsRequest&)> countAnew{};

    static void Describe(Fields<SellMissingGoodsRequest>& fields);
};

// Asks the store of the device to sell something for real money.
struct StartPurchaseRequest
{
    PurchaseId purchaseId;
    PurchaseType purchaseType;
    std::string id; // of what is bought: the row of a pack or offer
    PurchaseReason purchaseReason;
};
