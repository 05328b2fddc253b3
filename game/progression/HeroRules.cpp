#include "game/progression/HeroRules.hpp"

#include "engine/base/Rounding.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HeroRows.hpp"

std::array<StatModifier, 4> GetBaseStats(const TrailhandSettingsRow& settings)
{
    return {{{TrailhandStatId::HealthMax, static_cast<float>(settings.healthMax)},
             {TrailhandStatId::StaminaMax, settings.staminaMax},
             {TrailhandStatId::Speed, settings.baseSpeed},
             {TrailhandStatId::DragCapacity, settings.baseDragCapacity}}};
}

HeroLevels::HeroLevels(const Config& config)
{
    const auto& rows = config.trailhandLevels;
    std::int64_t sum = 0;
    for (std::size_t i = 0; i + 1 < rows.size(); ++i)
        _starts.push_back(sum = SaturatingAdd(sum, rows[i].experience));
}

int HeroLevels::GetLevelAt(std::int64_t experience) const
{
    return 1 + static_cast<int>(std::ranges::upper_bound(_starts, experience) - _starts.begin());
}

std::int64_t HeroLevels::GetStart(int level) const
{
    const int there = std::min(level, GetLast());
    return there < 2 ? 0 : _starts[static_cast<std::size_t>(there) - 2];
}
