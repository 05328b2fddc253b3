#include "game/hud/HeroStatusDisplay.hpp"

#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/hero/TrailhandEntity.hpp"

namespace
{
constexpr float FillTime = 0.3f;
}

void HeroStatusDisplay::Describe(Fields<HeroStatusDisplay>& fields)
{
    fields.Add<&HeroStatusDisplay::_healthBar>("healthBar");
    fields.Add<&HeroStatusDisplay::_healthText>("healthText");
    fields.Add<&HeroStatusDisplay::_experienceBar>("experienceBar");
    fields.Add<&HeroStatusDisplay::_level>("level");
    fields.Add<&HeroStatusDisplay::_portrait>("portrait");
}

void HeroStatusDisplay::Construct(GameplayManagementService& gameplay, IExperienceService& experience,
                                  EventManager& events, Tweens& tweens, Feedbacks& feedbacks)
{
    _feedbacks = &feedbacks;
    _gameplay = &gameplay;
    _experience = &experience;
    _events = &events;
    _tweens = &tweens;
}

void HeroStatusDisplay::Awake()
{
    _gameplay->trailhandEntityRegistered.AddListener<&HeroStatusDisplay::OnTrailhandRegistered>(this);
    _events->AddListener<&HeroStatusDisplay::OnExperienceChanged>(this);
    ShowExperience();
    if (TrailhandEntity* const hero = _gameplay->GetTrailhandEntity())
        OnTrailhandRegistered(*hero);
}

void HeroStatusDisplay::OnTrailhandRegistered(TrailhandEntity& trailhand)
{
    trailhand.GetHealth().maxHealthChanged.AddListener<&HeroStatusDisplay::OnMaxHealthChanged>(this);
    trailhand.GetHealth().healthChanged.AddListener<&HeroStatusDisplay::OnHealthChanged>(this);
    ShowHealth();
}

void HeroStatusDisplay::OnHealthChanged(int previous, int current, Component*)
{
    ShowHealth();
    if (current >= previous)
        return;
    _flinch.Complete();
    _flinch = _tweens->Play(*this, ShakePlace(*_portrait, {7, 4}, 6), 0.35f, Ease::Linear);
}

void HeroStatusDisplay::ShowHealth()
{
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    if (!hero)
        return;
    const int current = hero->GetHealth().GetCurrentHealth(), most = hero->GetHealth().GetMaxHealth();
    _healthText->SetText(std::to_string(current) + " / " + std::to_string(most));
    _healthMotion.Stop();
    _healthMotion = Fill(*_healthBar, static_cast<float>(current) / static_cast<float>(std::max(most, 1)));
}

Tween HeroStatusDisplay::Fill(ProgressBar& bar, float part)
{
    return _tweens->Play(*this, Between(bar.GetPart(), part, [&bar](float now) { bar.SetPart(now); }), FillTime)
        .On(Clock::Frame);
}

void HeroStatusDisplay::ShowExperience()
{
    const std::int64_t target = _experience->GetTarget();
    _level->SetText(std::to_string(_experience->GetLevel()));
    _experienceBar->SetPart(target > 0 ? static_cast<float>(_experience->GetProgress()) / static_cast<float>(target)
                                       : 0);
}

// A new level first fills the bar, then begins anew.
void HeroStatusDisplay::OnExperienceChanged(const ExperienceChangedEvent& event)
{
    _experienceMotion.Complete();
    const float before = _experienceBar->GetPart();
    ShowExperience();
    const float now = _experienceBar->GetPart();
    _experienceBar->SetPart(before);
    if (!event.IsLevelUp())
    {
        _experienceMotion = Fill(*_experienceBar, now);
        return;
    }
    if (const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity())
        _feedbacks->Play(*this, "level-up", {.at = hero->GetPosition()});
    _experienceMotion = Fill(*_experienceBar, 1).Then([this, now] {
        _experienceBar->SetPart(0);
        _experienceMotion = Fill(*_experienceBar, now);
        _tweens->Play(*this, PunchScale(_level->GetObject(), Vector2(0.6f)), 0.4f, Ease::Linear).On(Clock::Frame);
    });
}
