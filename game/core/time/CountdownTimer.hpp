// Counts down to a moment of the calendar: a cooldown, the end of an offer, a job at the workshop. Frozen time does not
// stop it, and what passes while the game is in the background or closed counts.
//
//     _timer.countdownCompleted.AddListener<&Stall::Open>(this);
//     _timer.Init(offer.endUtc);
//     _timer.GetSeconds().Bind<&Stall::ShowTime>(this);
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Needed.hpp"
#include "engine/base/TimeProviderService.hpp"

class CountdownTimer : public Owner
{
public:
    CountdownTimer() = default; // a member of a service or component, which needs nothing for it
    CountdownTimer(DelayedCalls& calls, const ITimeProviderService& calendar) : _calls(calls), _calendar(calendar) {}

    // A moment that has passed completes it at once. A running timer gets another end.
    void Init(const DateTime& endUtc);
    void Init(float seconds);

    // Ends it now, once for each Init.
    enum class Callbacks
    {
        None,
        Called
    };
    void Complete(Callbacks callbacks);

    // What is left, told once a second; 0 when it does not run.
    const IBindableProperty<double>& GetSeconds() const { return _seconds; }
    // The same to the moment, for bars that fill without a jerk.
    double GetExactSeconds() const;
    bool IsRunning() const { return _seconds.GetValue() > 0; }

    Signal<> countdownCompleted;

private:
    void Step();

    Needed<DelayedCalls> _calls;
    Needed<const ITimeProviderService> _calendar;
    BindableProperty<double> _seconds;
    DateTime _endUtc;
    DateTime _tickUtc; // when this second began
    DelayedCall _next;
    bool _isInitialized = false;
};
