#include "game/core/CoreTypes.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/core/popups/PopupMotion.hpp"
#include "game/core/popups/PopupParts.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/core/screen/ConnectionLostPopup.hpp"
#include "game/core/screen/ScreenCover.hpp"
#include "game/core/screen/ScreenTransitionService.hpp"
#include "game/core/start/EnvironmentSettings.hpp"

void AddCoreTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<EnvironmentSettings, SettingsAsset>("EnvironmentSettings");

    types.Add<FadeCover, ScreenCover>("FadeCover");
    types.Add<DoorCover, ScreenCover>("DoorCover");
    types.Add<ConnectionLostPopup>("ConnectionLostPopup");
    types.Add<ReconnectButton>("ReconnectButton");
    types.Add<PopupRoot>("PopupRoot");
    types.Add<PopupMotion>("PopupMotion");
    types.Add<PopupCloseButton>("PopupCloseButton");
}
