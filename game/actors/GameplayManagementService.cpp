#include "game/actors/GameplayManagementService.hpp"

#include "engine/base/Log.hpp"
#include "game/actors/Entity.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/levels/LevelLoadingService.hpp"
#include "game/levels/LevelWorldMapTrailhandPosition.hpp"

void GameplayManagementService::Construct(EventManager& events, LevelLoadingService& levels)
{
    _events = &events;
    _levels = &levels;
}

void GameplayManagementService::Initialize()
{
    _events->AddListener<&GameplayManagementService::OnGameLevelLoaded>(this);
    _events->AddListener<&GameplayManagementService::OnNonPlayerEntitySpawned>(this);
    _events->AddListener<&GameplayManagementService::OnNonPlayerEntityDestroyed>(this);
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

void GameplayManagementService::RegisterLevelWorldMapTrailhandPosition(const LevelWorldMapTrailhandPosition& position)
{
    _mapPositions.push_back(&position);
}

void GameplayManagementService::UnregisterLevelWorldMapTrailhandPosition(const LevelWorldMapTrailhandPosition& position)
{
    std::erase(_mapPositions, &position);
}

std::string GameplayManagementService::GetNearestLevelWorldMapTrailhandPositionId(Vector2 from) const
{
    const auto nearest = std::ranges::min_element(_mapPositions, {}, [from](const auto* position) {
        return glm::distance(from, position->GetObject().GetPosition());
    });
    return nearest == _mapPositions.end() ? std::string() : (*nearest)->GetWorldMapTrailhandPositionId();
}

std::vector<Ref<Entity>>* GameplayManagementService::FindList(EntityType type)
{
    if (type == EntityType::Cattle)
        return &_cattle;
    return IsAmong(type, EntityType::Predator | EntityType::Enemy) ? &_hunters : nullptr;
}

void GameplayManagementService::OnNonPlayerEntitySpawned(const NonPlayerEntitySpawnedEvent& event)
{
    if (auto* const list = event.entity ? FindList(event.entity->GetEntityType()) : nullptr)
        list->push_back(event.entity);
}

void GameplayManagementService::OnNonPlayerEntityDestroyed(const NonPlayerEntityDestroyedEvent& event)
{
    if (auto* const list = FindList(event.entityType))
        std::erase_if(*list, [&](const Ref<Entity>& each) { return !each || each == event.entity; });
}

// --- the start of play

Promise<> GameplayManagementService::LoadStartLevel(std::function<void()> midTransition)
{
    LevelRequest request;
    request.level = _levels->FindLevelName(BiomeId::Prairies, GameLevelType::BiomeArea);
    request.midTransitionFinished = std::move(midTransition);
    const Promise<> loaded = _levels->LoadLevel(request);
    co_await loaded;
    const std::vector<std::function<Promise<>()>> steps = std::exchange(_startSteps, {});
    for (const auto& step : steps)
    {
        try
        {
            const Promise<> done = step();
            co_await done;
        }
        catch (const OwnerIsGone&)
        {
            throw;
        }
        catch (const std::exception& error)
        {
            Log::Warning("A step at the start of play failed, the next one follows: {}", error.what());
        }
    }
}
