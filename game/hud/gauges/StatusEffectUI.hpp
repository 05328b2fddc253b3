// The dial of what wears the hero down: a needle, and an arc where it begins to hurt. It is there only while there is
// something to show.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class StatusEffectInfo;
class UiImage;
struct StatusEffectStateChangedEvent;
struct StatusEffectThresholdStateChangedEvent;

class StatusEffectUI : public Component
{
public:
    static void Describe(Fields<StatusEffectUI>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(EventManager& events, Tweens& tweens);

protected:
    void Awake() override;
    void Update() override;

private:
    void OnState(const StatusEffectStateChangedEvent& event);
    void OnThreshold(const StatusEffectThresholdStateChangedEvent& event);

    EventManager* _events = nullptr;
    Tweens* _tweens = nullptr;
    Ref<GameObject> _needle;
    Ref<UiImage> _danger;
    float _minRotation = 86, _maxRotation = -86; // of the needle, for nothing and for all
    const StatusEffectInfo* _shown = nullptr;    // lives as long as the display
    Hold _hidden;
    Tween _warning;
};
