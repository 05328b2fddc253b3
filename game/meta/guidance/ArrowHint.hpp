// An arrow that bounces over something in the world. While the hero stands at that and can use it, it steps aside.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Guidance.hpp"

class ArrowHint : public Component
{
public:
    static void Describe(Fields<ArrowHint>& fields);

    // Once, by whoever made it.
    void Setup(const ArrowHintSettings& settings);
    // It fades, and is gone.
    void Hide();

protected:
    void Awake() override;

private:
    bool IsAbout(ManualInteractableId id) const { return _settings.manualInteractableId == id; }
    void OnShowInteractable(const ShowManualInteractableEvent& event);
    void OnHideInteractable(const HideManualInteractableEvent& event);
    void OnInteraction(const ManualInteractionPerformedEvent& event);
    void SetVisible(bool isVisible);
    Tween FadeBothTo(float alpha);

    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    Ref<GameObject> _arrow, _shadow;
    float _shadowVisibleAlpha = 1;
    ArrowHintSettings _settings;
    bool _isVisible = false;
    bool _isOver = false; // it never shows again
    Tween _fade;
};

// Up and down for ever, a little larger at the top: what every arrow in the world does, also one that stands in a level
// by hand.
class ArrowHintAnimation : public Component
{
protected:
    void OnEnable() override;
    void OnDisable() override { _bounce.Rewind(); }

private:
    Needed<Tweens> _tweens;
    Tween _bounce;
};
