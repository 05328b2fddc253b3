#include "game/ui/GameUiTypes.hpp"

#include "engine/assets/SettingsAssets.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/ui/ArrowHint.hpp"
#include "game/ui/ButtonFeedback.hpp"
#include "game/ui/CostButton.hpp"
#include "game/ui/CostCell.hpp"
#include "game/ui/CurrencyAmountDisplay.hpp"
#include "game/ui/ItemStackDisplay.hpp"
#include "game/ui/LevelProgressionSettings.hpp"
#include "game/ui/LockBadge.hpp"
#include "game/ui/RewardCell.hpp"
#include "game/ui/RewardList.hpp"
#include "game/ui/RowCell.hpp"
#include "game/ui/StatInfoSettings.hpp"
#include "game/ui/StatVisuals.hpp"

void AddGameUiTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<LevelProgressionSettings, SettingsAsset>("LevelProgressionSettings");
    classes.Add<StatInfoSettings, SettingsAsset>("StatInfoSettings");
    types.Add<ArrowHint>("ArrowHint");
    types.Add<CostButton>("CostButton");
    types.Add<StatVisuals>("StatVisuals");
    types.Add<StatVisualsListDisplay>("StatVisualsListDisplay");
    types.Add<ButtonFeedback>("ButtonFeedback");
    types.Add<LevelLockDisplay, LockBadge>("LevelLockDisplay");
    types.Add<BuildingUpgradeLockDisplay, LockBadge>("BuildingUpgradeLockDisplay");
    types.Add<CurrencyAmountDisplay>("CurrencyAmountDisplay");
    types.Add<ItemStackDisplay>("ItemStackDisplay");
    types.Add<RewardCell>("RewardCell");
    types.Add<RewardList>("RewardList");
    types.Add<CostCell>("CostCell");
    types.Add<RowCell>("RowCell");
}
