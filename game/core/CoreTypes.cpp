#include "game/core/CoreTypes.hpp"

#include "engine/motion/Tweens.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "game/core/intro/IntroController.hpp"
#include "game/core/popups/PopupMotion.hpp"
#include "game/core/popups/PopupParts.hpp"
#include "game/core/screen/ConnectionLostPopup.hpp"
#include "game/core/screen/ScreenCover.hpp"
#include "game/core/start/BuildSettings.hpp"
#include "game/core/start/EnvironmentSettings.hpp"

void AddCoreTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<EnvironmentSettings, SettingsAsset>("EnvironmentSettings");
    classes.Add<BuildSettings, SettingsAsset>("BuildSettings");

    types.List<FadeCover, DoorCover, ConnectionLostPopup, IntroController, PopupRoot, PopupMotion, PopupCloseButton,
               PopupPurse, HiddenBelowPopups, OpenPopupButton>();
    types.Add<BasePopup>("PlainPopup");
}
