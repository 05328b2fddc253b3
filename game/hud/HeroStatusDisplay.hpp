// How the hero is: his health, his level, and how far the next one is.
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
    void Construct(GameplayManagementService& gameplay, IExperienceService& experience, EventManager& events,
                   Tweens& tweens, Feedbacks& feedbacks);

protected:
    void Awake() override;

private:
    void OnTrailhandRegistered(TrailhandEntity& trailhand);
    void OnMaxHealthChanged(int) { ShowHealth(); }
    void OnHealthChanged(int previous, int current, Component*);
    void OnExperienceChanged(const ExperienceChangedEvent& event);
    void ShowHealth();
    void ShowExperience();
    Tween Fill(ProgressBar& bar, float part);

    GameplayManagementService* _gameplay = nullptr;
    IExperienceService* _experience = nullptr;
    EventManager* _events = nullptr;
    Tweens* _tweens = nullptr;
    Feedbacks* _feedbacks = nullptr;
    Ref<ProgressBar> _healthBar, _experienceBar;
    Ref<UiText> _healthText, _level;
    Ref<GameObject> _portrait; // flinches
    Tween _healthMotion, _experienceMotion, _flinch;
};
