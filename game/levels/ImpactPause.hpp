// Time hesitates when the loop closes round an animal and when a foe falls, so that the hand feels it.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Hold.hpp"

class EventManager;
class ITimeScaleService;
struct CaughtCattleEvent;
struct NonPlayerEntityKilledEvent;

class ImpactPause : public Owner
{
public:
    void Initialize();

private:
    void OnCaught(const CaughtCattleEvent& event);
    void OnKilled(const NonPlayerEntityKilledEvent& event);
    void Hesitate(double seconds);

    Needed<EventManager> _events;
    Needed<DelayedCalls> _calls;
    Needed<ITimeScaleService> _time;
    Hold _slow;
    DelayedCall _end;
};
