#include "game/services/server/ServerTypes.hpp"

#include "game/services/server/NakamaSettings.hpp"

void AddServerTypes(ClassRegistry& classes)
{
    classes.Add<NakamaSettings, SettingsAsset>("NakamaSettings");
}
