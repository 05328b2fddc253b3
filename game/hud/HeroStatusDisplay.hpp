// How the hero is: his health, and his joy at a new level.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Experience.hpp"

class Feedbacks;
class GameplayManagementService;
class ProgressBar;
class TrailhandEntity;
class UiText;

class HeroStatusDisplay : public Component
{
public:
    static void Describe(Fields<HeroStatusDisplay>& fields);

protected:
    void Awake() override;

private:
    void OnTrailhandRegistered(TrailhandEntity& trailhand);
    void OnMaxHealthChanged(int) { ShowHealth(); }
    void OnHealthChanged(int previous, int current, Component*);
    void OnExperienceChanged(const ExperienceChangedEvent& event);
    void ShowHealth();
    Tween Fill(ProgressBar& bar, float part);

    Needed<GameplayManagementService> _gameplay;
    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    Needed<Feedbacks> _feedbacks;
    Ref<ProgressBar> _healthBar;
    Ref<UiText> _healthText;
    Ref<GameObject> _portrait; // flinches
    Tween _healthMotion, _flinch;
};
