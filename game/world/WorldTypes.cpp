#include "game/world/WorldTypes.hpp"

#include "game/config/IConfigService.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/levels/spawners/NonPlayerEntitySpawner.hpp"
#include "game/world/creatures/CattleEntity.hpp"
#include "game/world/creatures/MovementTasks.hpp"
#include "game/world/creatures/NonPlayerEntityBlackboardBridge.hpp"
#include "game/world/creatures/NonPlayerEntityFactory.hpp"
#include "game/world/creatures/NonPlayerEntitySensor.hpp"

void AddWorldTypes(ComponentTypes& types, ClassRegistry& classes)
{
    types.Add<CattleEntity, NonPlayerEntity, Entity>("CattleEntity");
    types.Add<NonPlayerEntitySensor>("NonPlayerEntitySensor");
    types.Add<NonPlayerEntityBlackboardBridge>("NonPlayerEntityBlackboardBridge");
    types.Add<NonPlayerEntitySpawner>("NonPlayerEntitySpawner");
    AddCreatureTasks(classes);
}
