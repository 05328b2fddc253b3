#include "game/world/WorldTypes.hpp"

#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/actors/WorldItem.hpp"
#include "game/actors/WorldItemDisplay.hpp"
#include "game/config/IConfigService.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/creatures/AttackTasks.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/creatures/HerdTasks.hpp"
#include "game/creatures/HostileEntity.hpp"
#include "game/creatures/HuntingTasks.hpp"
#include "game/creatures/MovementTasks.hpp"
#include "game/creatures/NonPlayerEntityFactory.hpp"
#include "game/creatures/NonPlayerEntitySensor.hpp"
#include "game/creatures/StompArea.hpp"
#include "game/levels/flying/FlyUIElementService.hpp"
#include "game/levels/spawners/GroupSpawner.hpp"
#include "game/levels/spawners/NonPlayerEntitySpawner.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/loot/LootService.hpp"
#include "game/progression/VendorStoreService.hpp"
#include "game/world/chests/Chest.hpp"
#include "game/world/chests/ChestSpawner.hpp"
#include "game/world/delivery/CattleYard.hpp"
#include "game/world/delivery/CattleYardService.hpp"
#include "game/world/delivery/DeliverArea.hpp"
#include "game/world/sounds/WorldSoundTypes.hpp"
#include "game/world/sources/ItemSource.hpp"
#include "game/world/sources/ItemSourceSpawner.hpp"
#include "game/world/sources/SourceHealthBar.hpp"
#include "game/world/zones/AutomaticItemTransfer.hpp"
#include "game/world/zones/HealthIncreaseArea.hpp"
#include "game/world/zones/PopupPlace.hpp"
#include "game/world/zones/TrailhandZones.hpp"

void AddWorldTypes(ComponentTypes& types, ClassRegistry& classes)
{
    types.Add<CattleEntity, NonPlayerEntity, Entity>("CattleEntity");
    types.Add<PredatorEntity, HostileEntity, NonPlayerEntity, Entity>("PredatorEntity");
    types.Add<EnemyEntity, HostileEntity, NonPlayerEntity, Entity>("EnemyEntity");
    types.Add<StompArea>("StompArea");
    types.Add<NonPlayerEntitySensor>("NonPlayerEntitySensor");
    types.Add<NonPlayerEntitySpawner>("NonPlayerEntitySpawner");
    types.Add<ManualInteractable>("ManualInteractable");
    types.Add<ForceWalkZone>("ForceWalkZone");
    types.Add<HealthIncreaseArea>("HealthIncreaseArea");
    types.Add<GameActionTrigger>("GameActionTrigger");
    types.Add<StatusEffectArea>("StatusEffectArea");
    types.Add<TrailhandZoomTrigger>("TrailhandZoomTrigger");
    types.Add<ActionFeedback>("ActionFeedback");
    types.Add<PopupPlace>("PopupPlace");
    types.Add<AutomaticItemTransfer>("AutomaticItemTransfer");
    types.Add<DeliverArea>("DeliverArea");
    types.Add<CattleYard>("CattleYard");
    types.Add<GroupSpawner>("GroupSpawner");
    types.Add<Chest>("Chest");
    types.Add<ChestSpawner>("ChestSpawner");
    types.Add<ItemSource>("ItemSource");
    types.Add<ItemSourceSpawner>("ItemSourceSpawner");
    types.Add<SourceHealthBar>("SourceHealthBar");
    types.Add<WorldItem>("WorldItem");
    types.Add<WorldItemDisplay>("WorldItemDisplay");
    AddWorldSoundTypes(types);
    AddCreatureTasks(classes);
    AddHuntingTasks(classes);
    AddAttackTasks(classes);
    AddHerdTasks(classes);
}
