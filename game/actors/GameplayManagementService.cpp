#include "game/actors/GameplayManagementService.hpp"

#include "game/actors/Entity.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/contracts/ItemSources.hpp"

void GameplayManagementService::Initialize()
{
    _events->AddListener<&GameplayManagementService::OnGameLevelLoaded>(this);
    _events->AddListener<&GameplayManagementService::OnNonPlayerEntitySpawned>(this);
    _events->AddListener<&GameplayManagementService::OnNonPlayerEntityDestroyed>(this);
    _events->Listen<ItemSourceSpawnedEvent>(
        *this, [this](const ItemSourceSpawnedEvent& event) { _itemSources.push_back(&event.source); });
    _events->Listen<ItemSourceDestroyedEvent>(
        *this, [this](const ItemSourceDestroyedEvent& event) { std::erase(_itemSources, &event.source); });
}

// --- the hero

void GameplayManagementService::RegisterTrailhandEntity(TrailhandEntity& trailhand)
{
    _trailhand = &trailhand;
    trailhandEntityRegistered.Notify(trailhand);
}

void GameplayManagementService::UnregisterTrailhandEntity(TrailhandEntity& trailhand)
{
    if (_trailhand != &trailhand)
        return;
    trailhandEntityUnregistered.Notify(trailhand);
    _trailhand = nullptr;
}

// --- the level

void GameplayManagementService::OnGameLevelLoaded(const GameLevelLoadedEvent& event)
{
    _currentLevel = &event.gameLevel;
}

void GameplayManagementService::UpdatePaths(const GameObject& part) const
{
    if (GameLevel* const level = _currentLevel.Get())
        level->UpdatePaths(part);
}

void GameplayManagementService::RegisterTrailhandSpawnLocation(const ITrailhandSpawnLocation& location)
{
    _spawnLocations.emplace(location.GetTrailhandSpawnLocationId(), &location);
}

void GameplayManagementService::UnregisterTrailhandSpawnLocation(const ITrailhandSpawnLocation& location)
{
    const auto found = _spawnLocations.find(location.GetTrailhandSpawnLocationId());
    if (found != _spawnLocations.end() && found->second == &location)
        _spawnLocations.erase(found);
}

const ITrailhandSpawnLocation* GameplayManagementService::FindTrailhandSpawnLocation(TrailhandSpawnLocationId id) const
{
    const auto found = _spawnLocations.find(id);
    return found == _spawnLocations.end() ? nullptr : found->second;
}

void GameplayManagementService::RegisterDeliverArea(DeliverArea& area)
{
    if (std::find(_deliverAreas.begin(), _deliverAreas.end(), &area) == _deliverAreas.end())
        _deliverAreas.push_back(&area);
}

std::string GameplayManagementService::GetNearestLevelWorldMapTrailhandPositionId(Vector2 from) const
{
    const auto nearest = std::ranges::min_element(
        _mapPoints, {}, [from](const GameObject* point) { return glm::distance(from, point->GetPosition()); });
    return nearest == _mapPoints.end() ? std::string() : (*nearest)->GetName();
}

GameplayManagementService::Herd* GameplayManagementService::FindHerd(EntityType type)
{
    if (type == EntityType::Cattle)
        return &_cattle;
    return IsAmong(type, EntityType::Predator | EntityType::Enemy) ? &_hunters : nullptr;
}

void GameplayManagementService::OnNonPlayerEntitySpawned(const NonPlayerEntitySpawnedEvent& event)
{
    if (Herd* const herd = event.entity ? FindHerd(event.entity->GetEntityType()) : nullptr)
        herd->members.push_back(event.entity);
}

// A level takes thousands with it: the list is gone through only when half of it is gone.
void GameplayManagementService::OnNonPlayerEntityDestroyed(const NonPlayerEntityDestroyedEvent& event)
{
    Herd* const herd = FindHerd(event.entityType);
    if (!herd || ++herd->gone * 2 < herd->members.size())
        return;
    std::erase_if(herd->members, [](const Ref<Entity>& each) { return !each; });
    herd->gone = 0;
}
