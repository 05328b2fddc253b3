#include "game/levels/LevelWorldMapTrailhandPosition.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "game/actors/GameplayManagementService.hpp"

void LevelWorldMapTrailhandPosition::Enter(ComponentTypes& types)
{
    types.Add<LevelWorldMapTrailhandPosition>("LevelWorldMapTrailhandPosition");
}

void LevelWorldMapTrailhandPosition::Awake()
{
    _gameplay->RegisterLevelWorldMapTrailhandPosition(GetObject());
}

void LevelWorldMapTrailhandPosition::OnDestroy()
{
    _gameplay->UnregisterLevelWorldMapTrailhandPosition(GetObject());
}
