// Knows who and what is alive in the running level: the hero, the herds, their hunters, the yards and the places to
// arrive at. They announce themselves, and nothing else searches the scene.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/ids/SpawnLocationIds.hpp"

#include <map>
#include <vector>

class DeliverArea;
class GameObject;
class IItemSource;
class TrailhandEntity;

// A place with a name where the hero can arrive.
class ITrailhandSpawnLocation
{
public:
    virtual ~ITrailhandSpawnLocation() = default;
    virtual TrailhandSpawnLocationId GetTrailhandSpawnLocationId() const = 0;
    virtual Vector2 GetSpawnPosition() const = 0;
};

class GameplayManagementService : public Owner
{
public:
    void Initialize();

    // --- the hero. The signals come when one appears and when it goes.
    void RegisterTrailhandEntity(TrailhandEntity& trailhand);
    void UnregisterTrailhandEntity(TrailhandEntity& trailhand);
    TrailhandEntity* GetTrailhandEntity() const { return _trailhand; }
    Signal<TrailhandEntity&> trailhandEntityRegistered;
    Signal<TrailhandEntity&> trailhandEntityUnregistered;

    // --- the level
    GameLevel* GetCurrentGameLevel() const { return _currentLevel.Get(); }
    // Whatever is solid of that object came, or is about to go. While a level is loaded, all of it is looked at
    // afterwards.
    void UpdatePaths(const GameObject& part) const;
    // Of two with one id, the first is found.
    void RegisterTrailhandSpawnLocation(const ITrailhandSpawnLocation& location);
    void UnregisterTrailhandSpawnLocation(const ITrailhandSpawnLocation& location);
    const ITrailhandSpawnLocation* FindTrailhandSpawnLocation(TrailhandSpawnLocationId id) const;

    void RegisterDeliverArea(DeliverArea& area);
    void UnregisterDeliverArea(DeliverArea& area) { std::erase(_deliverAreas, &area); }
    const std::vector<DeliverArea*>& GetDeliverAreas() const { return _deliverAreas; }

    // A point that the world map knows by the name of its object.
    void RegisterLevelWorldMapTrailhandPosition(const GameObject& point) { _mapPoints.push_back(&point); }
    void UnregisterLevelWorldMapTrailhandPosition(const GameObject& point) { std::erase(_mapPoints, &point); }
    // Empty if the level has none.
    std::string GetNearestLevelWorldMapTrailhandPositionId(Vector2 from) const;

    // As they came. An entry whose creature has gone reads as null.
    const std::vector<Ref<Entity>>& GetCattleEntities() const { return _cattle.members; }
    const std::vector<Ref<Entity>>& GetPredatorAndEnemyEntities() const { return _hunters.members; }

    // What grows and can be gathered, as it came.
    const std::vector<IItemSource*>& GetItemSources() const { return _itemSources; }

private:
    struct Herd
    {
        std::vector<Ref<Entity>> members;
        std::size_t gone = 0; // since they were last sorted out
    };

    void OnGameLevelLoaded(const GameLevelLoadedEvent& event);
    void OnNonPlayerEntitySpawned(const NonPlayerEntitySpawnedEvent& event);
    void OnNonPlayerEntityDestroyed(const NonPlayerEntityDestroyedEvent& event);
    Herd* FindHerd(EntityType type);

    Needed<EventManager> _events;
    TrailhandEntity* _trailhand = nullptr; // it announces its end
    Ref<GameLevel> _currentLevel;
    std::map<TrailhandSpawnLocationId, const ITrailhandSpawnLocation*> _spawnLocations;
    std::vector<DeliverArea*> _deliverAreas;
    std::vector<const GameObject*> _mapPoints;
    Herd _cattle;
    Herd _hunters;
    std::vector<IItemSource*> _itemSources; // each announces its end
};
