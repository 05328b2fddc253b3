#include "game/playerdata/loot/LootService.hpp"

#include "engine/base/Random.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/LootRows.hpp"
#include "game/playerdata/record/Lists.hpp"

namespace
{
// Calls `take` with each entry of the three pools: its weight, and itself as a prize.
void VisitPools(const Config& config, const LuckySpinnerRow& spinner, auto take)
{
    if (const LootPoolRow* const pool = config.lootPools.Find(spinner.weightedLootPools))
        for (const WeightedLoot& entry : pool->weightedLootItems)
            take(entry.dropWeight, RewardCollection{{}, {{entry.itemId, 1}}, {}});
    if (const CurrencyPoolRow* const pool = config.currencyPools.Find(spinner.weightedCurrencyAmountPool))
        for (const WeightedCurrencyAmount& entry : pool->weightedCurrencyAmount)
            take(entry.dropWeight, RewardCollection{{entry.currencyAmount}, {}, {}});
    if (const AbstractRewardPoolRow* const pool = config.abstractRewardPools.Find(spinner.weightedAbstractRewardPools))
        for (const WeightedAbstractRewardAmount& entry : pool->weightedAbstractRewardAmounts)
            take(entry.dropWeight, RewardCollection{{}, {}, {entry.abstractRewardAmount}});
}

template <class T>
void Append(std::vector<T>& to, const std::vector<T>& from)
{
    to.insert(to.end(), from.begin(), from.end());
}
} // namespace

// None if its pool gives nothing.
ItemId LootService::Draw(const LootItem& entry) const
{
    if (entry.itemId != ItemId::None)
        return entry.itemId;
    const LootPoolRow* const pool = _config->lootPools.Find(entry.weightedLootPool);
    const auto* const drawn =
        pool ? _random->PickByWeight(pool->weightedLootItems, [](const auto& loot) { return loot.dropWeight; })
             : nullptr;
    return drawn ? drawn->itemId : ItemId::None;
}

std::vector<ItemId> LootService::Roll(std::string_view lootId) const
{
    std::vector<ItemId> items;
    if (const LootRow* const loot = _config->loot.Find(lootId))
        for (const LootItem& entry : loot->lootItems)
            if (_random->Integer(1, 101) <= entry.dropChance)
                if (const ItemId item = Draw(entry); item != ItemId::None)
                    items.push_back(item);
    return items;
}

std::vector<ItemId> LootService::GetGuaranteedItems(std::string_view lootId) const
{
    std::vector<ItemId> items;
    if (const LootRow* const loot = _config->loot.Find(lootId))
        for (const LootItem& entry : loot->lootItems)
            if (entry.dropChance >= 100)
                if (const ItemId item = Draw(entry); item != ItemId::None)
                    items.push_back(item);
    return items;
}

std::vector<ItemId> LootService::GetPossibleItems(std::string_view lootId) const
{
    std::vector<ItemId> items;
    if (const LootRow* const loot = _config->loot.Find(lootId))
        for (const LootItem& entry : loot->lootItems)
        {
            AddOnce(items, entry.itemId);
            const LootPoolRow* const pool =
                entry.itemId == ItemId::None ? _config->lootPools.Find(entry.weightedLootPool) : nullptr;
            if (pool)
                for (const WeightedLoot& drawn : pool->weightedLootItems)
                    AddOnce(items, drawn.itemId);
        }
    return items;
}

RewardCollection LootService::Spin(const LuckySpinnerRow& spinner) const
{
    std::vector<std::pair<int, RewardCollection>> prizes;
    VisitPools(*_config, spinner,
               [&](int weight, RewardCollection prize) { prizes.emplace_back(weight, std::move(prize)); });
    const auto* const drawn = _random->PickByWeight(prizes, [](const auto& prize) { return prize.first; });
    return drawn ? drawn->second : RewardCollection();
}

RewardCollection LootService::GetPossibleRewards(const LuckySpinnerRow& spinner) const
{
    RewardCollection all;
    VisitPools(*_config, spinner, [&](int, const RewardCollection& prize) {
        Append(all.currencyRewards, prize.currencyRewards);
        Append(all.itemRewards, prize.itemRewards);
        Append(all.abstractRewards, prize.abstractRewards);
    });
    return all;
}
