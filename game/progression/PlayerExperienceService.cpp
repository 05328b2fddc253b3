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
    _heroLevels = HeroLevels(*_config);
    const auto& rows = _config->trailhandLevels;
    const std::size_t reached = std::min(rows.size(), static_cast<std::size_t>(GetLevel()));
    for (std::size_t i = 0; i < reached; ++i)
        for (const UnlockableId id : rows[i].unlockableRewards)
            _levels->UnlockUnlockableId(id);
}

std::int64_t PlayerExperienceService::GetExperience() const
{
    return _record->experience;
}

std::int64_t PlayerExperienceService::GetProgress() const
{
    return GetExperience() - _heroLevels.GetStart(GetLevel());
}

std::int64_t PlayerExperienceService::GetTarget() const
{
    const int level = GetLevel();
    return level == _heroLevels.GetLast() ? 0
                                          : _config->trailhandLevels[static_cast<std::size_t>(level) - 1].experience;
}

std::int64_t PlayerExperienceService::GetExperienceToGetToLevel(int level) const
{
    return level < 2 || _heroLevels.GetLast() < 2 ? 0 : _heroLevels.GetStart(level) - GetExperience();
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
    const std::int64_t previous = experience, most = _heroLevels.GetStart(_heroLevels.GetLast());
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
