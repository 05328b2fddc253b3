#include "engine/base/Log.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "game/debug/catalogue/Catalogue.hpp"

#include <cmath>
#include <cstdio>

namespace
{
// "00:10:00", and with the days before it once there are any: "1.00:00:00".
std::string ToSpanText(TimeSpan span)
{
    const auto seconds = static_cast<long long>(span.GetSeconds());
    char text[40];
    std::snprintf(text, sizeof text, "%02lld:%02lld:%02lld", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
    return seconds >= 86400 ? std::to_string(seconds / 86400) + "." + text : text;
}

class TimeScaleCheat : public ISliderCheat
{
public:
    TimeScaleCheat(float value, float least, float most) : _value(value), _least(least), _most(most) {}

    std::string GetText() const override { return "TimeScale: " + std::to_string(static_cast<int>(_value)); }
    float GetMinValue() const override { return _least; }
    float GetMaxValue() const override { return _most; }
    float GetValue() const override { return _value; }
    void SetValue(float value) override
    {
        _value = std::nearbyint(value); // halves to the even neighbour
        _scale = _time->AddTimeScaleOverride("the cheat for it", _value);
    }

private:
    float _value;
    const float _least, _most;
    Hold _scale;
    Needed<ITimeScaleService> _time;
};

class AddTimeOffsetCheat : public IButtonCheat
{
public:
    explicit AddTimeOffsetCheat(int minutes) : _minutes(minutes) {}

    std::string GetText() const override { return "Add " + std::to_string(_minutes) + " minutes offset"; }
    void Execute() override
    {
        _time->SetTimeOffset({_time->GetTimeOffset().ticks + TimeSpan::FromMinutes(_minutes).ticks});
    }

private:
    const int _minutes;
    Needed<TimeProviderService> _time;
};

class TimeOffsetLogCheat : public ILogCheat
{
public:
    std::string GetText() const override { return "Time offset: " + GetValue(); }
    std::string GetValue() const override { return ToSpanText(_time->GetTimeOffset()); }

private:
    Needed<const TimeProviderService> _time;
};

class TimeScaleReasonsCheat : public IButtonCheat
{
public:
    std::string GetText() const override { return "Log TimeScale Reasons"; }
    void Execute() override
    {
        for (const std::string& reason : _time->GetTimeScaleReasons())
            Log::Info("Time goes at its own speed for: {}", reason);
    }

private:
    Needed<const ITimeScaleService> _time;
};
} // namespace

Cheats MakeTimeCheats(const CheatFactory& factory)
{
    Cheats cheats{factory.Create<TimeScaleCheat>(1.0f, 0.0f, 10.0f)};
    for (const int minutes : {10, 60, 1440})
        cheats.push_back(factory.Create<AddTimeOffsetCheat>(minutes));
    cheats.push_back(factory.Create<TimeOffsetLogCheat>());
    cheats.push_back(factory.Create<TimeScaleReasonsCheat>());
    return cheats;
}
