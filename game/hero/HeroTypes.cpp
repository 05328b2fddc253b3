#include "game/hero/HeroTypes.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "game/actors/AutoLootable.hpp"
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
#include "game/hero/body/LowStaminaVfx.hpp"
#include "game/hero/body/StaminaController.hpp"
#include "game/hero/body/TrailhandEquipmentVisuals.hpp"
#include "game/hero/body/TrailhandFeedbacks.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hero/body/TrailhandStatusEffectsController.hpp"
#include "game/hero/body/TrailhandVfxController.hpp"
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

void AddHeroTypes(ComponentTypes& types)
{
    types.List<TrailhandEntity, TrailhandStateController, TrailhandStatusEffectsController, StaminaController,
               TrailhandFeedbacks, TrailhandEquipmentVisuals, MeleeAttackController, RangeAttackController,
               TrailhandWeaponController, WeaponTargetReticle, WeaponRangeArea, TrailhandSkillController,
               TrailhandGatherController, TrailhandLassoController, TrailhandLassoTargetChecker, TrailhandVisuals,
               LandEffects, TrailhandVfxController, LowStaminaVfx, Lasso, LassoRope, LassoTargetReticle,
               TrailhandTriggerChecker, TrailhandTriggerStopChecker, TrailhandInteractionController, InteractionDisplay,
               AutoLootable, TrailhandInventoryController, TrailhandAutoLoot, TrailhandAutoLootMovementController,
               TrailhandSpawner>();
}
