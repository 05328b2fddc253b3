#include "tools/rows/Hero.hpp"

Hero::Hero(const Config& config) : _config(config)
{
    for (const CurrencyAmount& start : config.settings.startingCurrencies)
        money[start.currency] += double(start.amount);
    Wear(ItemId::Hand1);
    for (const ItemId item : config.settings.startGameEquipment)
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
