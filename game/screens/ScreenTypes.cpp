#include "game/screens/ScreenTypes.hpp"

#include "engine/base/TimeScaleService.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/screens/ConfirmationPopup.hpp"
#include "game/screens/DeadScreenPopup.hpp"
#include "game/screens/LevelUpPopup.hpp"
#include "game/screens/LevelUpPopupSettings.hpp"
#include "game/screens/ResourcesClaimPopup.hpp"
#include "game/screens/UnlockCard.hpp"

void AddScreenTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<LevelUpPopupSettings, SettingsAsset>("LevelUpPopupSettings");
    types.Add<LevelUpPopup, Popup<LevelUpPopupPayload>, BasePopup>("LevelUpPopup");
    types.Add<DeadScreenPopup, BasePopup>("DeadScreenPopup");
    types.Add<DeadScreenTip>("DeadScreenTip");
    types.Add<ConfirmationPopup, Popup<ConfirmationPopupPayload>, BasePopup>("ConfirmationPopup");
    types.Add<ResourcesClaimPopup, Popup<ResourcesClaimPayload>, BasePopup>("ResourcesClaimPopup");
    types.Add<UnlockCard>("UnlockCard");
    AddItemScreenTypes(types);
}
