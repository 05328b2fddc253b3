// What a simulated player owns, wears and has learnt, and what the rows make of it. Amounts are averages, hence
// fractions.
#pragma once

#include "game/config/Config.hpp"
#include "game/config/ConfigTables.hpp"

#include <map>

class Hero
{
public:
    explicit Hero(const Config& config);

    int GetLevel() const { return _level; }
    // Passes on the rewards of the levels that it brings.
    void GainExperience(double experience);

    // With gear, skills and horse. Stats that are shares count in percent.
    double GetStat(TrailhandStatId stat) const;
    double GetSpeed() const { return GetStat(TrailhandStatId::Speed) + (horse ? horse->speed : 0); }
    // What a stat that shortens something leaves of it.
    double GetRest(TrailhandStatId stat) const { return std::max(0.05, 1 - GetStat(stat) / 100); }
    int GetGearScore() const;

    struct Worn
    {
        const ItemRow* item = nullptr;
        std::size_t level = 0;
    };
    // Puts it on if it is better than what is worn there.
    void Wear(ItemId item);
    const Worn* GetWorn(ItemSpecificType slot) const;
    void Give(std::span<const CurrencyAmount> rewards, std::span<const ItemAmount> things = {},
              std::span<const AbstractRewardAmount> more = {});
    void TakeLoot(const std::string& loot, double times);
    void TurnWheel(const LuckySpinnerRow& wheel);

    int GetBuilding(BuildingId building) const;
    int GetSkill(SkillId skill) const;

    std::map<Currency, double> money;
    std::map<ItemId, double> items;
    std::map<AbstractRewardId, double> extras;
    std::map<ItemSpecificType, Worn> gear;
    std::map<BuildingId, int> buildings;
    std::map<SkillId, int> skills;
    const HorseRow* horse = nullptr;

private:
    const Config& _config;
    double _experience = 0; // of the present level
    int _level = 1;
};
