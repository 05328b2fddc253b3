// Gives mixed goods at once, and takes them as a price: money, items and the special rewards that are neither, such as
// blueprints or the premium mule. Keeps count of the special ones.
//
//     rewards.Give(offer.GetGoods(), {RewardChangeReason::ShopOffer, offer.id});
//     rewards.granted[AbstractRewardId::SuperMule].Listen(*this, [this] { … });    // what a special one sets off
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Rewards.hpp"

#include <map>
#include <optional>

class Config;
class IPlayerCurrencyService;
class ItemsService;
struct ProgressionData;

class RewardService : public Owner
{
public:
    // Items that fit nowhere wait for room.
    void Give(const RewardCollection& goods, const RewardChange& why);
    // What the player lacks of it all. Empty if he can pay.
    RewardCollection FindMissing(const RewardCollection& price) const;
    // All of it, or nothing and false.
    bool Pay(const RewardCollection& price, const RewardChange& why);
    // What all of it is worth in hard currency. Nothing if the balance does not say so of each: it is not for sale.
    std::optional<std::int64_t> GetHardCurrencyPrice(const RewardCollection& goods) const;

    bool Has(AbstractRewardId reward) const { return GetAmount(reward) > 0; }
    std::int64_t GetAmount(AbstractRewardId reward) const;
    void Give(const AbstractRewardAmount& reward, const RewardChange& why);
    // False, and nothing is taken, if there are fewer.
    bool Take(const AbstractRewardAmount& reward, const RewardChange& why);

    // Called when the count is raised and before anyone is told.
    std::map<AbstractRewardId, Signal<>> granted;

private:
    void SetAmount(AbstractRewardId reward, std::int64_t amount, const RewardChange& why);

    Needed<ProgressionData> _record;
    Needed<const Config> _config;
    Needed<IPlayerCurrencyService> _currencies;
    Needed<ItemsService> _items;
    Needed<EventManager> _events;
};
