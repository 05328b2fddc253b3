// What a simulated player owns, wears and has learnt. What the rows make of it say the game's own rules. Amounts are
// averages, hence fractions.
#pragma once

#include "game/config/Config.hpp"
#include "game/config/ConfigTables.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/playerdata/equipment/Gear.hpp"
#include "game/progression/HeroRules.hpp"

#include <map>

class Hero : public IStatsService
{
public:
    explicit Hero(const Config& config);

    int GetLevel() const { return _levels.GetLevelAt(std::int64_t(_experience)); }
    // Passes on the rewards of the levels that it brings.
    void GainExperience(double experience);

    // With gear, skills and horse.
    float Get(TrailhandStatId stat) const override;
    double GetRidingSpeed() const { return (GetSpeed() + (horse ? horse->speed : 0)) * GetTotalSpeedMultiplier(); }

    // Puts it on if it is better than what is worn there.
    void Wear(ItemId item);
    void Give(std::span<const CurrencyAmount> rewards, std::span<const ItemAmount> things = {},
              std::span<const AbstractRewardAmount> more = {});
    void TakeLoot(const std::string& loot, double times);
    void TurnWheel(const LuckySpinnerRow& wheel);

    int GetBuilding(BuildingId building) const;
    int GetSkill(SkillId skill) const;

    std::map<Currency, double> money;
    std::map<ItemId, double> items;
    std::map<AbstractRewardId, double> extras;
    WornItems gear;
    std::map<BuildingId, int> buildings;
    std::map<SkillId, int> skills;
    const HorseRow* horse = nullptr;

private:
    const Config& _config;
    const HeroLevels _levels;
    double _experience = 0;
};
