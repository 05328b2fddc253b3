#include "game/hud/HudTypes.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "game/hud/AutoLootUI.hpp"
#include "game/hud/CurrencyDisplay.hpp"
#include "game/hud/DragCapacityDisplay.hpp"
#include "game/hud/EntityLevelUI.hpp"
#include "game/hud/HealthUI.hpp"
#include "game/hud/HeroOverhead.hpp"
#include "game/hud/HeroStatusDisplay.hpp"
#include "game/hud/HudElement.hpp"
#include "game/hud/HudJoystick.hpp"
#include "game/hud/InteractButton.hpp"
#include "game/hud/LandMoneyDisplay.hpp"
#include "game/hud/PlayerExperienceUI.hpp"
#include "game/hud/SaveNotice.hpp"
#include "game/hud/SprintButton.hpp"
#include "game/hud/Toast.hpp"
#include "game/hud/ToastMessageController.hpp"
#include "game/hud/belongings/EquipmentUIButton.hpp"
#include "game/hud/belongings/ItemEffectsDisplay.hpp"
#include "game/hud/belongings/SaddlebagUI.hpp"
#include "game/hud/belongings/SkillsUIButton.hpp"
#include "game/hud/gauges/BossGauge.hpp"
#include "game/hud/gauges/HudTimers.hpp"
#include "game/hud/gauges/HurtVignette.hpp"
#include "game/hud/gauges/StatusEffectSettings.hpp"
#include "game/hud/gauges/StatusEffectUI.hpp"
#include "game/hud/gauges/VignetteController.hpp"
#include "game/hud/journey/DailyTasksButton.hpp"
#include "game/hud/journey/HintTutorialUI.hpp"
#include "game/hud/journey/NewFeedbackBanner.hpp"
#include "game/hud/journey/NotebookUIButton.hpp"
#include "game/hud/journey/PlayerJourneyDisplay.hpp"
#include "game/hud/journey/PlayerTaskDisplay.hpp"
#include "game/hud/journey/RecipeDisplayGameplayUI.hpp"
#include "game/hud/journey/TrailhandCompassArrow.hpp"
#include "game/hud/journey/TutorialThings.hpp"
#include "game/hud/maps/LocationTrackerUI.hpp"
#include "game/hud/maps/MapUI.hpp"
#include "game/hud/maps/WorldMapUIButton.hpp"
#include "game/hud/shop/PopResourcesDisplay.hpp"
#include "game/hud/shop/ShopButtons.hpp"
#include "game/hud/shop/ShopOfferShortcuts.hpp"

void AddHudTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<StatusEffectSettings, SettingsAsset>("StatusEffectSettings");
    types
        .List<AutoLootUI, HudElement, SaddlebagUI, SaddlebagItemSlot, EquipmentUIButton, SkillsUIButton,
              ItemEffectsDisplay, ItemEffect, HudJoystick, HeroStatusDisplay, CurrencyDisplay, LandMoneyDisplay,
              DragCapacityDisplay, HeroOverhead, SprintButton, StatusEffectUI, SpecialLevelTimerDisplay, BossGauge,
              PremiumHorseTrialTimer, StaminaUI, WeaponUI, InteractButton, HealthUI, EntityLevelUI, Toast,
              ToastMessageController, SaveNotice, PlayerExperienceUI, PlayerJourneyDisplay, PlayerTaskDisplay,
              HintTutorialUI, TrailhandCompassArrow, NewFeedbackBanner, DailyTasksButton, TextTipFTUE,
              DisableAfterTutorialStep, ShopButton, ShopMainButton, ShopOfferShortcutDisplay, ShopOfferShortcutPanel>();
    types.List<VignetteController, PopResourcesDisplay, HurtVignette>();
    types.List<NotebookUIButton, RecipeDisplayGameplayUI>();
    types.List<MapUI, MapUIButton, WorldMapUIButton, LocationMarker, LocationTrackerUI>();
}
