// The stick on the screen that steers the hero. A finger that lands on it, or on a free place of its area, takes it
// until it lifts; other fingers do not matter. The mouse is a finger as well.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/input/Input.hpp"
#include "engine/ui/UiPart.hpp"

class CanvasGroup;

class Joystick : public UiPart
{
public:
    static void Describe(Fields<Joystick>& fields);

    Signal<> started;
    Signal<> ended;

    bool IsHeld() const { return _touch != 0; }
    // Where it points, up to length 1. Zero while nobody holds it.
    Vector2 GetValue() const;

protected:
    void Awake() override;
    void Update() override;
    // The stick lets go, and nobody is told.
    void OnDisable() override;

private:
    bool IsStart(Vector2 position) const;
    void Begin(const Touch& touch);
    void Follow(Vector2 position);
    void LetGo();
    float GetRadius() const; // in pixels

    Needed<Input> _input;
    Ref<RectTransform> _area; // its base alone if there is none
    Ref<RectTransform> _base;
    Ref<RectTransform> _handle;
    Ref<CanvasGroup> _look;
    float _radius = 60; // in units, how far the handle goes
    // A circle around the base in place of the area, in units.
    std::optional<float> _areaRadius;
    float _idleAlpha = 1, _heldAlpha = 1;
    float _deadZone = 0;        // part of the radius in which it points nowhere
    bool _isDigital = false;    // it points with all its might, or not at all
    bool _followsFinger = true; // the base jumps to the finger that takes it
    bool _returns = true;       // and back when it is let go

    TouchId _touch = 0;
    Vector2 _home{0};
};
