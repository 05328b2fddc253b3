#include "tools/rows/Hero.hpp"

#include "game/playerdata/items/ItemInfo.hpp"

namespace
{
double SumOfWeights(const auto& entries)
{
    double sum = 0;
    for (const WeightedReward& entry : entries)
        sum += entry.dropWeight;
    return sum > 0 ? sum : 1; // from a pool without weights nothing is drawn
}
} // namespace

Hero::Hero(const Config& config) : _config(config), _levels(config)
{
    for (const CurrencyAmount& start : config.newPlayerSettings.startingCurrencies)
        money[start.currency] += double(start.amount);
    PutOnStartingGear(config, gear);
    horse = config.horses.Find(HorseId::BaseHorse);
}

void Hero::GainExperience(double experience)
{
    const int before = GetLevel();
    _experience += experience;
    for (int level = before; level < GetLevel(); ++level)
        Give(_config.trailhandLevels[std::size_t(level)].currencyRewards);
}

float Hero::Get(TrailhandStatId stat) const
{
    StatSum sum(stat);
    const auto add = [&](const StatModifier& modifier) {
        sum.Add(modifier);
    };
    std::ranges::for_each(GetBaseStats(_config.trailhandSettings), add);
    for (const auto& [slot, worn] : gear)
        std::ranges::for_each(ItemInfo(_config, worn.itemId).GetStatModifiers(worn.level), add);
    for (const auto& [skill, level] : skills)
        for (const SkillLevelRow* row : _config.GetLevels(skill))
            if (row->skillLevel == level)
                add(row->statModifier);
    if (horse)
        std::ranges::for_each(horse->statModifiers, add);
    return sum.Get();
}

void Hero::Wear(ItemId item)
{
    const ItemInfo info(_config, item);
    if (!info.IsEquipment())
        return;
    ItemStack& worn = gear[info.item->itemSpecificType];
    if (worn.IsEmpty() || info.GetGearScore(0) > ItemInfo(_config, worn.itemId).GetGearScore(worn.level))
        worn = {item, 1, 0};
}

void Hero::Give(std::span<const CurrencyAmount> rewards, std::span<const ItemAmount> things,
                std::span<const AbstractRewardAmount> more)
{
    for (const CurrencyAmount& reward : rewards)
        money[reward.currency] += double(reward.amount);
    for (const AbstractRewardAmount& reward : more)
        extras[reward.abstractRewardId] += double(reward.amount);
    for (const ItemAmount& reward : things)
    {
        items[reward.itemId] += reward.amount;
        Wear(reward.itemId);
    }
}

void Hero::TakeLoot(const std::string& id, double times)
{
    const LootRow* const loot = _config.loot.Find(id);
    if (!loot)
        return;
    for (const LootItem& entry : loot->lootItems)
    {
        const double chance = times * entry.dropChance / 100;
        if (entry.itemId != ItemId::None)
            items[entry.itemId] += chance;
        else if (const LootPoolRow* pool = _config.lootPools.Find(entry.weightedLootPool))
            for (const WeightedLoot& part : pool->weightedLootItems)
                items[part.itemId] += chance * part.dropWeight / SumOfWeights(pool->weightedLootItems);
    }
}

void Hero::TurnWheel(const LuckySpinnerRow& wheel)
{
    const LootPoolRow* const things = _config.lootPools.Find(wheel.weightedLootPools);
    const CurrencyPoolRow* const rewards = _config.currencyPools.Find(wheel.weightedCurrencyAmountPool);
    const AbstractRewardPoolRow* const more = _config.abstractRewardPools.Find(wheel.weightedAbstractRewardPools);
    const double sum = (things ? SumOfWeights(things->weightedLootItems) : 0) +
                       (rewards ? SumOfWeights(rewards->weightedCurrencyAmount) : 0) +
                       (more ? SumOfWeights(more->weightedAbstractRewardAmounts) : 0);
    if (things)
        for (const WeightedLoot& entry : things->weightedLootItems)
            items[entry.itemId] += entry.dropWeight / sum;
    if (rewards)
        for (const WeightedCurrencyAmount& entry : rewards->weightedCurrencyAmount)
            money[entry.currencyAmount.currency] += double(entry.currencyAmount.amount) * entry.dropWeight / sum;
    if (more)
        for (const WeightedAbstractRewardAmount& entry : more->weightedAbstractRewardAmounts)
            extras[entry.abstractRewardAmount.abstractRewardId] +=
                double(entry.abstractRewardAmount.amount) * entry.dropWeight / sum;
}

int Hero::GetBuilding(BuildingId building) const
{
    if (const auto found = buildings.find(building); found != buildings.end())
        return found->second;
    const auto levels = _config.GetLevels(building);
    return levels.empty() ? 0 : levels.front()->buildingLevel;
}

int Hero::GetSkill(SkillId skill) const
{
    if (const auto found = skills.find(skill); found != skills.end())
        return found->second;
    const auto levels = _config.GetLevels(skill);
    return levels.empty() ? 0 : levels.front()->skillLevel;
}
