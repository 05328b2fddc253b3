// The edges of the screen turn red for a moment when the hero is hurt; the middle stays clear.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class EventManager;
class UiImage;
struct HealthFeedbackEvent;

class HurtVignette : public Component
{
public:
    static void Describe(Fields<HurtVignette>& fields);
    void Construct() override;

protected:
    void Awake() override;

private:
    void OnHealthFeedback(const HealthFeedbackEvent& event);
    void Show(float alpha);

    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    Ref<UiImage> _edges;
    float _fadeDuration = 0.5f;
    Tween _fade;
};
