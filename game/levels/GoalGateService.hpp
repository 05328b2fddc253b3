// Gates that open in several steps, each for something the player has won: the stone gate wants the medallions of the
// bosses. He keeps them.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/EventManager.hpp"
#include "game/contracts/Amounts.hpp"
#include "game/contracts/ids/WorldIds.hpp"
#include "game/core/localization/TextKey.hpp"

class RewardService;
struct ProgressionData;

struct GoalGateSettingsData
{
    TextKey notEnough;                        // what the player reads while it wants more
    std::vector<AbstractRewardAmount> levels; // what he has to own for each step

    static void Describe(Fields<GoalGateSettingsData>& fields);
};

// content/settings/goal-gates.json
struct GoalGateSettings : SettingsAsset
{
    static constexpr SettingsFile File = "goal-gates";

    OrderedMap<GoalGateId, GoalGateSettingsData> gates;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<GoalGateSettings>& fields);
};

class GoalGateService : public Owner
{
public:
    void Construct();

    int GetGoalGateProgressLevel(GoalGateId gate) const;
    // One without settings is open from the start.
    bool IsGoalGateAtMaxLevel(GoalGateId gate) const;
    bool IsGoalGateReadyToLevelUp(GoalGateId gate) const;
    void LevelUpGoalGate(GoalGateId gate);
    // Empty for one without settings.
    std::string GetNotEnoughIdentifier(GoalGateId gate) const;
    // Shut again, and what it wants is taken away: for testers.
    void ResetGoalGateProgress(GoalGateId gate);

private:
    const GoalGateSettingsData* Find(GoalGateId gate) const { return _settings->gates.Find(gate); }

    const GoalGateSettings* _settings = nullptr;
    Needed<SettingsAssets> _assets;
    Needed<ProgressionData> _record;
    Needed<RewardService> _rewards;
    Needed<EventManager> _events;
};
