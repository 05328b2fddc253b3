#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/screens/ScreenTypes.hpp"
#include "game/screens/crafting/BuildingUpgradePopup.hpp"
#include "game/screens/crafting/CrafterCategorySettings.hpp"
#include "game/screens/crafting/CraftingRecipeDetailsDisplay.hpp"
#include "game/screens/crafting/NonPlayerEntityInfoPopup.hpp"
#include "game/screens/crafting/NotebookPopup.hpp"
#include "game/screens/crafting/WorkshopPopup.hpp"

void AddCraftingScreenTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<CrafterCategorySettings, SettingsAsset>("CrafterCategorySettings");
    classes.Add<ItemTypeSettings, SettingsAsset>("ItemTypeSettings");
    types.List<CraftingRecipeCategoryTab, CraftingRecipeDisplay, CraftingRecipeDetailsDisplay, WorkshopPopup,
               CategoryDisplay, RecipeDisplay, CattleYardSlotDisplay, CattleFamilyDisplay, NotebookPopup,
               NonPlayerEntityInfoPopup, BuildingUpgradePopup>();
}
