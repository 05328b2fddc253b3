#include "game/hero/weapons/BaseAttackController.hpp"

#include "engine/base/Clocks.hpp"
#include "game/config/rows/WeaponRows.hpp"

float BaseAttackController::GetCooldownTime() const
{
    return _weapon->cooldownTime * _stats->GetReloadTimeMultiplier();
}

void BaseAttackController::StepTimer()
{
    _timer += _clocks->GetDelta();
}
