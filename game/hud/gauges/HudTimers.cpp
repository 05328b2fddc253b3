#include "game/hud/gauges/HudTimers.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/contracts/Hud.hpp"
#include "game/core/format/TimeFormatter.hpp"
#include "game/core/localization/Localization.hpp"

#include <cmath>

void SpecialLevelTimerDisplay::Describe(Fields<SpecialLevelTimerDisplay>& fields)
{
    fields.Add<&SpecialLevelTimerDisplay::_text>("text");
}

void SpecialLevelTimerDisplay::Awake()
{
    _hidden = HideHud(*_events, {HUDGroupId::Timer});
    const auto begin = [this](const auto& event) {
        Begin(event.levelCountdownTimer, event.timerFinishingAnimationTriggerSecond);
    };
    _events->Listen<BossLevelStartedEvent>(*this, begin);
    _events->Listen<PredatorCaveStartedEvent>(*this, begin);
    ListenTo<BossLevelFinishedEvent, PredatorCaveFinishedEvent>(*_events, *this, &SpecialLevelTimerDisplay::End);
    _events->AddListener<&SpecialLevelTimerDisplay::OnLevelLoaded>(this);
}

// The recipe is gone before the doors open.
void SpecialLevelTimerDisplay::OnLevelLoaded(const GameLevelLoadedEvent& event)
{
    End();
    if (event.gameLevelType != GameLevelType::BiomeArea)
        _hiddenRecipe = HideHud(*_events, {HUDGroupId::Recipe});
}

void SpecialLevelTimerDisplay::Begin(CountdownTimer& timer, int hurryAt)
{
    _hurryAt = hurryAt;
    _hurry.Rewind();
    _hurry = {};
    _hidden.Release();
    _hiddenRecipe = HideHud(*_events, {HUDGroupId::Recipe});
    _fight.Renew();
    timer.GetSeconds().Bind(_fight, [this](double seconds) { Show(seconds); });
}

void SpecialLevelTimerDisplay::End()
{
    _fight.Renew();
    _hurry.Rewind();
    _hidden = HideHud(*_events, {HUDGroupId::Timer});
    _hiddenRecipe.Release();
}

void SpecialLevelTimerDisplay::Show(double seconds)
{
    if (seconds <= 0)
        return;
    _text->SetText(std::to_string(static_cast<int>(std::ceil(seconds))));
    if (seconds <= _hurryAt && !_hurry.IsPlaying())
        _hurry = _tweens->Play(*this, ScaleTo(GetObject(), 1.15f), 0.5f, Ease::InOutSine)
                     .On(Clock::Frame)
                     .Repeat(Tween::Forever, Rounds::BackAndForth);
}

void PremiumHorseTrialTimer::Describe(Fields<PremiumHorseTrialTimer>& fields)
{
    fields.Add<&PremiumHorseTrialTimer::_bar>("bar");
    fields.Add<&PremiumHorseTrialTimer::_text>("text");
}

void PremiumHorseTrialTimer::Awake()
{
    _hidden = HideHud(*_events, {HUDGroupId::PremiumHorseTrialTimer});
    _timer.GetSeconds().Bind<&PremiumHorseTrialTimer::Show>(this, false);
    _events->AddListener<&PremiumHorseTrialTimer::OnStarted>(this);
    _events->AddListener<&PremiumHorseTrialTimer::OnFinished>(this);
}

void PremiumHorseTrialTimer::OnStarted(const PremiumHorseTrialStartedEvent& event)
{
    _length = event.secondsDuration;
    _hidden.Release();
    _timer.Init(event.secondsDuration);
}

void PremiumHorseTrialTimer::OnFinished(const PremiumHorseTrialFinishedEvent&)
{
    _timer.Complete(CountdownTimer::Callbacks::None);
    _hidden = HideHud(*_events, {HUDGroupId::PremiumHorseTrialTimer});
}

void PremiumHorseTrialTimer::Show(double seconds)
{
    _bar->SetPart(static_cast<float>(seconds) / std::max(_length, 1.0f));
    _text->SetText(FormatTime(*_texts, seconds, TimeFormat::Countdown));
}
