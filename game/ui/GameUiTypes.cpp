#include "game/ui/GameUiTypes.hpp"

#include "engine/scene/GameObject.hpp"
#include "game/ui/ButtonFeedback.hpp"
#include "game/ui/LevelProgressionSettings.hpp"
#include "game/ui/LockBadge.hpp"

void AddGameUiTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<LevelProgressionSettings, SettingsAsset>("LevelProgressionSettings");
    types.Add<ButtonFeedback>("ButtonFeedback");
    types.Add<LevelLockDisplay, LockBadge>("LevelLockDisplay");
    types.Add<BuildingUpgradeLockDisplay, LockBadge>("BuildingUpgradeLockDisplay");
}
