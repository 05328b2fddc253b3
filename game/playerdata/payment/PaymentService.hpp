#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Promise.hpp"
#include "game/contracts/Payment.hpp"

class IPlayerCurrencyService;
class IRewardedVideos;
class RewardService;
struct PlayerData;

class PaymentService : public IPaymentService, public Owner
{
public:
    Refusal CanPay(const Terms& terms) const override;
    Refusal Pay(const Owner& owner, std::function<Terms()> askTerms, std::function<void(const Cost&)> deed) override;

private:
    // What the player wants, kept while he pays for it.
    struct Wish
    {
        LifeRef owner;
        std::function<Terms()> askTerms;
        std::function<void(const Cost&)> deed;
    };
    using WishRef = std::shared_ptr<Wish>;

    Refusal Pay(const WishRef& wish, const Terms& terms);
    void Take(const RewardCollection& goods, const RewardChange& why);
    void Complete(const Wish& wish, const Cost& cost, const std::function<void()>& takePrice);

    std::optional<std::int64_t> GetPrice(const RewardCollection& missing) const;
    Refusal Offer(const WishRef& wish, const Terms& terms, const Refusal& refusal);
    Refusal BuyMissing(const WishRef& wish, const RewardCollection& offered);
    void TakeAndBuyRest(const Terms& terms, const RewardCollection& missing, std::int64_t price);

    Refusal StartVideo(const WishRef& wish, const Terms& terms);
    void CompleteByVideo(const Wish& wish);

    Needed<PlayerData> _record;
    Needed<IPlayerCurrencyService> _currencies;
    Needed<RewardService> _rewards;
    Needed<IRewardedVideos> _videos;
    Needed<EventManager> _events;
    bool _isVideoOn = false;
};
