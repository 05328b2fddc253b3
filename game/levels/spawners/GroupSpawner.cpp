#include "game/levels/spawners/GroupSpawner.hpp"

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Random.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/creatures/NonPlayerEntityFactory.hpp"
#include "game/levels/spawners/NonPlayerEntitySpawner.hpp"

void GroupSpawnerItem::Describe(Fields<GroupSpawnerItem>& fields)
{
    fields.Add<&GroupSpawnerItem::nonPlayerEntityId>("id", [](NonPlayerEntityId id) -> std::string {
        return id == NonPlayerEntityId::None ? "must be a creature" : "";
    });
    fields.Add<&GroupSpawnerItem::maxPopulation>("maxPopulation", AtLeast(1));
    fields.Add<&GroupSpawnerItem::spawnChanceWeight>("spawnChanceWeight", AtLeast(0));
    fields.Add<&GroupSpawnerItem::minLevel>("minLevel", AtLeast(0));
    fields.Add<&GroupSpawnerItem::maxLevel>("maxLevel", AtLeast(0));
}

void GroupSpawner::Describe(Fields<GroupSpawner>& fields)
{
    fields.Add<&GroupSpawner::_radius>("radius");
    fields.Add<&GroupSpawner::_maxPopulation>("maxPopulation", AtLeast(1));
    fields.Add<&GroupSpawner::_totalSpawns>("totalSpawns");
    fields.Add<&GroupSpawner::_spawnRateInSeconds>("spawnRateInSeconds");
    fields.Add<&GroupSpawner::_items>("items", NotEmpty());
    fields.Add<&GroupSpawner::_previousGroupSpawners>("previousGroupSpawners");
    fields.Add<&GroupSpawner::_home>("home").Optional();
}

void GroupSpawner::Start()
{
    _totalSpawns = std::max(_totalSpawns, _maxPopulation);
    for (const Ref<GroupSpawner>& previous : _previousGroupSpawners)
        if (previous)
            previous->allEntityRemoved.AddListener<&GroupSpawner::OnPreviousRemoved>(this);
    BeginAfterPrevious(false);
}

void GroupSpawner::BeginAfterPrevious(bool isAnimated)
{
    const auto isCleared = [](const Ref<GroupSpawner>& previous) {
        return !previous || previous->IsCleared();
    };
    if (!_hasBegun && std::all_of(_previousGroupSpawners.begin(), _previousGroupSpawners.end(), isCleared))
        SpawnInitialEntities(isAnimated);
}

void GroupSpawner::SpawnInitialEntities(bool isAnimated)
{
    _hasBegun = true;
    for (int i = 0; i < _maxPopulation; ++i)
        Spawn(isAnimated);
    GoOn();
}

// An attempt that fails counts as well: a group for which there is no room can still be beaten.
void GroupSpawner::Spawn(bool isAnimated)
{
    std::vector<const GroupSpawnerItem*> candidates;
    for (const GroupSpawnerItem& item : _items)
        if (std::count(_alive.begin(), _alive.end(), item.nonPlayerEntityId) < item.maxPopulation)
            candidates.push_back(&item);
    const auto* const picked =
        _random->PickByWeight(candidates, [](const GroupSpawnerItem* item) { return item->spawnChanceWeight; });
    if (!picked || !CanSpawn())
        return;
    ++_spawns;
    const GroupSpawnerItem& item = **picked;
    const auto level = static_cast<int>(_random->Integer(item.minLevel, std::int64_t{item.maxLevel} + 1));
    const auto place = FindSpawnPoint(*_physics, *_random, GetObject().GetPosition(), _radius);
    if (!place)
        return Log::Warning("There is no room for a {} at \"{}\".", NameOf(item.nonPlayerEntityId),
                            GetObject().GetPath());
    try
    {
        NonPlayerEntity& creature = _factory->Create(item.nonPlayerEntityId, level, *place, isAnimated, &GetObject());
        if (_home)
            creature.SetSpawnPosition(_home->GetPosition());
        creature.disabled.AddListener<&GroupSpawner::OnDisabled>(this);
        _alive.push_back(item.nonPlayerEntityId);
    }
    catch (const std::exception& error)
    {
        Log::Warning("The group \"{}\" is one short: {}", GetObject().GetPath(), error.what());
    }
}

// After everything that changed who is there.
void GroupSpawner::GoOn()
{
    if (CanSpawn() && _spawnRateInSeconds > 0 && !_next.IsPending())
        _next = _calls->In(*this, Clock::Real, _spawnRateInSeconds, [this] {
            Spawn(true);
            GoOn();
        });
    if (IsCleared())
        allEntityRemoved.Notify(*this);
}

void GroupSpawner::OnDisabled(Entity& entity)
{
    entity.disabled.RemoveListener<&GroupSpawner::OnDisabled>(this);
    const auto id = static_cast<NonPlayerEntity&>(entity).GetId();
    if (const auto found = std::find(_alive.begin(), _alive.end(), id); found != _alive.end())
        _alive.erase(found);
    GoOn();
}
