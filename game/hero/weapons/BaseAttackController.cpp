#include "game/hero/weapons/BaseAttackController.hpp"

#include "engine/base/Clocks.hpp"
#include "game/config/rows/WeaponRows.hpp"

void BaseAttackController::Construct(TrailhandEntity& trailhand, TrailhandWeaponController& weapons,
                                     TrailhandStateController& state, IStatsService& stats, const Clocks& clocks)
{
    _trailhand = &trailhand;
    _weapons = &weapons;
    _state = &state;
    _stats = &stats;
    _clocks = &clocks;
}

float BaseAttackController::GetCooldownTime() const
{
    return _weapon->cooldownTime * _stats->GetReloadTimeMultiplier();
}

void BaseAttackController::StepTimer()
{
    _timer += _clocks->GetDelta();
}
