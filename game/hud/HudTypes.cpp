#include "game/hud/HudTypes.hpp"

#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/render/WorldView.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/contracts/Cheats.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/hero/body/StaminaController.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/hero/weapons/TrailhandWeaponController.hpp"
#include "game/hud/AutoLootUI.hpp"
#include "game/hud/CurrencyDisplay.hpp"
#include "game/hud/DragCapacityDisplay.hpp"
#include "game/hud/EntityLevelUI.hpp"
#include "game/hud/HealthBar.hpp"
#include "game/hud/HeroOverhead.hpp"
#include "game/hud/HeroStatusDisplay.hpp"
#include "game/hud/HudElement.hpp"
#include "game/hud/HudJoystick.hpp"
#include "game/hud/HudService.hpp"
#include "game/hud/InteractButton.hpp"
#include "game/hud/PlayerExperienceUI.hpp"
#include "game/hud/SprintButton.hpp"
#include "game/hud/Toast.hpp"
#include "game/hud/ToastMessageController.hpp"
#include "game/hud/belongings/EquipmentUIButton.hpp"
#include "game/hud/belongings/ItemEffectsDisplay.hpp"
#include "game/hud/belongings/SaddlebagUI.hpp"
#include "game/hud/gauges/HudTimers.hpp"
#include "game/hud/gauges/StatusEffectUI.hpp"
#include "game/hud/journey/HintTutorialUI.hpp"
#include "game/hud/journey/PlayerJourneyDisplay.hpp"
#include "game/hud/journey/PlayerTaskDisplay.hpp"
#include "game/input/InputService.hpp"
#include "game/input/PlayerInputController.hpp"
#include "game/levels/flying/FlyUIElementService.hpp"
#include "game/meta/journey/HintTutorialService.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemUpgradesService.hpp"
#include "game/playerdata/items/ItemUseService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"
#include "game/progression/TrailhandService.hpp"

void AddHudTypes(ComponentTypes& types)
{
    types.Add<AutoLootUI>("AutoLootUI");
    types.Add<HudElement>("HudElement");
    types.Add<SaddlebagUI>("SaddlebagUI");
    types.Add<SaddlebagItemSlot>("SaddlebagItemSlot");
    types.Add<EquipmentUIButton>("EquipmentUIButton");
    types.Add<ItemEffectsDisplay>("ItemEffectsDisplay");
    types.Add<ItemEffect>("ItemEffect");
    types.Add<HudJoystick>("HudJoystick");
    types.Add<HeroStatusDisplay>("HeroStatusDisplay");
    types.Add<CurrencyDisplay>("CurrencyDisplay");
    types.Add<DragCapacityDisplay>("DragCapacityDisplay");
    types.Add<HeroOverhead>("HeroOverhead");
    types.Add<SprintButton>("SprintButton");
    types.Add<StatusEffectUI>("StatusEffectUI");
    types.Add<SpecialLevelTimerDisplay>("SpecialLevelTimerDisplay");
    types.Add<PremiumHorseTrialTimer>("PremiumHorseTrialTimer");
    types.Add<StaminaUI, FadingBar>("StaminaUI");
    types.Add<WeaponUI, FadingBar>("WeaponUI");
    types.Add<InteractButton>("InteractButton");
    types.Add<HealthBar>("HealthBar");
    types.Add<EntityLevelUI>("EntityLevelUI");
    types.Add<Toast>("Toast");
    types.Add<ToastMessageController>("ToastMessageController");
    types.Add<PlayerExperienceUI>("PlayerExperienceUI");
    types.Add<PlayerJourneyDisplay>("PlayerJourneyDisplay");
    types.Add<PlayerTaskDisplay>("PlayerTaskDisplay");
    types.Add<HintTutorialUI>("HintTutorialUI");
}
