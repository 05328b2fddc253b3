// The player's money. Balances never fall below 0 and stop at the largest number. Each change says why, and is told
// with a CurrencyChangedEvent.
#pragma once

#include "game/contracts/Rewards.hpp"

#include <optional>
#include <span>

class IPlayerCurrencyService
{
public:
    virtual ~IPlayerCurrencyService() = default;

    virtual std::int64_t GetAmount(Currency currency) const = 0;
    // An amount of None is nothing, and always affordable.
    virtual bool CanAfford(const CurrencyAmount& price) const = 0;
    // What is lacking of all of them together; each currency once. Empty if they can be paid.
    virtual std::vector<CurrencyAmount> FindMissing(std::span<const CurrencyAmount> prices) const = 0;

    // Gives, or takes if the amount is negative. False, and nothing has changed, if more would be taken than there is.
    virtual bool Change(const CurrencyAmount& delta, const RewardChange& why) = 0;
    // False, and nothing has changed, if the player cannot afford it.
    virtual bool Spend(const CurrencyAmount& price, const RewardChange& why) = 0;

    // What so much is worth in hard currency, rounded up. Nothing if the balance tables do not say: it is not for sale.
    virtual std::optional<std::int64_t> GetHardCurrencyPrice(const CurrencyAmount& amount) const = 0;
};
