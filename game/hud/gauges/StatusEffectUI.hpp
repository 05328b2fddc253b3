// The dial of what wears the hero down: a needle, and an arc where it begins to hurt. It is there only while there is
// something to show.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class SettingsAssets;
class StatusEffectInfo;
class UiImage;
struct StatusEffectSettings;
struct StatusEffectStateChangedEvent;
struct StatusEffectThresholdStateChangedEvent;

class StatusEffectUI : public Component
{
public:
    static void Describe(Fields<StatusEffectUI>& fields);
    void Construct() override;

    void Setup(const StatusEffectInfo& info);

protected:
    void Awake() override;
    void Update() override;

private:
    void OnState(const StatusEffectStateChangedEvent& event);
    void OnThreshold(const StatusEffectThresholdStateChangedEvent& event);

    Needed<SettingsAssets> _assets;
    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    const StatusEffectSettings* _settings = nullptr;
    Ref<GameObject> _needle;
    Ref<UiImage> _danger, _icon;
    float _minRotation = 2, _maxRotation = 98; // of the needle, clockwise, for nothing and for all
    const StatusEffectInfo* _shown = nullptr;  // lives as long as the display
    Hold _hidden;
    Tween _warning;
};
