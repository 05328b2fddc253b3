// Clocks of the display: the fight in an arena or a cave, and the ride on a lent horse.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/SpecialLevels.hpp"
#include "game/core/time/CountdownTimer.hpp"

class Localization;
class ProgressBar;
class UiText;

class SpecialLevelTimerDisplay : public Component
{
public:
    static void Describe(Fields<SpecialLevelTimerDisplay>& fields);

protected:
    void Awake() override;

private:
    void Begin(CountdownTimer& timer, int hurryAt);
    void End();
    void OnLevelLoaded(const GameLevelLoadedEvent& event);
    void Show(double seconds);

    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    Ref<UiText> _text;
    int _hurryAt = 0;
    Hold _hidden, _hiddenRecipe;
    Tween _hurry;
    Owner _fight; // listens to its clock
};

class PremiumHorseTrialTimer : public Component
{
public:
    static void Describe(Fields<PremiumHorseTrialTimer>& fields);

protected:
    void Awake() override;

private:
    void OnStarted(const PremiumHorseTrialStartedEvent& event);
    void OnFinished(const PremiumHorseTrialFinishedEvent&);
    void Show(double seconds);

    Needed<EventManager> _events;
    Needed<const Localization> _texts;
    Ref<ProgressBar> _bar;
    Ref<UiText> _text;
    float _length = 1;
    CountdownTimer _timer;
    Hold _hidden;
};
