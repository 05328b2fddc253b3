#include "engine/base/SchedulingService.hpp"

void SchedulingService::ScheduleCall(const Owner& reason, float delayInSeconds, std::function<void()> action)
{
    std::erase_if(_scheduledCalls, [](const auto& entry) { return !entry.second.IsPending(); });
    _calls->Replace(_scheduledCalls[&reason], reason, Clock::Real, delayInSeconds, std::move(action));
}

bool SchedulingService::IsCallScheduled(const Owner& reason) const
{
    const auto found = _scheduledCalls.find(&reason);
    return found != _scheduledCalls.end() && found->second.IsPending();
}

void SchedulingService::CancelScheduledCall(const Owner& reason)
{
    if (const auto found = _scheduledCalls.find(&reason); found != _scheduledCalls.end())
        found->second.Cancel();
}
