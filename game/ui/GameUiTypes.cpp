#include "game/ui/GameUiTypes.hpp"

#include "engine/assets/SettingsAssets.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/ui/BuildingLooks.hpp"
#include "game/ui/ButtonFeedback.hpp"
#include "game/ui/CostButton.hpp"
#include "game/ui/CostCell.hpp"
#include "game/ui/CurrencyAmountDisplay.hpp"
#include "game/ui/ItemStackDisplay.hpp"
#include "game/ui/LevelProgressionSettings.hpp"
#include "game/ui/LinkButton.hpp"
#include "game/ui/LockBadge.hpp"
#include "game/ui/Nudge.hpp"
#include "game/ui/RecipeIngredientDisplay.hpp"
#include "game/ui/RecipeTrackSelector.hpp"
#include "game/ui/RewardCell.hpp"
#include "game/ui/RewardList.hpp"
#include "game/ui/RowCell.hpp"
#include "game/ui/SpinCell.hpp"
#include "game/ui/StatInfoSettings.hpp"
#include "game/ui/StatVisuals.hpp"
#include "game/ui/UiArrowHint.hpp"

void AddGameUiTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<LevelProgressionSettings, SettingsAsset>("LevelProgressionSettings");
    classes.Add<LinkSettings, SettingsAsset>("LinkSettings");
    classes.Add<BuildingLooks, SettingsAsset>("BuildingLooks");
    classes.Add<StatInfoSettings, SettingsAsset>("StatInfoSettings");
    types.List<UiArrowHint, CostButton, StatVisuals, StatVisualsListDisplay, ButtonFeedback, LevelLockDisplay,
               BuildingUpgradeLockDisplay, CurrencyAmountDisplay, ItemStackDisplay, RewardCell, RewardList, CostCell,
               RowCell, RecipeIngredientDisplay, RecipeIngredientList, RecipeTrackSelector, SpinCell, LinkButton,
               BuildingTitleHeaderBackplate, Nudge>();
}
