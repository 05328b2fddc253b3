#include "game/hero/HeroTypes.hpp"

#include "engine/motion/Feedbacks.hpp"
#include "engine/physics/Physics.hpp"
#include "game/actors/AutoLootable.hpp"
#include "game/actors/EntityParts.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/IConfigService.hpp"
#include "game/contracts/Features.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/hero/InteractionDisplay.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/TrailhandInteractionController.hpp"
#include "game/hero/TrailhandInventoryController.hpp"
#include "game/hero/TrailhandSkillController.hpp"
#include "game/hero/TrailhandSpawner.hpp"
#include "game/hero/TrailhandTriggerChecker.hpp"
#include "game/hero/TrailhandTriggerStopChecker.hpp"
#include "game/hero/autoloot/TrailhandAutoLoot.hpp"
#include "game/hero/autoloot/TrailhandAutoLootMovementController.hpp"
#include "game/hero/body/LandEffects.hpp"
#include "game/hero/body/StaminaController.hpp"
#include "game/hero/body/TrailhandEquipmentVisuals.hpp"
#include "game/hero/body/TrailhandFeedbacks.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hero/body/TrailhandStatusEffectController.hpp"
#include "game/hero/body/TrailhandVisuals.hpp"
#include "game/hero/gathering/TrailhandGatherController.hpp"
#include "game/hero/lasso/Lasso.hpp"
#include "game/hero/lasso/LassoRope.hpp"
#include "game/hero/lasso/LassoTargetReticle.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/hero/lasso/TrailhandLassoTargetChecker.hpp"
#include "game/hero/weapons/MeleeAttackController.hpp"
#include "game/hero/weapons/RangeAttackController.hpp"
#include "game/hero/weapons/TrailhandWeaponController.hpp"
#include "game/hero/weapons/WeaponMarks.hpp"
#include "game/input/PlayerInputController.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"
#include "game/progression/StatusEffectsService.hpp"
#include "game/progression/TrailhandService.hpp"

void AddHeroTypes(ComponentTypes& types)
{
    types.Add<TrailhandEntity, Entity>("TrailhandEntity");
    types.Add<TrailhandStateController>("TrailhandStateController");
    types.Add<TrailhandStatusEffectController>("TrailhandStatusEffectController");
    types.Add<StaminaController>("StaminaController");
    types.Add<TrailhandFeedbacks>("TrailhandFeedbacks");
    types.Add<TrailhandEquipmentVisuals>("TrailhandEquipmentVisuals");
    types.Add<MeleeAttackController, BaseAttackController>("MeleeAttackController");
    types.Add<RangeAttackController, BaseAttackController>("RangeAttackController");
    types.Add<TrailhandWeaponController>("TrailhandWeaponController");
    types.Add<WeaponTargetReticle, TargetReticle>("WeaponTargetReticle");
    types.Add<WeaponRangeArea>("WeaponRangeArea");
    types.Add<TrailhandSkillController>("TrailhandSkillController");
    types.Add<TrailhandGatherController>("TrailhandGatherController");
    types.Add<TrailhandLassoController>("TrailhandLassoController");
    types.Add<TrailhandLassoTargetChecker>("TrailhandLassoTargetChecker");
    types.Add<TrailhandVisuals, EntityVisuals>("TrailhandVisuals");
    types.Add<LandEffects>("LandEffects");
    types.Add<Lasso>("Lasso");
    types.Add<LassoRope>("LassoRope");
    types.Add<LassoTargetReticle, TargetReticle>("LassoTargetReticle");
    types.Add<TrailhandTriggerChecker>("TrailhandTriggerChecker");
    types.Add<TrailhandTriggerStopChecker>("TrailhandTriggerStopChecker");
    types.Add<TrailhandInteractionController>("TrailhandInteractionController");
    types.Add<InteractionDisplay>("InteractionDisplay");
    types.Add<AutoLootable>("AutoLootable");
    types.Add<TrailhandInventoryController>("TrailhandInventoryController");
    types.Add<TrailhandAutoLoot>("TrailhandAutoLoot");
    types.Add<TrailhandAutoLootMovementController>("TrailhandAutoLootMovementController");
    types.Add<TrailhandSpawner>("TrailhandSpawner");
}
