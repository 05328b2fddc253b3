#include "game/hero/TrailhandSkillController.hpp"

#include "engine/base/EventManager.hpp"
#include "game/hero/body/StaminaController.hpp"
#include "game/hero/gathering/TrailhandGatherController.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/hero/weapons/TrailhandWeaponController.hpp"
#include "game/input/InputService.hpp"

void TrailhandSkillController::Construct()
{
    _skills = {&*_weapons, &*_lasso, &*_gathering};
}

void TrailhandSkillController::Awake()
{
    _events->AddListener<&TrailhandSkillController::OnTrailhandKilled>(this);
    for (ITrailhandSkill* skill : _skills)
        skill->idleStarted.AddListener<&TrailhandSkillController::OnIdleStarted>(this);
}

void TrailhandSkillController::Update()
{
    const bool isInputEnabled = _inputs->IsPlayerInputEnabled();
    if (_activeSkill)
    {
        if (!isInputEnabled && !_activeSkill->CanUseWhenInputIsDisabled())
            return _activeSkill->Interrupt();
        if (_activeSkill->IsBlocking())
            return;
    }
    if (_stamina->IsExhausted())
        return;
    for (ITrailhandSkill* skill : _skills)
    {
        const bool isAllowed = isInputEnabled || skill->CanUseWhenInputIsDisabled();
        const bool isFree = !_activeSkill || _activeSkill->CanBeInterruptedBySkill(*skill);
        if (skill == _activeSkill || !isAllowed || !isFree || !skill->IsIdle() || !skill->TryPerform())
            continue;
        if (ITrailhandSkill* const before = std::exchange(_activeSkill, skill))
            before->Interrupt();
        return;
    }
}

void TrailhandSkillController::OnIdleStarted(ITrailhandSkill& skill)
{
    if (&skill == _activeSkill)
        _activeSkill = nullptr;
}

void TrailhandSkillController::OnTrailhandKilled(const TrailhandKilledEvent&)
{
    if (_activeSkill)
        _activeSkill->Interrupt();
    SetEnabled(false);
}
