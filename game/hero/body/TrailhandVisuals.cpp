#include "game/hero/body/TrailhandVisuals.hpp"

#include "game/hero/lasso/TrailhandLassoController.hpp"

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
    OnLassoSpinStateChanged(_lasso->IsSpinning());
}

void TrailhandVisuals::OnDisable()
{
    EntityVisuals::OnDisable();
    _lasso->lassoSpinStateChanged.RemoveListener<&TrailhandVisuals::OnLassoSpinStateChanged>(this);
}

void TrailhandVisuals::OnLassoSpinStateChanged(bool isSpinning)
{
    GetAnimator().SetBool("IsSpinningLasso", isSpinning);
}

void TrailhandVisuals::LateUpdate()
{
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
