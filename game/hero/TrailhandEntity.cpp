#include "game/hero/TrailhandEntity.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/Rounding.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/physics/Body.hpp"
#include "engine/physics/Physics.hpp"
#include "game/actors/Entity.hpp"
#include "game/actors/EntityHealth.hpp"
#include "game/actors/EntityMovement.hpp"
#include "game/actors/EntityParts.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/Cheats.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/Items.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hero/body/TrailhandVisuals.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/input/PlayerInputController.hpp"

namespace
{
constexpr float Acceleration = 40, Braking = 80; // world units a second, each second
constexpr float TimeBetweenPositionLogs = 0.1f;
constexpr float CriticalHealthMultiplierThreshold = 0.5f;
constexpr const char* NoClipSpeedMultiplier = "NoClipSpeedMultiplier";
} // namespace

void TrailhandEntity::Awake()
{
    Entity::Awake();
    // Before he is registered: then whoever has such a cheat switched on says so again.
    GetEvents().AddListener<&TrailhandEntity::OnInvulnerability>(this);
    GetEvents().AddListener<&TrailhandEntity::OnNoClip>(this);
    _gameplay->RegisterTrailhandEntity(*this);
}

void TrailhandEntity::OnDestroy()
{
    _gameplay->UnregisterTrailhandEntity(*this);
}

void TrailhandEntity::OnEnable()
{
    Entity::OnEnable();
    GetHealth().healthChanged.AddListener<&TrailhandEntity::OnHealthChanged>(this);
    GetEvents().AddListener<&TrailhandEntity::OnHeal>(this);
    GetEvents().AddListener<&TrailhandEntity::OnConsumed>(this);
    GetEvents().AddListener<&TrailhandEntity::OnStatChanged>(this);
}

void TrailhandEntity::OnDisable()
{
    Entity::OnDisable();
    GetHealth().healthChanged.RemoveListener<&TrailhandEntity::OnHealthChanged>(this);
    GetEvents().RemoveListener<&TrailhandEntity::OnHeal>(this);
    GetEvents().RemoveListener<&TrailhandEntity::OnConsumed>(this);
    GetEvents().RemoveListener<&TrailhandEntity::OnStatChanged>(this);
}

void TrailhandEntity::Start()
{
    GetHealth().SetMaxHealth(_stats->GetHealthMax(), false);
    _damageProcessors.push_back({HealthChangeModifierIdentification::Critical, [this](const HealthChangeData& change) {
                                     return ProcessCriticalChance(change);
                                 }});
}

// --- moving

float TrailhandEntity::GetCurrentSpeed() const
{
    const HorseRow* const horse = _state->IsUsingHorse() ? _state->GetHorse() : nullptr;
    return (_stats->GetSpeed() + (horse ? horse->speed : 0)) * _stats->GetTotalSpeedMultiplier() *
           speedMultiplier.GetValue();
}

void TrailhandEntity::Update()
{
    if (_wantsNoClip != _isNoClip)
        SetNoClip(_wantsNoClip);
    _moveInput = _input->GetMoveInput();
    if (_moveInput == Vector2(0))
        _moveInput = _guide;
    const Vector2 velocity = SetOff(_moveInput * GetCurrentSpeed());
    GetMovement().SetVelocity(
        _sidestep.Adjust(*_physics, GetPosition(), _collider->GetRadius(), velocity, _clocks->GetDelta()));
    UpdateLookDirection(velocity);

    _positionTimer += _clocks->GetDelta();
    if (_positionTimer >= TimeBetweenPositionLogs)
    {
        _positionTimer = 0;
        visitedPosition.Notify(GetPosition());
    }
}

// A horse has some weight: it takes a moment to be at full speed, and half of that to stand.
Vector2 TrailhandEntity::SetOff(Vector2 wanted)
{
    const Vector2 change = wanted - _velocity;
    const float most = (wanted == Vector2(0) ? Braking : Acceleration) * _clocks->GetDelta();
    _velocity = glm::length(change) <= most ? wanted : _velocity + Normalised(change) * most;
    return _velocity;
}

void TrailhandEntity::OnInvulnerability(const SetTrailhandInvulnerabilityEvent& event)
{
    _safety = event.isInvulnerable ? GetHealth().MakeInvulnerable("a cheat") : Hold();
}

void TrailhandEntity::OnNoClip(const ToggleNoClipEvent& event)
{
    _wantsNoClip = event.isEnabled;
}

void TrailhandEntity::SetNoClip(bool isNoClip)
{
    _isNoClip = isNoClip;
    if (isNoClip)
        speedMultiplier.Add(NoClipSpeedMultiplier, 5);
    else
        speedMultiplier.Remove(NoClipSpeedMultiplier);
    _state->SetCollidersState(!isNoClip);
}

void TrailhandEntity::UpdateLookDirection(Vector2 velocity)
{
    if (velocity.x > 0 && _moveInput.x >= 0)
        _state->SetLookDirection(true);
    else if (velocity.x < 0 && _moveInput.x <= 0)
        _state->SetLookDirection(false);
}

// --- health

int TrailhandEntity::GetCriticalHealth() const
{
    return static_cast<int>(
        RoundDown(static_cast<float>(GetHealth().GetMaxHealth()) * CriticalHealthMultiplierThreshold));
}

// What a blow of his takes beyond the usual.
int TrailhandEntity::ProcessCriticalChance(const HealthChangeData& change) const
{
    if (_random->Number(0, 100) > _stats->GetCriticalChance())
        return 0;
    const float product = GetTrailhandSettings().weaponCriticalMultiplier * static_cast<float>(change.baseDelta);
    return static_cast<int>(RoundHalfToEven(product)) - change.baseDelta;
}

void TrailhandEntity::OnHealthChanged(int previous, int current, Component*)
{
    if (current >= previous || current <= 0)
        return;
    if (previous >= GetCriticalHealth() && IsAtCriticalHealth())
        GetEvents().Raise(TrailhandCriticalHealthEvent());
    _feedbacks->Play(*this, "hero-hit", {.at = GetPosition(), .object = &_state->GetCurrentVisuals().GetBody()});
}

void TrailhandEntity::OnConsumed(const ItemConsumedEvent& event)
{
    if (const ConsumableRow* const food = _config->FindConsumable(event.itemId))
        OnHeal({food->health, TrailhandHealReason::ConsumableItem});
}

void TrailhandEntity::OnHeal(const TrailhandHealEvent& event)
{
    if (event.healthPoints <= 0)
        return;
    const double now = _clocks->Get(Clock::Game);
    if (now > std::exchange(_lastHealShownAt, now)) // several at once show one effect
        _feedbacks->Play(*this, "healed", {.at = GetPosition(), .object = &_state->GetCurrentVisuals().GetBody()});
    ProcessHeal(event.healthPoints, event.reason, nullptr);
}

void TrailhandEntity::OnStatChanged(const TrailhandStatChangedEvent& event)
{
    if (event.statId == TrailhandStatId::HealthMax)
        GetHealth().SetMaxHealth(_stats->GetHealthMax(), event.reason == StatChangeReason::TrailhandSkill);
}

void TrailhandEntity::Kill(Component* source)
{
    Entity::Kill(source);
    GetMovement().SetVelocity({0, 0});
    _lasso->DetachAll();
    _feedbacks->Play(*this, "hero-death", {.at = GetPosition()});
    GetEvents().Raise(TrailhandKilledEvent{source});
}
