#include "game/levels/LevelTypes.hpp"

#include "engine/motion/ObjectPools.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/render/WorldView.hpp"
#include "game/actors/CullableTarget.hpp"
#include "game/actors/EntityDetector.hpp"
#include "game/actors/EntityVisuals.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/actors/Locomotion.hpp"
#include "game/actors/Projectile.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/BiomeLooks.hpp"
#include "game/levels/EnvironmentVFXController.hpp"
#include "game/levels/LevelLoadingService.hpp"
#include "game/levels/LevelWorldMapTrailhandPosition.hpp"
#include "game/levels/TrailhandSpawnLocation.hpp"
#include "game/levels/camera/GameplayCamera.hpp"
#include "game/levels/flying/FlyUIElementService.hpp"

void AddLevelTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<LevelSceneSettings, SettingsAsset>("LevelSceneSettings");
    classes.Add<BiomeLooks, SettingsAsset>("BiomeLooks");
    classes.Add<TrailhandSpawnLocationSettings, SettingsAsset>("TrailhandSpawnLocationSettings");

    types.Add<GameLevel>("GameLevel");
    types.Add<EntityHealth>("EntityHealth");
    types.Add<EntityMovement>("EntityMovement");
    types.Add<EntityCollider>("EntityCollider");
    types.Add<EntityHitbox>("EntityHitbox");
    types.Add<EntityDetector>("EntityDetector");
    types.Add<GameplayCamera>("GameplayCamera");
    types.Add<EnvironmentVFXController>("EnvironmentVFXController");
    types.Add<CullableTarget>("CullableTarget");
    types.Add<LevelWorldMapTrailhandPosition>("LevelWorldMapTrailhandPosition");
    types.Add<TrailhandSpawnLocation>("TrailhandSpawnLocation");
    types.Add<Locomotion>("Locomotion");
    types.Add<EntityVisuals>("EntityVisuals");
    types.Add<Projectile>("Projectile");
    types.Add<FlyUIElement>("FlyUIElement");
    types.Add<FlyUIElementTargetExperience, FlyUIElementTarget>("FlyUIElementTargetExperience");
}
