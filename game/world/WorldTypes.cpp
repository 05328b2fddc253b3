#include "game/world/WorldTypes.hpp"

#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "game/config/IConfigService.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/levels/GameplayManagementService.hpp"
#include "game/levels/spawners/GroupSpawner.hpp"
#include "game/levels/spawners/NonPlayerEntitySpawner.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/world/creatures/AttackTasks.hpp"
#include "game/world/creatures/CattleEntity.hpp"
#include "game/world/creatures/HerdTasks.hpp"
#include "game/world/creatures/HostileEntity.hpp"
#include "game/world/creatures/HuntingTasks.hpp"
#include "game/world/creatures/MovementTasks.hpp"
#include "game/world/creatures/NonPlayerEntityBlackboardBridge.hpp"
#include "game/world/creatures/NonPlayerEntityFactory.hpp"
#include "game/world/creatures/NonPlayerEntitySensor.hpp"
#include "game/world/creatures/StompArea.hpp"
#include "game/world/delivery/CattleYard.hpp"
#include "game/world/delivery/CattleYardService.hpp"
#include "game/world/delivery/DeliverArea.hpp"
#include "game/world/items/WorldItem.hpp"
#include "game/world/sounds/WorldSoundTypes.hpp"
#include "game/world/zones/AutomaticItemTransfer.hpp"
#include "game/world/zones/ManualInteractable.hpp"
#include "game/world/zones/TrailhandZones.hpp"

void AddWorldTypes(ComponentTypes& types, ClassRegistry& classes)
{
    types.Add<CattleEntity, NonPlayerEntity, Entity>("CattleEntity");
    types.Add<PredatorEntity, HostileEntity, NonPlayerEntity, Entity>("PredatorEntity");
    types.Add<EnemyEntity, HostileEntity, NonPlayerEntity, Entity>("EnemyEntity");
    types.Add<StompArea>("StompArea");
    types.Add<NonPlayerEntitySensor>("NonPlayerEntitySensor");
    types.Add<NonPlayerEntityBlackboardBridge>("NonPlayerEntityBlackboardBridge");
    types.Add<NonPlayerEntitySpawner>("NonPlayerEntitySpawner");
    types.Add<ManualInteractable>("ManualInteractable");
    types.Add<ForceWalkZone>("ForceWalkZone");
    types.Add<GameActionTrigger>("GameActionTrigger");
    types.Add<StatusEffectArea>("StatusEffectArea");
    types.Add<TrailhandZoomTrigger>("TrailhandZoomTrigger");
    types.Add<ActionFeedback>("ActionFeedback");
    types.Add<AutomaticItemTransfer>("AutomaticItemTransfer");
    types.Add<DeliverArea>("DeliverArea");
    types.Add<CattleYard>("CattleYard");
    types.Add<GroupSpawner>("GroupSpawner");
    types.Add<WorldItem>("WorldItem");
    AddWorldSoundTypes(types);
    AddCreatureTasks(classes);
    AddHuntingTasks(classes);
    AddAttackTasks(classes);
    AddHerdTasks(classes);
}
