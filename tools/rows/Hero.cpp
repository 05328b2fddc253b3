#include "tools/rows/Hero.hpp"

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

Hero::Hero(const Config& config) : _config(config)
{
    for (const CurrencyAmount& start : config.newPlayerSettings.startingCurrencies)
        money[start.currency] += double(start.amount);
    Wear(ItemId::Hand1);
    for (const ItemId item : config.newPlayerSettings.startGameEquipment)
        Wear(item);
    horse = config.horses.Find(HorseId::BaseHorse);
}

void Hero::GainExperience(double experience)
{
    _experience += experience;
    while (_level < int(_config.trailhandLevels.size()))
    {
        const double wanted = double(_config.trailhandLevels[std::size_t(_level - 1)].experience);
        if (_experience < wanted)
            break;
        _experience -= wanted;
        for (const CurrencyAmount& reward : _config.trailhandLevels[std::size_t(_level++)].currencyRewards)
            money[reward.currency] += double(reward.amount);
    }
}

double Hero::GetStat(TrailhandStatId stat) const
{
    const TrailhandSettingsRow& base = _config.trailhandSettings;
    double sum = stat == TrailhandStatId::HealthMax      ? base.healthMax
                 : stat == TrailhandStatId::Speed        ? base.baseSpeed
                 : stat == TrailhandStatId::DragCapacity ? base.baseDragCapacity
                                                         : 0;
    double percent = 0;
    const auto add = [&](const StatModifier& modifier) {
        if (modifier.trailhandStatId == stat)
            (modifier.trailhandStatAction == TrailhandStatAction::Add ? sum : percent) += modifier.modifier;
    };
    for (const auto& [slot, worn] : gear)
        if (const auto levels = _config.GetLevels(worn.item->itemId); worn.level < levels.size())
            std::ranges::for_each(levels[worn.level]->statModifiers, add);
    for (const auto& [skill, level] : skills)
        for (const SkillLevelRow* row : _config.GetLevels(skill))
            if (row->skillLevel == level)
                add(row->statModifier);
    if (horse)
        std::ranges::for_each(horse->statModifiers, add);
    return sum * (1 + percent / 100);
}

int Hero::GetGearScore() const
{
    int score = 0;
    for (const auto& [slot, worn] : gear)
        if (const auto levels = _config.GetLevels(worn.item->itemId); worn.level < levels.size())
            score += levels[worn.level]->gearScore;
    return score;
}

void Hero::Wear(ItemId item)
{
    const ItemRow* const row = _config.items.Find(item);
    const auto levels = _config.GetLevels(item);
    if (!row || levels.empty())
        return;
    Worn& worn = gear[row->itemSpecificType];
    if (!worn.item || levels.front()->gearScore > _config.GetLevels(worn.item->itemId)[worn.level]->gearScore)
        worn = {row, 0};
}

const Hero::Worn* Hero::GetWorn(ItemSpecificType slot) const
{
    const auto found = gear.find(slot);
    return found == gear.end() ? nullptr : &found->second;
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
