#include "game/levels/LevelTypes.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "game/actors/CullableTarget.hpp"
#include "game/actors/EntityDetector.hpp"
#include "game/actors/EntityVisuals.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/actors/Locomotion.hpp"
#include "game/actors/Passage.hpp"
#include "game/actors/Projectile.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/BiomeLooks.hpp"
#include "game/levels/EnvironmentVFXController.hpp"
#include "game/levels/GoalGateService.hpp"
#include "game/levels/LevelLoadingService.hpp"
#include "game/levels/LevelWorldMapTrailhandPosition.hpp"
#include "game/levels/SpecialAreaLevels.hpp"
#include "game/levels/TrailhandSpawnLocation.hpp"
#include "game/levels/camera/GameplayCamera.hpp"
#include "game/levels/flying/FlyUIElement.hpp"
#include "game/levels/flying/FlyUIElementTarget.hpp"

void AddLevelTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<LevelSceneSettings, SettingsAsset>("LevelSceneSettings");
    classes.Add<BiomeLooks, SettingsAsset>("BiomeLooks");
    classes.Add<TrailhandSpawnLocationSettings, SettingsAsset>("TrailhandSpawnLocationSettings");

    classes.Add<GoalGateSettings, SettingsAsset>("GoalGateSettings");

    types.List<GameLevel, EntityHealth, EntityMovement, EntityCollider, EntityHitbox, EntityDetector, GameplayCamera,
               EnvironmentVFXController, CullableTarget, LevelWorldMapTrailhandPosition, TrailhandSpawnLocation,
               Locomotion, Passage, EntityVisuals, Projectile, FlyUIElement, FlyUIElementTargetExperience,
               BossAreaLevel, PredatorCaveAreaLevel>();
}
