// What a tester's keyboard does: the digits set the speed of time, and Shift leads through walls.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"

class ITimeScaleService;
class Input;
struct ToggleNoClipEvent;

class TimeScaleDebugController : public Owner
{
public:
    void Initialize();
    void Tick();
    void SetTimeScale(float scale);

private:
    void OnNoClip(const ToggleNoClipEvent& event);

    Needed<const Input> _input;
    Needed<ITimeScaleService> _time;
    Needed<EventManager> _events;
    Hold _scale;
    bool _isNoClip = false;
    bool _isNoClipCheated = false; // by the menu: then letting go of Shift does not end it
};
