// One task: what it is about, how far it is, what it pays, and that it is done.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class Feedbacks;
class LocalizedText;
class PlayerTaskInfo;
class ProgressBar;
class SettingsAssets;
class UiImage;
class UiStates;
class UiText;
struct LevelProgressionSettings;

// clang-format off
#define PLAYER_TASK_DISPLAY_STATES(X) X(Default, 0) X(ReadyToClaim, 728653) X(Claimed, 577884)
DEFINE_IDS(PlayerTaskDisplayState, PLAYER_TASK_DISPLAY_STATES);
// clang-format on

class PlayerTaskDisplay : public Component
{
public:
    static void Describe(Fields<PlayerTaskDisplay>& fields);
    void Construct() override;

    // Until the task ends or another one is shown. `isAnimated`: it has just been given.
    void Setup(const PlayerTaskInfo& task, bool isAnimated);

private:
    void OnProgress();
    void OnClaimed(bool isClaimed);
    void ShowState();
    void ShowReward();

    const LevelProgressionSettings* _settings = nullptr;
    Needed<SettingsAssets> _assets;
    Needed<Tweens> _tweens;
    Needed<Feedbacks> _feedbacks;

    Ref<UiStates> _states;
    Ref<UiImage> _picture;
    Ref<LocalizedText> _description;
    Ref<ProgressBar> _bar;
    Ref<UiText> _progress;
    Ref<GameObject> _reward;
    Ref<UiImage> _rewardIcon;
    Ref<UiText> _rewardAmount;
    Ref<GameObject> _done; // takes the place of the reward

    const PlayerTaskInfo* _task = nullptr; // read only when it tells of itself
    Tween _entrance, _claim;
};
