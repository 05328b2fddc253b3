#include "game/hud/HeroStatusDisplay.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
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
    fields.Add<&HeroStatusDisplay::_portrait>("portrait");
}

void HeroStatusDisplay::Awake()
{
    _gameplay->trailhandEntityRegistered.AddListener<&HeroStatusDisplay::OnTrailhandRegistered>(this);
    _events->AddListener<&HeroStatusDisplay::OnExperienceChanged>(this);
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

void HeroStatusDisplay::OnExperienceChanged(const ExperienceChangedEvent& event)
{
    if (const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity(); hero && event.IsLevelUp())
        _feedbacks->Play(*this, "level-up", {.at = hero->GetPosition()});
}
