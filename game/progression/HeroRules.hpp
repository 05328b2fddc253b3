// What the balance makes of a hero: his stats and his level. The game goes by it, and so does whoever simulates a
// player to tune the balance.
#pragma once

#include "game/contracts/StatModifier.hpp"

#include <array>
#include <cstdint>
#include <vector>

class Config;
struct TrailhandSettingsRow;

// Before gear, skills and horse.
std::array<StatModifier, 4> GetBaseStats(const TrailhandSettingsRow& settings);

// One stat, out of all modifiers there are. Percentages add up before they count.
class StatSum
{
public:
    explicit StatSum(TrailhandStatId stat) : _stat(stat) {}
    void Add(const StatModifier& modifier)
    {
        if (modifier.trailhandStatId == _stat)
            (modifier.trailhandStatAction == TrailhandStatAction::Add ? _sum : _percent) += modifier.modifier;
    }
    float Get() const { return _sum * (1 + _percent / 100); }

private:
    TrailhandStatId _stat;
    float _sum = 0, _percent = 0;
};

// The levels that experience leads to. They begin with 1.
class HeroLevels
{
public:
    HeroLevels() = default;
    explicit HeroLevels(const Config& config);

    int GetLast() const { return static_cast<int>(_starts.size()) + 1; }
    int GetLevelAt(std::int64_t experience) const;
    // The experience at which it begins; beyond the last level, where that one does.
    std::int64_t GetStart(int level) const;

private:
    std::vector<std::int64_t> _starts; // of level 2, 3 and so on
};
