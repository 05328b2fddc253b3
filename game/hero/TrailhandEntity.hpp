// The hero: the one actor whom the player steers. He goes where the player points, as fast as his horse, his gear and
// what he drags allow.
#pragma once

#include "engine/base/Random.hpp"
#include "engine/base/Reasons.hpp"
#include "game/actors/Entity.hpp"
#include "game/actors/StatMultiplier.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/hero/body/Sidestep.hpp"

class Clocks;
class EntityCollider;
class Feedbacks;
class GameplayManagementService;
class PlayerInputController;
class TrailhandLassoController;
class TrailhandStateController;

struct ItemConsumedEvent;
struct SetTrailhandInvulnerabilityEvent;
struct ToggleNoClipEvent;

struct TrailhandHealEvent
{
    int healthPoints;
    TrailhandHealReason reason;
};

class TrailhandEntity : public Entity, public IProcessHealthChange
{
public:
    EntityType GetEntityType() const override { return EntityType::Trailhand; }
    bool IsDetectable() const override { return !_hiding.IsHeld(); }
    // Creatures take no notice of him, until it is let go.
    Hold Hide(std::string why) { return _hiding.Add(std::move(why)); }

    Vector2 GetMoveInput() const { return _moveInput; }
    // Where he goes while the player steers him nowhere: a way of length 1, or none.
    void SetGuide(Vector2 direction) { _guide = direction; }
    float GetCurrentSpeed() const;
    // Named factors of his speed: sprinting, dragging, exhaustion.
    StatMultiplier speedMultiplier;

    int GetCriticalHealth() const;
    bool IsAtCriticalHealth() const { return GetHealth().GetCurrentHealth() < GetCriticalHealth(); }
    const TrailhandSettingsRow& GetTrailhandSettings() const { return _config->trailhandSettings; }
    TrailhandLassoController& GetLasso() const { return *_lasso; }
    TrailhandStateController& GetState() const { return *_state; }

    void Kill(Component* source) override;

    const std::vector<HealthChangeProcessor>& GetHealProcessors() const override { return _healProcessors; }
    const std::vector<HealthChangeProcessor>& GetDamageProcessors() const override { return _damageProcessors; }

    // Ten times a second, wherever he is: the map remembers it.
    Signal<Vector2> visitedPosition;

protected:
    void Awake() override;
    void OnEnable() override;
    void Start() override;
    void Update() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    int ProcessCriticalChance(const HealthChangeData& change) const;
    Vector2 SetOff(Vector2 wanted);
    void UpdateLookDirection(Vector2 velocity);
    void OnHealthChanged(int previous, int current, Component* source);
    void OnHeal(const TrailhandHealEvent& event);
    void OnInvulnerability(const SetTrailhandInvulnerabilityEvent& event);
    void OnNoClip(const ToggleNoClipEvent& event);
    void SetNoClip(bool isNoClip);
    void OnConsumed(const ItemConsumedEvent& event);
    void OnStatChanged(const TrailhandStatChangedEvent& event);

    Needed<const Config> _config;
    Needed<GameplayManagementService> _gameplay;
    Needed<PlayerInputController> _input;
    Needed<IStatsService> _stats;
    Needed<IRandom> _random;
    Needed<const Clocks> _clocks;
    Needed<Feedbacks> _feedbacks;
    Needed<TrailhandStateController> _state;
    Needed<TrailhandLassoController> _lasso;
    Needed<EntityCollider> _collider;
    Needed<const Physics> _physics;

    Vector2 _moveInput{0};
    Vector2 _guide{0};
    Vector2 _velocity{0}; // on the way to the wanted one
    Sidestep _sidestep;
    std::vector<HealthChangeProcessor> _healProcessors, _damageProcessors;
    Reasons<> _hiding;
    bool _wantsNoClip = false, _isNoClip = false;
    Hold _safety;
    float _positionTimer = 0;
    double _lastHealShownAt = -1;
};
