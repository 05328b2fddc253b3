// The hero's level, and how far the next one is. What he learns flies here from where he learned it.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Experience.hpp"

class FlyUIElementService;
class Graphic;
class ProgressBar;
class SettingsAssets;
class UiText;
struct LevelProgressionSettings;

class PlayerExperienceUI : public Component
{
public:
    static void Describe(Fields<PlayerExperienceUI>& fields);
    void Construct() override;

protected:
    void Awake() override;

private:
    void OnGain(const GainExperienceEvent& event);
    void OnExperienceChanged(const ExperienceChangedEvent& event);
    void ShowLevel();
    // Gives how full the bar is to be.
    float ShowProgress();
    void FillTo(float part, std::function<void()> then = nullptr);
    void BeginNewLevel();
    void Bounce(Tween& bounce, UiText& text, float by);

    Needed<SettingsAssets> _assets;
    Needed<const IExperienceService> _experience;
    const LevelProgressionSettings* _settings = nullptr;
    Needed<FlyUIElementService> _flights;
    Needed<EventManager> _events;
    Needed<Tweens> _tweens;

    Ref<UiText> _level, _progress;
    Ref<ProgressBar> _bar;
    Ref<GameObject> _fill; // fades when a level is over
    Ref<Graphic> _glow;    // over it, while it grows
    Colour _glowColour{1, 1, 1, 1};
    std::int64_t _target = 0; // of the level that is shown
    Tween _filling, _glowing, _fading, _levelBounce, _progressBounce;
};
