#include "game/progression/PlayerExperienceService.hpp"

#include "engine/base/Rounding.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/ProgressionData.hpp"

void PlayerExperienceService::Construct()
{
    _events->Take<&PlayerExperienceService::OnGain>(this);
}

void PlayerExperienceService::Initialize()
{
    _levels->RegisterLevelProvider(*this);
    const auto& rows = _config->trailhandLevels;
    std::int64_t sum = 0;
    for (std::size_t i = 0; i + 1 < rows.size(); ++i)
        _thresholds.push_back(sum = SaturatingAdd(sum, rows[i].experience));
    const std::size_t reached = std::min(rows.size(), static_cast<std::size_t>(GetLevel()));
    for (std::size_t i = 0; i < reached; ++i)
        for (const UnlockableId id : rows[i].unlockableRewards)
            _levels->UnlockUnlockableId(id);
}

std::int64_t PlayerExperienceService::GetExperience() const
{
    return _record->experience;
}

int PlayerExperienceService::GetLevelAt(std::int64_t experience) const
{
    return 1 + static_cast<int>(std::ranges::upper_bound(_thresholds, experience) - _thresholds.begin());
}

std::int64_t PlayerExperienceService::GetProgress() const
{
    const auto level = static_cast<std::size_t>(GetLevel());
    return GetExperience() - (level == 1 ? 0 : _thresholds[level - 2]);
}

std::int64_t PlayerExperienceService::GetTarget() const
{
    const auto level = static_cast<std::size_t>(GetLevel());
    return level > _thresholds.size() ? 0 : _config->trailhandLevels[level - 1].experience;
}

std::int64_t PlayerExperienceService::GetExperienceToGetToLevel(int level) const
{
    const int last = static_cast<int>(_thresholds.size()) + 1;
    const int there = std::min(level, last);
    return there < 2 ? 0 : _thresholds[static_cast<std::size_t>(there) - 2] - GetExperience();
}

std::optional<int> PlayerExperienceService::FindUnlockLevel(UnlockableId id) const
{
    const auto& rows = _config->trailhandLevels;
    for (std::size_t i = 0; i < rows.size(); ++i)
        if (id != UnlockableId::None && Contains(rows[i].unlockableRewards, id))
            return static_cast<int>(i) + 1;
    return std::nullopt;
}

// Nothing counts beyond the last level. Who has more than that, by another balance, keeps it.
void PlayerExperienceService::OnGain(const GainExperienceEvent& event)
{
    if (event.experience <= 0)
        return;
    std::int64_t& experience = _record->experience;
    const std::int64_t previous = experience, most = _thresholds.empty() ? 0 : _thresholds.back();
    const int previousLevel = GetLevel();
    _events->Together([&] {
        experience = std::max(previous, std::min(SaturatingAdd(previous, event.experience), most));
        const int level = GetLevel();
        _events->Raise(ExperienceChangedEvent{previousLevel, level, previous, experience, event.reason});
        if (level > previousLevel)
            RiseTo(level, previousLevel);
    });
}

void PlayerExperienceService::RiseTo(int level, int from)
{
    const auto& rows = _config->trailhandLevels;
    std::vector<CurrencyAmount> pays;
    std::vector<UnlockableId> unlocks;
    for (auto i = static_cast<std::size_t>(from); i < static_cast<std::size_t>(level); ++i)
    {
        pays.insert(pays.end(), rows[i].currencyRewards.begin(), rows[i].currencyRewards.end());
        unlocks.insert(unlocks.end(), rows[i].unlockableRewards.begin(), rows[i].unlockableRewards.end());
    }
    _levels->ProcessLevelUp(LevelLockType::Trailhand, level, pays, unlocks);
}
