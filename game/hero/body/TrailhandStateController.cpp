#include "game/hero/body/TrailhandStateController.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/EntityParts.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/hero/body/TrailhandVisuals.hpp"

void TrailhandStateController::Describe(Fields<TrailhandStateController>& fields)
{
    fields.Add<&TrailhandStateController::_soloVisuals>("solo");
    fields.Add<&TrailhandStateController::_ridingVisuals>("riding");
}

void TrailhandStateController::Awake()
{
    for (const auto& body : {_soloVisuals, _ridingVisuals})
    {
        body->meleeAttackAnimationFinished.Listen(*this, [this] { meleeAttackAnimationFinished.Notify(); });
        body->staminaDepletedAnimationFinished.Listen(*this, [this] { staminaDepletedAnimationFinished.Notify(); });
    }
    Saddle(_trailhand->GetCurrentHorse());
    UpdateState(false, false);
}

void TrailhandStateController::OnEnable()
{
    _events->AddListener<&TrailhandStateController::OnHorseChanged>(this);
    _soloReasons.changed.AddListener<&TrailhandStateController::OnSoloReasonsChanged>(this);
}

void TrailhandStateController::OnDisable()
{
    _events->RemoveListener<&TrailhandStateController::OnHorseChanged>(this);
    _soloReasons.changed.RemoveListener<&TrailhandStateController::OnSoloReasonsChanged>(this);
}

// The riding body is drawn with that horse under it.
void TrailhandStateController::Saddle(const HorseRow* horse)
{
    _horse = horse;
    if (horse)
        if (auto* const figure = _ridingVisuals->GetObject().FindInChildren<Figure>(Search::All))
            figure->SetKind(std::string(NameOf(horse->horseId)) + "-ridden");
}

void TrailhandStateController::UpdateState(bool isAnimated, bool horseDidChange)
{
    const bool wasUsingHorse = IsUsingHorse();
    const bool isUsingHorse = _horse && !_soloReasons.IsHeld();
    _isUsingHorse.SetValue(isUsingHorse);
    _soloVisuals->SetActive(!isUsingHorse);
    _ridingVisuals->SetActive(isUsingHorse);
    mountHorseChanged.Notify(isUsingHorse);
    if (isAnimated && (isUsingHorse != wasUsingHorse || (isUsingHorse && horseDidChange)))
        _feedbacks->Play(*this, isUsingHorse ? "mount" : "dismount",
                         {.at = GetObject().GetPosition(), .object = &GetCurrentVisuals().GetBody()});
}

void TrailhandStateController::OnHorseChanged(const HorseChangedEvent& event)
{
    Saddle(event.horse);
    UpdateState(true, true);
}

void TrailhandStateController::SetLookDirection(bool isLookingRight)
{
    _soloVisuals->SetLookDirection(isLookingRight);
    _ridingVisuals->SetLookDirection(isLookingRight);
}

void TrailhandStateController::SetCollidersState(bool isOn)
{
    _collider->SetState(isOn);
    _hitbox->SetState(isOn);
}

Hold TrailhandStateController::ForceLookDirection(const std::string& why)
{
    std::vector<Hold> both;
    for (const auto& body : {_soloVisuals, _ridingVisuals})
        both.push_back(body->ForceLookDirection(why));
    return Join(std::move(both));
}
