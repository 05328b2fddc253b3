// Whether a list of amounts can be paid. A thing named twice is asked for twice, so the sums are compared, not the
// entries.
#pragma once

#include "engine/base/Rounding.hpp"

#include <algorithm>
#include <span>
#include <vector>

// Each thing once, with all that is asked of it, so many times over. Amounts of None are left out.
template <auto Id, class Amount>
std::vector<Amount> SumUp(std::span<const Amount> amounts, std::int64_t times = 1)
{
    std::vector<Amount> sums;
    for (Amount amount : amounts)
    {
        if (!amount.IsValid())
            continue;
        using Number = decltype(amount.amount);
        const auto clamp = [](std::int64_t number) {
            return static_cast<Number>(std::min<std::int64_t>(number, std::numeric_limits<Number>::max()));
        };
        amount.amount = clamp(SaturatingMultiply(amount.amount, times));
        const auto known = std::ranges::find(sums, amount.*Id, Id);
        if (known == sums.end())
            sums.push_back(amount);
        else
            known->amount = clamp(SaturatingAdd(known->amount, amount.amount));
    }
    return sums;
}

// What is lacking of each. `owned` says how much there is of an id.
template <auto Id, class Amount, class Owned>
std::vector<Amount> FindMissing(std::vector<Amount> sums, Owned owned)
{
    for (Amount& sum : sums)
        sum.amount -= std::min<decltype(sum.amount)>(sum.amount, owned(sum.*Id));
    std::erase_if(sums, [](const Amount& sum) { return sum.amount <= 0; });
    return sums;
}
