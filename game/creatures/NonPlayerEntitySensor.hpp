// Chooses whom a creature reacts to, and keeps him in mind for a while after he is out of sight.
#pragma once

#include "game/actors/EntityDetector.hpp"

class Clocks;
class NonPlayerEntity;

class NonPlayerEntitySensor : public Component
{
public:
    static void Describe(Fields<NonPlayerEntitySensor>& fields);

    Entity* GetTargetEntity() const { return _target.Get(); }
    bool HasTarget() const { return static_cast<bool>(_target); }
    // Not merely remembered, or told by others.
    bool SeesTarget() const { return _target && CanSee(_target->GetPosition()); }
    EntityType GetTargetEntityTypes() const { return _detector->GetTargetEntityTypes(); }

    void SetSightRadius(float radius);
    void SetTarget(Entity& entity);
    void ForceLoseTarget();
    // The nearest one that it can see and that is nearer than its target.
    bool TryGetClosestTarget();

protected:
    void OnEnable() override;
    void Start() override;
    void Update() override;
    void OnDisable() override;

private:
    bool IsValid(const Entity& entity) const { return entity.IsInPlay() && entity.IsDetectable(); }
    bool CanSee(Vector2 point) const;
    float GetSquaredDistance(Vector2 point) const;
    void OnDamaged(const HealthChangeData& change);

    Needed<NonPlayerEntity> _creature;
    Needed<Physics> _physics;
    Needed<const Clocks> _clocks;
    Ref<EntityDetector> _detector;
    Ref<Entity> _target;

    bool _requiresLineOfSight = true;
    bool _targetWhenAttacked = true;
    float _timeToCheckForCloserTarget = 1;
    float _loseSightDelay = 1;
    float _sightRadius = 0;
    float _maxDistanceFromSpawn = 0; // 0: follows anywhere
    bool _canSwitchToCloserTarget = false;
    bool _isLosingTarget = false;
    float _timeSinceLostSight = 0;
    float _closerTargetTimer = 0;
};
