#include "game/levels/spawners/NonPlayerEntitySpawner.hpp"

#include "engine/base/Log.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/config/IConfigService.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/creatures/NonPlayerEntityFactory.hpp"

namespace
{
constexpr int MaxTries = 20;
constexpr float OverlapRadius = 0.5f;
constexpr LayerMask Occupied = MaskOf(PhysicsLayers::Obstacles, PhysicsLayers::Water, PhysicsLayers::Cattle,
                                      PhysicsLayers::Predators, PhysicsLayers::Trailhand);
} // namespace

std::optional<Vector2> FindSpawnPoint(const Physics& physics, IRandom& random, Vector2 center, float radius)
{
    for (int i = 0; i < MaxTries; ++i)
    {
        const Vector2 point = center + random.InUnitCircle() * radius;
        if (physics.IsCircleFree(point, OverlapRadius, Occupied))
            return point;
    }
    return std::nullopt;
}

void NonPlayerEntitySpawner::Describe(Fields<NonPlayerEntitySpawner>& fields)
{
    fields.Add<&NonPlayerEntitySpawner::_settingsId>("spawner", NotEmpty());
    fields.Add<&NonPlayerEntitySpawner::_radius>("radius");
}

void NonPlayerEntitySpawner::Construct(IConfigService& config, DelayedCalls& calls, IGameActionsService& actions,
                                       NonPlayerEntityFactory& factory, Physics& physics, IRandom& random)
{
    _config = &config.GetConfig();
    _calls = &calls;
    _actions = &actions;
    _factory = &factory;
    _physics = &physics;
    _random = &random;
}

void NonPlayerEntitySpawner::Start()
{
    _settings = _config->spawners.Find(_settingsId);
    if (!_settings)
        return Log::Warning("The spawner \"{}\" has no row \"{}\", so nobody lives there.", GetObject().GetPath(),
                            _settingsId);
    for (int i = 0; i < _settings->maxPopulation; ++i)
        TrySpawn(false);
    ScheduleRespawn();
}

bool NonPlayerEntitySpawner::IsEligible(const PopulationRow& row) const
{
    const auto ofThatKind = std::count(_spawned.begin(), _spawned.end(), row.nonPlayerEntityId);
    return static_cast<int>(_spawned.size()) < _settings->maxPopulation &&
           (row.conditionGameActionId.empty() || _actions->GetTimesTriggered(row.conditionGameActionId) > 0) &&
           (row.maxPerSpawner <= 0 || ofThatKind < row.maxPerSpawner);
}

void NonPlayerEntitySpawner::TrySpawn(bool isAnimated)
{
    std::vector<const PopulationRow*> candidates;
    for (const std::string& id : _settings->populationDataList)
        if (const PopulationRow* const row = _config->populations.Find(id); row && IsEligible(*row))
            candidates.push_back(row);
    const auto* const picked =
        _random->PickByWeight(candidates, [](const PopulationRow* row) { return row->spawnChanceWeight; });
    const auto place = FindSpawnPoint(*_physics, *_random, GetObject().GetPosition(), _radius);
    if (!picked || !place)
        return;
    const PopulationRow& row = **picked;
    const auto level = static_cast<int>(_random->Integer(row.minLevel, std::int64_t{row.maxLevel} + 1));
    try
    {
        NonPlayerEntity& creature = _factory->Create(row.nonPlayerEntityId, level, *place, isAnimated, &GetObject());
        creature.disabled.AddListener<&NonPlayerEntitySpawner::OnDisabled>(this);
        _spawned.push_back(row.nonPlayerEntityId);
    }
    catch (const std::exception& error)
    {
        Log::Warning("The spawner \"{}\" could not bring a creature: {}", GetObject().GetPath(), error.what());
    }
}

void NonPlayerEntitySpawner::ScheduleRespawn()
{
    if (static_cast<int>(_spawned.size()) >= _settings->maxPopulation || _respawn.IsPending())
        return;
    _respawn = _calls->In(*this, Clock::Real, _settings->spawnRate, [this] {
        TrySpawn(true);
        ScheduleRespawn();
    });
}

void NonPlayerEntitySpawner::OnDisabled(Entity& entity)
{
    entity.disabled.RemoveListener<&NonPlayerEntitySpawner::OnDisabled>(this);
    const auto id = static_cast<NonPlayerEntity&>(entity).GetId();
    if (const auto found = std::find(_spawned.begin(), _spawned.end(), id); found != _spawned.end())
        _spawned.erase(found);
    ScheduleRespawn();
}
