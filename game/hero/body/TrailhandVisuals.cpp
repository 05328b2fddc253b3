#include "game/hero/body/TrailhandVisuals.hpp"

#include "game/config/rows/ItemRows.hpp"
#include "game/hero/body/StaminaController.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/hero/weapons/TrailhandWeaponController.hpp"
#include "game/progression/StatusEffectsService.hpp"

void TrailhandVisuals::Construct(TrailhandLassoController& lasso, TrailhandWeaponController& weapons,
                                 StaminaController& stamina, const StatusEffectsService& effects)
{
    _lasso = &lasso;
    _weapons = &weapons;
    _stamina = &stamina;
    _effects = &effects;
}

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
    _stamina->exhausted.AddListener<&TrailhandVisuals::OnExhausted>(this);
    OnLassoSpinStateChanged(_lasso->IsSpinning());
}

void TrailhandVisuals::OnDisable()
{
    EntityVisuals::OnDisable();
    _lasso->lassoSpinStateChanged.RemoveListener<&TrailhandVisuals::OnLassoSpinStateChanged>(this);
    _weapons->attacked.RemoveListener<&TrailhandVisuals::OnAttacked>(this);
    _stamina->exhausted.RemoveListener<&TrailhandVisuals::OnExhausted>(this);
    // Whoever waits for the end of what this body does waits no longer.
    meleeAttackAnimationFinished.Notify();
    staminaDepletedAnimationFinished.Notify();
}

void TrailhandVisuals::OnAttacked(const WeaponRow& weapon)
{
    GetAnimator().SetTrigger(weapon.weaponType == WeaponType::Melee
                                 ? "MeleeAttack"
                                 : "RangeAttack_" + std::string(NameOf(weapon.rangeWeaponType)));
}

void TrailhandVisuals::OnExhausted()
{
    GetAnimator().SetTrigger("StaminaDepleted");
}

void TrailhandVisuals::OnLassoSpinStateChanged(bool isSpinning)
{
    GetAnimator().SetBool("IsSpinningLasso", isSpinning);
}

void TrailhandVisuals::LateUpdate()
{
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
