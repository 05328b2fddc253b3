#include "game/world/WorldTypes.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/actors/WorldItem.hpp"
#include "game/actors/WorldItemDisplay.hpp"
#include "game/creatures/AttackTasks.hpp"
#include "game/creatures/BrittleCover.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/creatures/GrowlArea.hpp"
#include "game/creatures/HerdTasks.hpp"
#include "game/creatures/HostileEntity.hpp"
#include "game/creatures/HuntingTasks.hpp"
#include "game/creatures/MovementTasks.hpp"
#include "game/creatures/NonPlayerEntitySensor.hpp"
#include "game/creatures/StompArea.hpp"
#include "game/levels/spawners/GroupSpawner.hpp"
#include "game/levels/spawners/NonPlayerEntitySpawner.hpp"
#include "game/world/buildings/BuildingUnlock.hpp"
#include "game/world/buildings/BuildingUpgradeSign.hpp"
#include "game/world/buildings/CrafterBuilding.hpp"
#include "game/world/buildings/CurrencyPassiveFarmingDisplay.hpp"
#include "game/world/buildings/PlaceByBuilding.hpp"
#include "game/world/buildings/UpgradeableBuilding.hpp"
#include "game/world/chests/Chest.hpp"
#include "game/world/chests/ChestSpawner.hpp"
#include "game/world/companions/MuleEntity.hpp"
#include "game/world/companions/MuleLasso.hpp"
#include "game/world/delivery/CattleYard.hpp"
#include "game/world/delivery/DeliverArea.hpp"
#include "game/world/places/PlaceTypes.hpp"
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
    types.List<CrafterNpc, CrafterBuilding, WorkStation, MuleLassoController, MuleEntity>();
    types.CanBeNeeded<Entity>();
    types.CanBeNeeded<NonPlayerEntity>();
    types.List<CattleEntity, PredatorEntity, EnemyEntity, StompArea, BrittleCover, GrowlArea, NonPlayerEntitySensor,
               NonPlayerEntitySpawner, ManualInteractable, ForceWalkZone, HealthIncreaseArea, GameActionTrigger,
               StatusEffectArea, TrailhandZoomTrigger, ActionFeedback, PopupPlace, AutomaticItemTransfer, DeliverArea,
               CattleYard, GroupSpawner, Chest, ChestSpawner, ItemSource, ItemSourceSpawner, SourceHealthBar, WorldItem,
               WorldItemDisplay, BuildingUpgrade, UpgradeableBuilding, BuildingUpgradeSign, BuildingUnlock,
               CurrencyPassiveFarmingDisplay, PlaceByBuilding>();
    AddPlaceTypes(types);
    AddWorldSoundTypes(types);
    AddCreatureTasks(classes);
    AddHuntingTasks(classes);
    AddAttackTasks(classes);
    AddHerdTasks(classes);
}
