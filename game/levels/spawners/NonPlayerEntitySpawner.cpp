#include "game/levels/spawners/NonPlayerEntitySpawner.hpp"

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Random.hpp"
#include "engine/physics/Physics.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/creatures/NonPlayerEntityFactory.hpp"
#include "game/playerdata/record/Lists.hpp"

namespace
{
constexpr int MaxTries = 20;
constexpr int MostPlaces = 1000; // a fifth of a metre apart in a circle of four
constexpr float OverlapRadius = 0.5f;
constexpr LayerMask Walls = MaskOf(PhysicsLayers::Obstacles, PhysicsLayers::Water);
constexpr LayerMask Occupied = MaskOf(PhysicsLayers::Obstacles, PhysicsLayers::Water, PhysicsLayers::Cattle,
                                      PhysicsLayers::Predators, PhysicsLayers::Trailhand);
} // namespace

std::optional<Vector2> FindSpawnPoint(const Physics& physics, IRandom& random, Vector2 center, float radius)
{
    const auto isFree = [&](Vector2 point) {
        return physics.IsCircleFree(point, OverlapRadius, Occupied) && !physics.FindOnLine(center, point, Walls);
    };
    for (int i = 0; i < MaxTries; ++i)
        if (const Vector2 point = center + random.InUnitCircle() * radius; isFree(point))
            return point;
    // Chance misses the last gap of a crowded place. These lie evenly, like the seeds of a sunflower.
    constexpr float GoldenAngle = 137.508f;
    for (int i = 0; i < MostPlaces; ++i)
    {
        const float distance = radius * std::sqrt(static_cast<float>(i) / MostPlaces);
        if (const Vector2 point = center + Rotated({distance, 0}, static_cast<float>(i) * GoldenAngle); isFree(point))
            return point;
    }
    return std::nullopt;
}

void NonPlayerEntitySpawner::Describe(Fields<NonPlayerEntitySpawner>& fields)
{
    fields.Add<&NonPlayerEntitySpawner::_settingsId>("spawner");
    fields.Add<&NonPlayerEntitySpawner::_radius>("radius");
    fields.Add<&NonPlayerEntitySpawner::_levels>("levels");
}

void NonPlayerEntitySpawner::Start()
{
    _settings = _config->spawners.Find(_settingsId.id);
    if (!_settings)
        return Log::Warning("The spawner \"{}\" has no row \"{}\", so nobody lives there.", GetObject().GetPath(),
                            _settingsId.id);
    RefillPlan plan{.population = _settings->maxPopulation, .seconds = _settings->spawnRate};
    for (const std::string& id : _settings->populationDataList)
    {
        const PopulationRow* const row = _config->populations.Find(id);
        if (!row)
            continue;
        _rows.push_back(row);
        plan.kinds.push_back(
            {std::string(NameOf(row->nonPlayerEntityId)), row->spawnChanceWeight, row->maxPerSpawner, [=, this] {
                 return IsOpen(*row);
             }});
    }
    _refill.Begin(*this, std::move(plan),
                  [this](std::size_t kind, bool isAnimated) { return Spawn(*_rows[kind], isAnimated); });
}

bool NonPlayerEntitySpawner::IsOpen(const PopulationRow& row) const
{
    return row.conditionGameActionId.empty() || _actions->GetTimesTriggered(row.conditionGameActionId) > 0;
}

bool NonPlayerEntitySpawner::MayBringAnyOf(const std::vector<NonPlayerEntityId>& kinds) const
{
    return std::ranges::any_of(
        _rows, [&](const PopulationRow* row) { return IsOpen(*row) && Contains(kinds, row->nonPlayerEntityId); });
}

bool NonPlayerEntitySpawner::Spawn(const PopulationRow& row, bool isAnimated)
{
    const auto place = FindSpawnPoint(*_physics, *_random, GetObject().GetPosition(), _radius);
    if (!place)
        return false;
    const auto levelAt = [&](float share) {
        return row.minLevel +
               std::lround(static_cast<float>(row.maxLevel - row.minLevel) * std::clamp(share, 0.f, 1.f));
    };
    const auto level = static_cast<int>(_random->Integer(levelAt(_levels.x), levelAt(_levels.y) + 1));
    try
    {
        NonPlayerEntity& creature = _factory->Create(row.nonPlayerEntityId, level, *place, isAnimated, &GetObject());
        creature.disabled.AddListener<&NonPlayerEntitySpawner::OnDisabled>(this);
        return true;
    }
    catch (const std::exception& error)
    {
        Log::Warning("The spawner \"{}\" could not bring a creature: {}", GetObject().GetPath(), error.what());
        return false;
    }
}

void NonPlayerEntitySpawner::OnDisabled(Entity& entity)
{
    entity.disabled.RemoveListener<&NonPlayerEntitySpawner::OnDisabled>(this);
    _refill.Remove(NameOf(static_cast<NonPlayerEntity&>(entity).GetId()));
}
