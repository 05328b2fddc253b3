// Over what the hero can use: a bubble with its picture, which can be tapped, or a ring that fills while he stays.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class Button;
class Clocks;
class TrailhandStateController;
class UiImage;

class InteractionDisplay : public Component
{
public:
    static void Describe(Fields<InteractionDisplay>& fields);

    void ShowBubble(Vector2 position, const std::string& icon);
    void HideBubble();
    void ShowRing(Vector2 position, float part);
    void HideRing();
    // It bursts.
    void CompleteRing();

    Signal<> tapped;

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    void OnTapped() { tapped.Notify(); }
    void Scale(GameObject& object, Tween& motion, bool isShown);

    // How far the bubble makes way for the hero's head.
    Vector2 FindAside() const;

    Needed<Tweens> _tweens;
    Needed<const Clocks> _clocks;
    Needed<TrailhandStateController> _hero;
    Ref<Button> _bubble;
    Ref<UiImage> _icon;
    Ref<GameObject> _ring;
    Ref<UiImage> _ringFill;
    Tween _bubbleMotion, _ringMotion;
    bool _isBubbleShown = false;
    bool _isRingShown = false;
    Vector2 _bubbleAt{0}, _ringAt{0}; // in the world, whoever carries this
    Vector2 _aside{0};
};
