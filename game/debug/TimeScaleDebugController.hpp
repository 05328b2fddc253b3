// What a tester's keyboard does: the digits set the speed of time, and Shift leads through walls.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"

class ITimeScaleService;
class Input;

class TimeScaleDebugController : public Owner
{
public:
    void Construct(const Input& input, ITimeScaleService& time, EventManager& events);
    void Tick();
    void SetTimeScale(float scale);

private:
    const Input* _input = nullptr;
    ITimeScaleService* _time = nullptr;
    EventManager* _events = nullptr;
    Hold _scale;
    bool _isNoClipHeld = false;
};
