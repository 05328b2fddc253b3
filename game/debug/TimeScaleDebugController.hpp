// What a tester's keyboard does: the digits set the speed of time, and Shift leads through walls.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"

class ITimeScaleService;
class Input;

class TimeScaleDebugController : public Owner
{
public:
    void Tick();
    void SetTimeScale(float scale);

private:
    Needed<const Input> _input;
    Needed<ITimeScaleService> _time;
    Needed<EventManager> _events;
    Hold _scale;
    bool _isNoClipHeld = false;
};
