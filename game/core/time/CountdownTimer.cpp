#include "game/core/time/CountdownTimer.hpp"

void CountdownTimer::Init(const DateTime& endUtc)
{
    _endUtc = endUtc;
    _tickUtc = _calendar->GetCurrentDateTimeUtc();
    _isInitialized = true;
    Step();
}

void CountdownTimer::Init(float seconds)
{
    Init(_calendar->GetCurrentDateTimeUtc().AddSeconds(seconds));
}

double CountdownTimer::GetExactSeconds() const
{
    return IsRunning() ? std::max((_endUtc - _calendar->GetCurrentDateTimeUtc()).GetSeconds(), 0.0) : 0;
}

// The seconds begin one after another from the start, so that a late frame shifts none and no number is left out. After
// a longer absence they begin anew.
void CountdownTimer::Step()
{
    constexpr TimeSpan Second{TimeSpan::TicksPerSecond};
    const DateTime now = _calendar->GetCurrentDateTimeUtc();
    if (now >= _endUtc)
        return Complete(Callbacks::Called);
    if (now < _tickUtc || now >= _tickUtc + Second)
        _tickUtc = now;
    const DateTime nextUtc = std::min(_tickUtc + Second, _endUtc);
    _calls->Replace(_next, *this, Clock::Real, (nextUtc - now).GetSeconds(), [this, nextUtc] {
        _tickUtc = nextUtc;
        Step();
    });
    _seconds.SetValue((_endUtc - _tickUtc).GetSeconds());
}

void CountdownTimer::Complete(Callbacks callbacks)
{
    if (!_isInitialized)
        return;
    _isInitialized = false;
    _next.Cancel();
    const LifeRef life = GetLife();
    _seconds.SetValue(0);
    if (callbacks == Callbacks::Called && !life.expired()) // who is told of the 0 may have ended the timer
        countdownCompleted.Notify();
}
