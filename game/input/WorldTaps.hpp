// Taps on the world itself: a finger that rises soon, where it landed, and from no button. One that steers is none.
#pragma once

#include "engine/base/Clocks.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/input/Input.hpp"

class GameObject;
class InputService;
class UiScreen;
class WorldView;

struct WorldTappedEvent
{
    Vector2 position; // in the world

    // Whether something that stands there is drawn by that object, or below it.
    bool IsOn(const GameObject& thing) const;
};

class WorldTaps : public Owner
{
public:
    void Tick();

private:
    bool IsFree(Vector2 pixel) const;
    bool IsTap(const Touch& touch) const;

    Needed<const Input> _input;
    Needed<const InputService> _kinds;
    Needed<const Clocks> _clocks;
    Needed<UiScreen> _screen;
    Needed<const WorldView> _view;
    Needed<EventManager> _events;
    TouchId _touch = 0; // the last that landed on the world
    double _landedAt = 0;
};
