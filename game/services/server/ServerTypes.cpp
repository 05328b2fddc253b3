#include "game/services/server/ServerTypes.hpp"

#include "game/services/server/ConfigServerSettings.hpp"
#include "game/services/server/NakamaSettings.hpp"

void AddServerTypes(ClassRegistry& classes)
{
    classes.Add<ConfigServerSettings, SettingsAsset>("ConfigServerSettings");
    classes.Add<NakamaSettings, SettingsAsset>("NakamaSettings");
}
