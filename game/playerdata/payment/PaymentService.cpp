#include "game/playerdata/payment/PaymentService.hpp"

#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/IRewardedVideos.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

namespace
{
const char* GetTooLittleText(const RewardCollection& missing)
{
    if (missing.currencyRewards.empty())
        return "WORKSHOP_POPUP_CANT_CRAFT";
    switch (missing.currencyRewards.front().currency)
    {
    case Currency::Special:
        return "STR_CANT_AFFORD_SPECIAL";
    case Currency::Special2:
        return "STR_CANT_AFFORD_SPECIAL2";
    case Currency::HardCurrency:
        return "STR_CANT_AFFORD_HARD_CURRENCY";
    default:
        return "STR_CANT_AFFORD";
    }
}

Refusal TooExpensive(RewardCollection missing)
{
    const char* const text = GetTooLittleText(missing);
    return {RefusalReason::TooExpensive, text, std::move(missing)};
}

// "Coins_120, Wool_Rare_3"
std::string Describe(const RewardCollection& goods)
{
    std::string text;
    const auto add = [&text](auto id, std::int64_t amount) {
        text += (text.empty() ? "" : ", ") + std::string(NameOf(id)) + "_" + std::to_string(amount);
    };
    for (const CurrencyAmount& money : goods.currencyRewards)
        add(money.currency, money.amount);
    for (const ItemAmount& item : goods.itemRewards)
        add(item.itemId, item.amount);
    for (const AbstractRewardAmount& reward : goods.abstractRewards)
        add(reward.abstractRewardId, reward.amount);
    return text;
}
} // namespace

Refusal PaymentService::CanPay(const Terms& terms) const
{
    if (!terms.refusal.IsOk())
        return terms.refusal;
    if (RewardCollection missing = _rewards->FindMissing(terms.cost.GetGoods()); !missing.IsEmpty())
        return TooExpensive(std::move(missing));
    const CostType type = terms.cost.GetType();
    if (type == CostType::Ad && !_videos->IsAvailable())
        return {RefusalReason::NoVideo, "TOAST_NO_VIDEO_AVAILABLE"};
    if (type == CostType::PurchaseId && !_events->IsTaken<StartPurchaseRequest>())
        return {RefusalReason::NoStore, "TOAST_NO_STORE"};
    return {};
}

Refusal PaymentService::Pay(const Owner& owner, std::function<Terms()> askTerms, std::function<void(const Cost&)> deed)
{
    const Terms terms = askTerms();
    return Pay(std::make_shared<Wish>(owner.GetLife(), std::move(askTerms), std::move(deed)), terms);
}

Refusal PaymentService::Pay(const WishRef& wish, const Terms& terms)
{
    const Refusal refusal = CanPay(terms);
    if (refusal.Is(RefusalReason::TooExpensive))
        return Offer(wish, terms, refusal);
    // The videos themselves tell the player that there is none.
    if (terms.refusal.IsOk() && terms.cost.GetType() == CostType::Ad)
        return StartVideo(wish, terms);
    if (!refusal.IsOk())
        return Tell(*_events, refusal);
    if (terms.cost.GetType() == CostType::PurchaseId)
    {
        _events->Ask(
            StartPurchaseRequest{terms.cost.purchaseId, terms.purchaseType, terms.why.details, terms.purchaseReason});
        return {RefusalReason::Paying};
    }
    Complete(*wish, terms.cost, [&] { Take(terms.cost.GetGoods(), terms.why); });
    return {};
}

void PaymentService::Take(const RewardCollection& goods, const RewardChange& why)
{
    if (!_rewards->Pay(goods, why))
        throw std::logic_error("the price of " + why.details + " was there, but could not be taken");
}

void PaymentService::Complete(const Wish& wish, const Cost& cost, const std::function<void()>& takePrice)
{
    PlayerData& record = *_record;
    PlayerData before = record;
    _events->TogetherOrNot(
        [&] {
            takePrice();
            wish.deed(cost);
        },
        [&] { record = std::move(before); });
}

// --- what is missing

// Nothing if any of it is not for sale. Hard currency is sold for real money only.
std::optional<std::int64_t> PaymentService::GetPrice(const RewardCollection& missing) const
{
    const auto isHard = [](const CurrencyAmount& amount) {
        return amount.currency == Currency::HardCurrency;
    };
    return std::ranges::any_of(missing.currencyRewards, isHard) ? std::nullopt
                                                                : _rewards->GetHardCurrencyPrice(missing);
}

Refusal PaymentService::Offer(const WishRef& wish, const Terms& terms, const Refusal& refusal)
{
    const auto price = GetPrice(refusal.missing);
    const bool isGemsOnly = std::ranges::any_of(refusal.missing.currencyRewards, [](const CurrencyAmount& amount) {
        return amount.currency == Currency::HardCurrency;
    });
    if (!_events->IsTaken<SellMissingGoodsRequest>() || !(price || isGemsOnly))
        return Tell(*_events, refusal);
    const auto offered = std::make_shared<RewardCollection>(refusal.missing);
    auto buy = [this, life = GetLife(), wish, offered, isDone = std::make_shared<bool>()] {
        if (life.expired() || *isDone)
            return Refusal{RefusalReason::NotThere};
        const Refusal answer = BuyMissing(wish, *offered);
        *isDone = answer.IsOk();
        return answer;
    };
    auto countAnew = [this, life = GetLife(), wish, offered](SellMissingGoodsRequest& request) {
        if (life.expired() || wish->owner.expired())
            return;
        *offered = _rewards->FindMissing(wish->askTerms().cost.GetGoods());
        request.missing = *offered;
        request.price = GetPrice(*offered);
    };
    _events->Ask(SellMissingGoodsRequest{refusal.missing, price, terms.why, std::move(buy), std::move(countAnew)});
    return refusal;
}

// If anything has changed since he was shown the offer, he is asked anew.
Refusal PaymentService::BuyMissing(const WishRef& wish, const RewardCollection& offered)
{
    if (wish->owner.expired())
        return {RefusalReason::NotThere};
    const Terms terms = wish->askTerms();
    const Refusal refusal = CanPay(terms);
    const auto price = GetPrice(offered);
    if (!price || !refusal.Is(RefusalReason::TooExpensive) || refusal.missing != offered)
        return Pay(wish, terms);

    std::vector<CurrencyAmount> money = terms.cost.GetGoods().currencyRewards;
    std::erase_if(money, [](const CurrencyAmount& amount) { return amount.currency != Currency::HardCurrency; });
    money.push_back({Currency::HardCurrency, *price});
    if (auto lacking = _currencies->FindMissing(money); !lacking.empty())
        return Offer(wish, terms, TooExpensive({std::move(lacking), {}, {}}));
    Complete(*wish, terms.cost, [&] { TakeAndBuyRest(terms, offered, *price); });
    return {};
}

// Bought items are used up at once: they need no room.
void PaymentService::TakeAndBuyRest(const Terms& terms, const RewardCollection& missing, std::int64_t price)
{
    if (!_currencies->Spend({Currency::HardCurrency, price}, {RewardChangeReason::LackOfResources, Describe(missing)}))
        throw std::logic_error("the hard currency for " + terms.why.details + " could not be taken");
    _rewards->Give({missing.currencyRewards, {}, missing.abstractRewards},
                   {RewardChangeReason::LackOfResources, terms.why.details});
    RewardCollection goods = terms.cost.GetGoods();
    for (const ItemAmount& item : missing.itemRewards)
        goods.itemRewards.push_back({item.itemId, -item.amount});
    Take(goods, terms.why);
}

// --- videos

Refusal PaymentService::StartVideo(const WishRef& wish, const Terms& terms)
{
    if (_isVideoOn)
        return {RefusalReason::Paying};
    const auto video = _videos->Show(terms.why.details, terms.pays);
    if (!video)
        return {RefusalReason::NoVideo};
    _isVideoOn = true;
    video->ended.Finally(*this, [this] { _isVideoOn = false; });
    video->earned.Then(*this, [this, wish] { CompleteByVideo(*wish); }).IgnoreErrors();
    return {RefusalReason::Paying};
}

void PaymentService::CompleteByVideo(const Wish& wish)
{
    if (wish.owner.expired())
        return;
    const Terms terms = wish.askTerms();
    if (terms.refusal.IsOk())
        Complete(wish, {.isVideo = true}, [] {});
    else
        Tell(*_events, terms.refusal);
}
