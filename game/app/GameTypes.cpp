#include "game/app/GameTypes.hpp"

#include "engine/sandbox/PhoneStage.hpp"
#include "game/core/CoreTypes.hpp"
#include "game/core/localization/LocalizationTypes.hpp"
#include "game/hero/HeroTypes.hpp"
#include "game/hud/HudTypes.hpp"
#include "game/levels/LevelTypes.hpp"
#include "game/meta/MetaTypes.hpp"
#include "game/reserve/ConfigServerSettings.hpp"
#include "game/screens/ScreenTypes.hpp"
#include "game/services/ServicesBinding.hpp"
#include "game/services/server/ServerTypes.hpp"
#include "game/shop/ShopTypes.hpp"
#include "game/ui/GameUiTypes.hpp"
#include "game/world/WorldTypes.hpp"

void AddGameTypes(ComponentTypes& types, ClassRegistry& classes)
{
    AddCoreTypes(types, classes);
    AddLocalizationTypes(types, classes);
    AddGameUiTypes(types, classes);
    AddServerTypes(classes);
    classes.Add<ConfigServerSettings, SettingsAsset>("ConfigServerSettings");
    AddServiceSettings(classes);
    AddPhoneTypes(types, classes);
    AddShopTypes(classes);
    AddLevelTypes(types, classes);
    AddHeroTypes(types);
    AddWorldTypes(types, classes);
    AddHudTypes(types, classes);
    AddMetaTypes(types, classes);
    AddScreenTypes(types, classes);
}
