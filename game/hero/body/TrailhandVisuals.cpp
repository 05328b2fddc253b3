#include "game/hero/body/TrailhandVisuals.hpp"

#include "game/actors/Entity.hpp"
#include "game/actors/EntityMovement.hpp"
#include "game/actors/EntityVisuals.hpp"
#include "game/config/rows/WeaponRows.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/hero/body/StaminaController.hpp"
#include "game/hero/gathering/TrailhandGatherController.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/hero/weapons/TrailhandWeaponController.hpp"
#include "game/progression/StatusEffectsService.hpp"

void TrailhandVisuals::Awake()
{
    EntityVisuals::Awake();
    GetAnimator().Left("StaminaDepleted").Listen(*this, [this] { staminaDepletedAnimationFinished.Notify(); });
    GetAnimator().Left("MeleeAttack").Listen(*this, [this] { meleeAttackAnimationFinished.Notify(); });
}

void TrailhandVisuals::OnEnable()
{
    EntityVisuals::OnEnable();
    _lasso->lassoSpinStateChanged.AddListener<&TrailhandVisuals::OnLassoSpinStateChanged>(this);
    _weapons->attacked.AddListener<&TrailhandVisuals::OnAttacked>(this);
    _gathering->toolAtWorkChanged.AddListener<&TrailhandVisuals::OnToolAtWorkChanged>(this);
    _stamina->exhausted.AddListener<&TrailhandVisuals::OnExhausted>(this);
    OnLassoSpinStateChanged(_lasso->IsSpinning());
    OnToolAtWorkChanged(_gathering->GetToolAtWork());
}

void TrailhandVisuals::OnDisable()
{
    EntityVisuals::OnDisable();
    _lasso->lassoSpinStateChanged.RemoveListener<&TrailhandVisuals::OnLassoSpinStateChanged>(this);
    _weapons->attacked.RemoveListener<&TrailhandVisuals::OnAttacked>(this);
    _gathering->toolAtWorkChanged.RemoveListener<&TrailhandVisuals::OnToolAtWorkChanged>(this);
    _stamina->exhausted.RemoveListener<&TrailhandVisuals::OnExhausted>(this);
    // Whoever waits for the end of what this body does waits no longer.
    meleeAttackAnimationFinished.Notify();
    staminaDepletedAnimationFinished.Notify();
}

void TrailhandVisuals::OnAttacked(const WeaponRow& weapon)
{
    if (weapon.weaponType == WeaponType::Melee)
        GetAnimator().SetTrigger("MeleeAttack");
    else
        GetAnimator().SetTrigger(AnimationName("RangeAttack_" + std::string(NameOf(weapon.rangeWeaponType))));
}

void TrailhandVisuals::OnExhausted()
{
    GetAnimator().SetTrigger("StaminaDepleted");
}

void TrailhandVisuals::OnLassoSpinStateChanged(bool isSpinning)
{
    GetAnimator().SetBool("IsSpinningLasso", isSpinning);
}

// His blows fall when the tree shudders: both move at the speed of his work.
void TrailhandVisuals::OnToolAtWorkChanged(ItemSpecificType tool)
{
    GetAnimator().SetBool("HandGather", tool == ItemSpecificType::Hand);
    GetAnimator().SetBool("AxeGather", tool == ItemSpecificType::Axe);
    GetAnimator().SetBool("PickAxeGather", tool == ItemSpecificType::Pick);
    GetAnimator().speed = tool == ItemSpecificType::None ? 1 : _stats->GetGatheringSpeedMultiplier();
}

void TrailhandVisuals::LateUpdate()
{
    GetAnimator().SetBool("IsSprinting", _stamina->GetIsSprinting().GetValue());
    GetAnimator().SetBool("IsExtremeCold", _effects->GetActiveStatus() == StatusEffect::Frostbite);
    GetAnimator().SetBool("IsPullingLasso", _lasso->IsCarryingCattle() && !_lasso->IsSpinning());
    if (Figure* const figure = GetFigure())
        figure->SetHeading(GetMovement().GetVelocity());
    EntityVisuals::LateUpdate();
}

Vector2 TrailhandVisuals::GetRopePosition() const
{
    constexpr Vector2 Horn{0.3f, 0.2f};
    Figure* const figure = GetFigure();
    return figure && figure->FindPart("saddle") > 0 ? figure->GetPoint("saddle", Horn) : GetHandPosition();
}

Vector2 TrailhandVisuals::GetHatPosition() const
{
    Figure* const figure = GetFigure();
    return figure ? figure->GetPoint("hat") : GetObject().GetPosition();
}

Vector2 TrailhandVisuals::GetHandPosition() const
{
    Figure* const figure = GetFigure();
    return figure ? figure->GetPoint("tool") : GetObject().GetPosition();
}
