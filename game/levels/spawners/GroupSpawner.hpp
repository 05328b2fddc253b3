// A group that has to be beaten: a den, a cave, a wave that comes when the one before it is gone. It has a budget of
// creatures, and says when nobody is left and nobody will come.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Signal.hpp"
#include "engine/physics/Physics.hpp"
#include "game/contracts/ids/CreatureIds.hpp"

class Entity;
class IRandom;
class NonPlayerEntityFactory;

struct GroupSpawnerItem
{
    NonPlayerEntityId nonPlayerEntityId = NonPlayerEntityId::None;
    int maxPopulation = 1; // of these at a time
    int spawnChanceWeight = 1;
    int minLevel = 0;
    int maxLevel = 0; // included

    static void Describe(Fields<GroupSpawnerItem>& fields);
};

class GroupSpawner : public Component
{
public:
    static void Describe(Fields<GroupSpawner>& fields);

    // Brings the whole group.
    void SpawnInitialEntities(bool isAnimated);
    const std::vector<GroupSpawnerItem>& GetItems() const { return _items; }
    bool IsCleared() const { return _hasBegun && _alive.empty() && !_next.IsPending(); }

    Signal<GroupSpawner&> allEntityRemoved;

protected:
    void Start() override;

private:
    void BeginAfterPrevious(bool isAnimated);
    void OnPreviousRemoved(GroupSpawner&) { BeginAfterPrevious(true); }
    bool CanSpawn() const { return _spawns < _totalSpawns && static_cast<int>(_alive.size()) < _maxPopulation; }
    void Spawn(bool isAnimated);
    void GoOn();
    void OnDisabled(Entity& entity);

    Needed<DelayedCalls> _calls;
    Needed<NonPlayerEntityFactory> _factory;
    Needed<Physics> _physics;
    Needed<IRandom> _random;

    float _radius = 4;
    int _maxPopulation = 5; // at a time
    int _totalSpawns = 1;   // at least one whole group
    float _spawnRateInSeconds = 120;
    std::vector<GroupSpawnerItem> _items;
    std::vector<Ref<GroupSpawner>> _previousGroupSpawners;
    Ref<GameObject> _home; // where they belong, and go by themselves: strays

    std::vector<NonPlayerEntityId> _alive;
    int _spawns = 0;
    bool _hasBegun = false;
    DelayedCall _next;
};
