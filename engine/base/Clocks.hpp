// What time it is, in four ways. They move on together, once a frame, so that all who ask within it hear the same:
//
//     Clock::Game     seconds of play: stands still in popups, slower when the time scale is
//     Clock::Frame    seconds of frames drawn, whatever the time scale; a hitch counts as one long frame at most
//     Clock::Real     seconds since the start, the time in the background included
//     GetUtc()        the calendar, for what goes on while the game is closed
//
// They read a TimeSource: the machine's, or one that a test or a scripted run moves by hand.
#pragma once

#include "engine/base/DateTime.hpp"

enum class Clock
{
    Game,
    Frame,
    Real
};

class TimeSource
{
public:
    virtual ~TimeSource() = default;
    virtual double GetSeconds() const = 0; // since some moment that stays the same
    virtual DateTime GetUtc() const = 0;
    // What local time is ahead of UTC by, at that moment.
    virtual TimeSpan GetLocalOffset(const DateTime& utc) const = 0;
};

class SystemTime : public TimeSource
{
public:
    double GetSeconds() const override;
    DateTime GetUtc() const override;
    TimeSpan GetLocalOffset(const DateTime& utc) const override;
};

// Moves only when told.
class ManualTime : public TimeSource
{
public:
    explicit ManualTime(DateTime utc = DateTime::From(2024, 1, 1)) : _utc(utc) {}

    void Pass(double seconds)
    {
        _seconds += seconds;
        _utc = _utc.AddSeconds(seconds);
    }
    void SetUtc(const DateTime& utc) { _utc = utc; }
    void SetLocalOffset(TimeSpan offset) { _localOffset = offset; }

    double GetSeconds() const override { return _seconds; }
    DateTime GetUtc() const override { return _utc; }
    TimeSpan GetLocalOffset(const DateTime&) const override { return _localOffset; }

private:
    double _seconds = 0;
    DateTime _utc;
    TimeSpan _localOffset;
};

class Clocks
{
public:
    // The source outlives the clocks. Clock::Game and Clock::Frame count a longer frame as `longestFrame` seconds.
    explicit Clocks(const TimeSource& source, double longestFrame = 0.25);

    // What the frame's driver calls first.
    void NextFrame();

    double Get(Clock clock) const { return _seconds[static_cast<std::size_t>(clock)]; }
    // Seconds of this frame.
    float GetDelta(Clock clock = Clock::Game) const { return _deltas[static_cast<std::size_t>(clock)]; }
    std::uint64_t GetFrame() const { return _frame; }

    // 1 is ordinary speed, 0 stands still. It holds from the next frame on.
    void SetTimeScale(float scale) { _timeScale = std::max(scale, 0.0f); }
    float GetTimeScale() const { return _timeScale; }

    // Asks the source each time. The other clocks stand still within a frame.
    DateTime GetUtc() const { return _source.GetUtc(); }
    DateTime GetLocal() const { return ToLocal(GetUtc()); }
    DateTime ToLocal(const DateTime& utc) const;
    DateTime ToUtc(const DateTime& local) const;

private:
    const TimeSource& _source;
    const double _longestFrame;
    const double _start;
    double _seconds[3] = {};
    float _deltas[3] = {};
    float _timeScale = 1;
    std::uint64_t _frame = 0;
};
