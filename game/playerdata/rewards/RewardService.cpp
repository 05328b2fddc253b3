#include "game/playerdata/rewards/RewardService.hpp"

#include "game/config/Config.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/playerdata/Missing.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/record/ProgressionData.hpp"

void RewardService::Give(const RewardCollection& goods, const RewardChange& why)
{
    _events->Together([&] {
        for (const CurrencyAmount& amount : goods.currencyRewards)
            _currencies->Change(amount, why);
        for (const ItemAmount& item : goods.itemRewards)
            _items->Give({item.itemId, item.amount, 0}, ItemTransactionReason::None, true);
        for (const AbstractRewardAmount& reward : goods.abstractRewards)
            Give(reward, why);
    });
}

RewardCollection RewardService::FindMissing(const RewardCollection& price) const
{
    return {_currencies->FindMissing(price.currencyRewards), _items->FindMissing(price.itemRewards),
            ::FindMissing<&AbstractRewardAmount::abstractRewardId>(
                SumUp<&AbstractRewardAmount::abstractRewardId>(std::span(price.abstractRewards)),
                [this](AbstractRewardId reward) { return GetAmount(reward); })};
}

bool RewardService::Pay(const RewardCollection& price, const RewardChange& why)
{
    if (!FindMissing(price).IsEmpty())
        return false;
    _events->Together([&] {
        for (const CurrencyAmount& amount : price.currencyRewards)
            _currencies->Spend(amount, why);
        _items->Take(price.itemRewards, ItemTransactionReason::Use);
        for (const AbstractRewardAmount& reward : price.abstractRewards)
            Take(reward, why);
    });
    return true;
}

std::optional<std::int64_t> RewardService::GetHardCurrencyPrice(const RewardCollection& goods) const
{
    const Config& config = *_config;
    std::int64_t sum = 0;
    bool isForSale = true;
    const auto add = [&](const auto* row, std::int64_t amount) {
        isForSale = isForSale && row && row->hardCurrencyConversion > 0;
        if (isForSale)
            sum = SaturatingAdd(sum, SaturatingMultiply(amount, row->hardCurrencyConversion));
    };
    for (const CurrencyAmount& amount : goods.currencyRewards)
    {
        const auto price = _currencies->GetHardCurrencyPrice(amount);
        isForSale = isForSale && price;
        sum = SaturatingAdd(sum, price.value_or(0));
    }
    for (const ItemAmount& item : goods.itemRewards)
        add(config.items.Find(item.itemId), item.amount);
    for (const AbstractRewardAmount& reward : goods.abstractRewards)
        add(config.abstractRewards.Find(reward.abstractRewardId), reward.amount);
    return isForSale ? std::optional(sum) : std::nullopt;
}

std::int64_t RewardService::GetAmount(AbstractRewardId reward) const
{
    return _record->acquiredAbstractRewardAmounts.Get(reward);
}

void RewardService::SetAmount(AbstractRewardId reward, std::int64_t amount, const RewardChange& why)
{
    const std::int64_t previous = GetAmount(reward);
    _record->acquiredAbstractRewardAmounts[reward] = amount;
    if (amount > previous)
        if (const auto found = granted.find(reward); found != granted.end())
            found->second.Notify();
    _events->Raise(AbstractRewardAmountChangedEvent{reward, previous, amount, why});
}

void RewardService::Give(const AbstractRewardAmount& reward, const RewardChange& why)
{
    if (reward.IsValid() && reward.amount > 0)
        _events->Together([&] {
            SetAmount(reward.abstractRewardId, SaturatingAdd(GetAmount(reward.abstractRewardId), reward.amount), why);
        });
}

bool RewardService::Take(const AbstractRewardAmount& reward, const RewardChange& why)
{
    if (!reward.IsValid())
        return true;
    const std::int64_t owned = GetAmount(reward.abstractRewardId);
    if (reward.amount < 0 || owned < reward.amount)
        return false;
    SetAmount(reward.abstractRewardId, owned - reward.amount, why);
    return true;
}
