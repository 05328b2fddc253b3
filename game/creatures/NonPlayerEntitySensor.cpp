#include "game/creatures/NonPlayerEntitySensor.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/creatures/NonPlayerEntity.hpp"

void NonPlayerEntitySensor::Describe(Fields<NonPlayerEntitySensor>& fields)
{
    fields.Add<&NonPlayerEntitySensor::_detector>("detector");
    fields.Add<&NonPlayerEntitySensor::_requiresLineOfSight>("requiresLineOfSight");
    fields.Add<&NonPlayerEntitySensor::_targetWhenAttacked>("targetWhenAttacked");
    fields.Add<&NonPlayerEntitySensor::_timeToCheckForCloserTarget>("timeToCheckForCloserTarget");
}

void NonPlayerEntitySensor::OnEnable()
{
    _creature->damaged.AddListener<&NonPlayerEntitySensor::OnDamaged>(this);
}

void NonPlayerEntitySensor::OnDisable()
{
    _creature->damaged.RemoveListener<&NonPlayerEntitySensor::OnDamaged>(this);
}

void NonPlayerEntitySensor::Start()
{
    const CreatureRow& settings = _creature->GetSettings();
    SetSightRadius(settings.sensorSightRadius);
    _loseSightDelay = settings.sensorLoseSightDelay;
    _maxDistanceFromSpawn = settings.sensorMaxDistanceFromSpawn;
    _canSwitchToCloserTarget = settings.sensorCanSwitchToCloserTarget;
}

void NonPlayerEntitySensor::SetSightRadius(float radius)
{
    _sightRadius = radius;
    _detector->Setup(radius);
}

void NonPlayerEntitySensor::SetTarget(Entity& entity)
{
    _target = &entity;
    _isLosingTarget = false;
    _closerTargetTimer = 0;
}

void NonPlayerEntitySensor::ForceLoseTarget()
{
    _target = nullptr;
    _isLosingTarget = true;
    _timeSinceLostSight = 0;
}

float NonPlayerEntitySensor::GetSquaredDistance(Vector2 point) const
{
    const Vector2 way = point - GetObject().GetPosition();
    return glm::dot(way, way);
}

bool NonPlayerEntitySensor::CanSee(Vector2 point) const
{
    if (GetSquaredDistance(point) > _sightRadius * _sightRadius)
        return false;
    if (_maxDistanceFromSpawn > 0 && glm::distance(point, _creature->GetSpawnPosition()) > _maxDistanceFromSpawn)
        return false;
    return !_requiresLineOfSight ||
           !_physics->FindOnLine(GetObject().GetPosition(), point, MaskOf(PhysicsLayers::Obstacles));
}

bool NonPlayerEntitySensor::TryGetClosestTarget()
{
    Entity* picked = nullptr;
    float nearest = _target ? GetSquaredDistance(_target->GetPosition()) : std::numeric_limits<float>::max();
    for (Entity* candidate : _detector->GetDetectedEntities())
    {
        const float distance = GetSquaredDistance(candidate->GetPosition());
        if (_target == candidate || distance >= nearest || !IsValid(*candidate) || !CanSee(candidate->GetPosition()))
            continue;
        picked = candidate;
        nearest = distance;
    }
    if (picked)
        SetTarget(*picked);
    return picked != nullptr;
}

void NonPlayerEntitySensor::Update()
{
    if (!_target)
    {
        TryGetClosestTarget();
        return;
    }
    if (!IsValid(*_target))
    {
        _target = nullptr;
        return;
    }
    const float delta = _clocks->GetDelta();
    if (_isLosingTarget)
    {
        if (TryGetClosestTarget())
            return;
        if (CanSee(_target->GetPosition()))
            _isLosingTarget = false;
        else if ((_timeSinceLostSight += delta) >= _loseSightDelay)
        {
            _isLosingTarget = false;
            _target = nullptr;
        }
        return;
    }
    if (_canSwitchToCloserTarget && (_closerTargetTimer += delta) >= _timeToCheckForCloserTarget)
    {
        _closerTargetTimer = 0;
        if (TryGetClosestTarget())
            return;
    }
    if (!CanSee(_target->GetPosition()))
    {
        _isLosingTarget = true;
        _timeSinceLostSight = 0;
    }
}

void NonPlayerEntitySensor::OnDamaged(const HealthChangeData& change)
{
    if (Entity* const attacker = FindDoer(change.source.Get()); attacker && _targetWhenAttacked)
        SetTarget(*attacker);
}
