// Something the hero does by himself when there is occasion: fight, rope, gather.
#pragma once

#include "engine/base/Signal.hpp"

class ITrailhandSkill
{
public:
    virtual ~ITrailhandSkill() = default;
    virtual bool IsIdle() const = 0;
    virtual bool IsBlocking() const { return false; } // nothing else may begin
    virtual bool CanUseWhenInputIsDisabled() const { return false; }
    virtual bool ShouldBlockSprint() const { return false; }
    virtual bool CanBeInterruptedBySkill(const ITrailhandSkill& other) const = 0;
    virtual bool TryPerform() = 0;
    virtual void Interrupt() = 0;

    Signal<ITrailhandSkill&> idleStarted;
};
