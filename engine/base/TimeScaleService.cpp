#include "engine/base/TimeScaleService.hpp"

#include <algorithm>

void TimeScaleService::AddTimeScaleOverride(const Owner& reason, float timeScale)
{
    Tick(); // another owner may have lived at the same address
    const auto found = std::find_if(_timeScaleOverrides.begin(), _timeScaleOverrides.end(),
                                    [&](const auto& known) { return known.reason == &reason; });
    if (found != _timeScaleOverrides.end())
        found->timeScale = timeScale;
    else
        _timeScaleOverrides.push_back({&reason, reason.GetLife(), timeScale});
    _clocks->SetTimeScale(timeScale);
}

void TimeScaleService::RemoveTimeScaleOverride(const Owner& reason)
{
    Remove([&](const TimeScaleOverride& known) { return known.reason == &reason; });
}

void TimeScaleService::Tick()
{
    Remove([](const TimeScaleOverride& known) { return known.life.expired(); });
}

template <class Which>
void TimeScaleService::Remove(Which which)
{
    if (std::erase_if(_timeScaleOverrides, which))
        _clocks->SetTimeScale(_timeScaleOverrides.empty() ? 1 : _timeScaleOverrides.back().timeScale);
}

std::vector<const Owner*> TimeScaleService::GetTimeScaleReasons() const
{
    std::vector<const Owner*> reasons;
    for (const TimeScaleOverride& known : _timeScaleOverrides)
        reasons.push_back(known.reason);
    return reasons;
}
