#include "game/hud/PlayerExperienceUI.hpp"

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/contracts/Experience.hpp"
#include "game/core/format/CurrencyFormatter.hpp"
#include "game/levels/flying/FlyUIElementService.hpp"
#include "game/ui/LevelProgressionSettings.hpp"

namespace
{
constexpr float ExperienceGainTweenSpeed = 0.75f; // of the bar, a second
constexpr float GlowTime = 0.2f, LevelFadeTime = 0.25f, BounceTime = 0.1f;
constexpr float ProgressBounce = 0.5f, LevelBounce = 0.25f;

std::string FormatProgress(std::int64_t progress, std::int64_t target)
{
    return WriteMoney(progress) + "/" + WriteMoney(target);
}
} // namespace

void PlayerExperienceUI::Describe(Fields<PlayerExperienceUI>& fields)
{
    fields.Add<&PlayerExperienceUI::_level>("level");
    fields.Add<&PlayerExperienceUI::_progress>("progress");
    fields.Add<&PlayerExperienceUI::_bar>("bar");
    fields.Add<&PlayerExperienceUI::_fill>("fill");
    fields.Add<&PlayerExperienceUI::_glow>("glow");
    fields.Add<&PlayerExperienceUI::_glowColour>("glowColour");
}

void PlayerExperienceUI::Construct()
{
    _settings = &_assets->Get<LevelProgressionSettings>();
}

void PlayerExperienceUI::Awake()
{
    ShowLevel();
    _bar->SetPart(ShowProgress());
    _events->AddListener<&PlayerExperienceUI::OnGain>(this);
    _events->AddListener<&PlayerExperienceUI::OnExperienceChanged>(this);
}

void PlayerExperienceUI::OnGain(const GainExperienceEvent& event)
{
    if (event.experience > 0)
        _flights->ShowFromWorld(FlyUIElementReason::PlayerExperience, _settings->experienceIcon.name, event.experience,
                                event.source);
}

void PlayerExperienceUI::ShowLevel()
{
    _level->SetText(std::to_string(_experience->GetLevel()));
}

float PlayerExperienceUI::ShowProgress()
{
    _target = _experience->GetTarget();
    if (_target == 0)
    {
        _progress->SetText("MAX");
        return 0;
    }
    _progress->SetText(FormatProgress(_experience->GetProgress(), _target));
    return static_cast<float>(_experience->GetProgress()) / static_cast<float>(_target);
}

// A new level first fills the bar, then begins anew.
void PlayerExperienceUI::OnExperienceChanged(const ExperienceChangedEvent& event)
{
    Bounce(_progressBounce, *_progress, ProgressBounce);
    if (event.IsLevelUp())
    {
        _progress->SetText(FormatProgress(_target, _target));
        return FillTo(1, [this] { BeginNewLevel(); });
    }
    ShowLevel();
    FillTo(ShowProgress());
}

void PlayerExperienceUI::FillTo(float part, std::function<void()> then)
{
    _filling.Complete();
    _glowing.Stop();
    _glowing = _tweens->Play(*this, ColourTo(_glow->GetObject(), _glowColour), GlowTime)
                   .On(Clock::Frame)
                   .Repeat(Tween::Forever, Rounds::BackAndForth);
    const float from = _bar->GetPart();
    const auto fill = [this](float now) {
        _bar->SetPart(now);
    };
    _filling =
        _tweens->Play(*this, Between(from, part, fill), std::abs(part - from) / ExperienceGainTweenSpeed, Ease::Linear)
            .On(Clock::Frame)
            .Then([this, then = std::move(then)] {
                _glowing.Stop();
                _glowing = _tweens->Play(*this, ColourTo(_glow->GetObject(), _glowColour.WithOpacity(0)), GlowTime)
                               .On(Clock::Frame);
                if (then)
                    then();
            });
}

void PlayerExperienceUI::BeginNewLevel()
{
    _fading.Complete();
    _fading = _tweens->Play(*this, FadeTo(*_fill, 0), LevelFadeTime).On(Clock::Frame).Then([this] {
        ShowLevel();
        Bounce(_levelBounce, *_level, LevelBounce);
        _filling.Complete();
        _bar->SetPart(0);
        FadeTo(*_fill, 1)(1);
        FillTo(ShowProgress());
    });
}

void PlayerExperienceUI::Bounce(Tween& bounce, UiText& text, float by)
{
    bounce.Complete();
    GameObject& object = text.GetObject();
    bounce = _tweens->Play(*this, ScaleTo(object, object.GetLocalScale() + Vector2(by)), BounceTime)
                 .On(Clock::Frame)
                 .Repeat(2, Rounds::BackAndForth);
}
