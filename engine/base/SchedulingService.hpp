// One delayed call in real time for each owner: what a service does again and again, later and later. A new call takes
// the place of the pending one; it ends with its owner. For several at once see DelayedCalls.
#pragma once

#include "engine/base/DelayedCalls.hpp"

#include <unordered_map>

class ISchedulingService
{
public:
    virtual ~ISchedulingService() = default;
    virtual void ScheduleCall(const Owner& reason, float delayInSeconds, std::function<void()> action) = 0;
    // False from the moment the action is called, which may schedule the next one.
    virtual bool IsCallScheduled(const Owner& reason) const = 0;
    virtual void CancelScheduledCall(const Owner& reason) = 0;
};

class SchedulingService : public ISchedulingService
{
public:
    void Construct(DelayedCalls& calls) { _calls = &calls; }

    void ScheduleCall(const Owner& reason, float delayInSeconds, std::function<void()> action) override;
    bool IsCallScheduled(const Owner& reason) const override;
    void CancelScheduledCall(const Owner& reason) override;

private:
    DelayedCalls* _calls = nullptr;
    std::unordered_map<const Owner*, DelayedCall> _scheduledCalls;
};
