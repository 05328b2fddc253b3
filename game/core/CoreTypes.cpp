#include "game/core/CoreTypes.hpp"

#include "engine/base/TimeScaleService.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Templates.hpp"
#include "game/config/IConfigService.hpp"
#include "game/core/intro/IntroController.hpp"
#include "game/core/popups/PopupMotion.hpp"
#include "game/core/popups/PopupParts.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/core/screen/ConnectionLostPopup.hpp"
#include "game/core/screen/ScreenCover.hpp"
#include "game/core/screen/ScreenTransitionService.hpp"
#include "game/core/start/BuildSettings.hpp"
#include "game/core/start/EnvironmentSettings.hpp"
#include "game/core/start/GameLoader.hpp"

void AddCoreTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<EnvironmentSettings, SettingsAsset>("EnvironmentSettings");
    classes.Add<BuildSettings, SettingsAsset>("BuildSettings");

    types.Add<FadeCover, ScreenCover>("FadeCover");
    types.Add<DoorCover, ScreenCover>("DoorCover");
    types.Add<ConnectionLostPopup>("ConnectionLostPopup");
    types.Add<IntroController>("IntroController");
    types.Add<PopupRoot>("PopupRoot");
    types.Add<PopupMotion>("PopupMotion");
    types.Add<PopupCloseButton>("PopupCloseButton");
    types.Add<OpenPopupButton>("OpenPopupButton");
    types.Add<BasePopup>("PlainPopup");
}
