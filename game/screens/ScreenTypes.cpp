#include "game/screens/ScreenTypes.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/screens/ConfirmationPopup.hpp"
#include "game/screens/DeadScreenPopup.hpp"
#include "game/screens/LevelUpPopup.hpp"
#include "game/screens/LevelUpPopupSettings.hpp"
#include "game/screens/ResourcesClaimPopup.hpp"
#include "game/screens/UnlockCard.hpp"
#include "game/screens/WelcomeBackPopup.hpp"
#include "game/screens/daily/DailyTasksPopup.hpp"
#include "game/screens/daily/RewardInfoWindow.hpp"
#include "game/screens/dialogs/DialogCharacter.hpp"
#include "game/screens/dialogs/DialogPopup.hpp"
#include "game/screens/hero/HorseCollectionPopup.hpp"
#include "game/screens/hero/SkillsPopup.hpp"
#include "game/screens/places/PlaceScreenTypes.hpp"
#include "game/screens/settings/RateMePopup.hpp"
#include "game/screens/settings/SettingsPopup.hpp"

void AddScreenTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<LevelUpPopupSettings, SettingsAsset>("LevelUpPopupSettings");
    classes.Add<WelcomeBackMultiplierBarSettings, SettingsAsset>("WelcomeBackMultiplierBarSettings");
    types.List<LevelUpPopup, DeadScreenPopup, DeadScreenTip, ConfirmationPopup, ResourcesClaimPopup, UnlockCard,
               DialogPopup, DialogCharacterVisuals, DialogCharacterVisualsController, DailyTasksPopup, DailyTaskDisplay,
               DailyTaskRewardRoadMilestoneDisplay, RewardInfoWindow, SkillsPopup, SkillsPopupTabButton, SkillDisplay,
               HorseCollectionPopup, HorseSlotDisplay, DecorationsForegroundParallax, SettingsPopup, RateMePopup,
               WelcomeBackPopup, WelcomeBackMultiplierBar, WelcomeBackMultiplierBarSegment>();
    AddItemScreenTypes(types);
    AddPlaceScreenTypes(types);
    AddCraftingScreenTypes(types, classes);
    AddShopScreenTypes(types, classes);
}
