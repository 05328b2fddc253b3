#include "game/levels/GoalGateService.hpp"

#include "game/contracts/Country.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

void GoalGateSettingsData::Describe(Fields<GoalGateSettingsData>& fields)
{
    fields.Add<&GoalGateSettingsData::notEnough>("notEnough");
    fields.Add<&GoalGateSettingsData::levels>("levels");
}

void GoalGateSettings::Describe(Fields<GoalGateSettings>& fields)
{
    fields.Add<&GoalGateSettings::gates>("gates");
}

std::vector<std::string> GoalGateSettings::Validate() const
{
    std::vector<std::string> faults;
    for (const auto& [gate, data] : gates)
    {
        if (gate == GoalGateId::None)
            faults.push_back("a gate has no id");
        for (const AbstractRewardAmount& wanted : data.levels)
            if (wanted.abstractRewardId == AbstractRewardId::None)
                faults.push_back(std::string(NameOf(gate)) + " has a step that wants nothing");
    }
    return faults;
}

void GoalGateService::Construct()
{
    _settings = &_assets->Get<GoalGateSettings>();
}

// A record can hold more than the gate asks for by now.
int GoalGateService::GetGoalGateProgressLevel(GoalGateId gate) const
{
    const GoalGateSettingsData* const data = Find(gate);
    const int level = _record->goalGateProgressLevel.Get(gate);
    return data ? std::min(level, static_cast<int>(data->levels.size())) : level;
}

bool GoalGateService::IsGoalGateAtMaxLevel(GoalGateId gate) const
{
    const GoalGateSettingsData* const data = Find(gate);
    return !data || GetGoalGateProgressLevel(gate) >= std::ssize(data->levels);
}

bool GoalGateService::IsGoalGateReadyToLevelUp(GoalGateId gate) const
{
    if (IsGoalGateAtMaxLevel(gate))
        return false;
    const auto& wanted = Find(gate)->levels[static_cast<std::size_t>(GetGoalGateProgressLevel(gate))];
    return _rewards->GetAmount(wanted.abstractRewardId) >= wanted.amount;
}

void GoalGateService::LevelUpGoalGate(GoalGateId gate)
{
    ++_record->goalGateProgressLevel[gate];
    if (IsGoalGateAtMaxLevel(gate))
        _events->Raise(GoalGateOpenedEvent{gate});
}

std::string GoalGateService::GetNotEnoughIdentifier(GoalGateId gate) const
{
    const GoalGateSettingsData* const data = Find(gate);
    return data ? data->notEnough.key : std::string();
}

void GoalGateService::ResetGoalGateProgress(GoalGateId gate)
{
    _record->goalGateProgressLevel[gate] = 0;
    if (const GoalGateSettingsData* const data = Find(gate))
        for (const AbstractRewardAmount& wanted : data->levels)
            if (const auto amount = _rewards->GetAmount(wanted.abstractRewardId); amount > 0)
                _rewards->Take({wanted.abstractRewardId, amount}, {RewardChangeReason::Cheat, ""});
}
