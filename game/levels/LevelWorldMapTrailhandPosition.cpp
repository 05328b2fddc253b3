#include "game/levels/LevelWorldMapTrailhandPosition.hpp"

#include "game/actors/GameplayManagementService.hpp"

void LevelWorldMapTrailhandPosition::Awake()
{
    _gameplay->RegisterLevelWorldMapTrailhandPosition(GetObject());
}

void LevelWorldMapTrailhandPosition::OnDestroy()
{
    _gameplay->UnregisterLevelWorldMapTrailhandPosition(GetObject());
}
