// The notebook: what buildings take next, what can be made, and the animals of each country. It opens where it was
// left. Only what was looked at loses its star.
#pragma once

#include "engine/scene/Templates.hpp"
#include "game/contracts/Crafting.hpp"
#include "game/core/popups/BasePopup.hpp"

class AddressableImage;
class BuildingUpgradeLockDisplay;
class BuildingsService;
class Button;
class CanvasGroup;
class CattleYardService;
class Config;
class CraftersService;
class Graphic;
class ItemsService;
class LevelLockDisplay;
class Localization;
class LocalizedText;
class RecipeIngredientList;
class RecipeTrackSelector;
class ScrollView;
class SettingsAssets;
class UiImage;
class UiStates;
class UiText;
struct BiomeLook;
struct BuildingRow;
struct BuildingUpgradeRow;
struct CraftingRecipeStackInfo;

DEFINE_ENUM(NotebookCategoryState, Unselected, Selected);
DEFINE_ENUM(NotebookRecipeState, Open, LevelLocked, BuildingLocked, TopLevel);

// A register at the side of the book.
class CategoryDisplay : public Component
{
public:
    static void Describe(Fields<CategoryDisplay>& fields);

    void Setup(const std::string& icon, std::string_view name, bool isNew, std::function<void()> choose);
    void SetSelected(bool isSelected);

private:
    Ref<UiStates> _states;
    Ref<UiImage> _icon;
    Ref<UiText> _name;
    Ref<Button> _button;
    Ref<GameObject> _new;
    float _width = 0; // of one that is shut
};

// What an item or the next step of a building takes.
class RecipeDisplay : public Component
{
public:
    static void Describe(Fields<RecipeDisplay>& fields);

    void Show(const CraftingRecipeStackInfo& stack, const std::string& nameKey, bool isNew);
    void Show(const BuildingRow& building, const BuildingUpgradeRow& step, bool isUnlocked, bool isNew);

protected:
    void Awake() override;

private:
    void OpenPlate();

    Needed<EventManager> _events;
    Ref<UiStates> _states;
    Ref<AddressableImage> _icon;
    Ref<Button> _button;
    Ref<LocalizedText> _name;
    Ref<RecipeIngredientList> _ingredients;
    Ref<RecipeTrackSelector> _track;
    Ref<LevelLockDisplay> _levelLock;
    Ref<BuildingUpgradeLockDisplay> _buildingLock;
    Ref<GameObject> _new;
    ItemId _item = ItemId::None;
};

// An animal: a silhouette until one was brought home.
DEFINE_ENUM(NotebookCattleState, Unknown, Caught);

class CattleYardSlotDisplay : public Component
{
public:
    static void Describe(Fields<CattleYardSlotDisplay>& fields);

    void Setup(NonPlayerEntityId kind, BiomeId biome, const BiomeLook& look, bool isCaught, bool isNew);

protected:
    void Awake() override;

private:
    void OpenPlate();

    Needed<const Config> _config;
    Needed<EventManager> _events;
    Ref<Graphic> _sky;
    Ref<CanvasGroup> _figure;
    Ref<AddressableImage> _picture;
    Ref<LocalizedText> _name;
    Ref<Button> _button;
    Ref<GameObject> _new;
    Ref<UiStates> _states;
    NonPlayerEntityId _kind = NonPlayerEntityId::None;
    BiomeId _biome = BiomeId::None;
    bool _isCaught = false;
};

// Three animals of a family, on one page.
class CattleFamilyDisplay : public Component
{
public:
    static void Describe(Fields<CattleFamilyDisplay>& fields);

    std::vector<Ref<CattleYardSlotDisplay>> slots;
};

class NotebookPopup : public BasePopup
{
public:
    static void Describe(Fields<NotebookPopup>& fields);

protected:
    void OnShow() override;
    void OnHide() override;

private:
    // A register and what it shows.
    struct Page
    {
        Ref<CategoryDisplay> category;
        std::function<void()> show;
        bool isCattle = false;
    };
    void AddPage(bool isCattle, const std::string& icon, std::string_view name, bool isNew, std::function<void()> show);
    void Open(int page);
    void ShowBuildings();
    void ShowItems(ItemType type);
    void ShowCattle(BiomeId biome);
    RecipeDisplay& GetCell(std::size_t index);
    void HideCells(std::size_t count);

    Needed<const Config> _config;
    Needed<CraftersService> _crafters;
    Needed<CattleYardService> _yards;
    Needed<ItemsService> _items;
    Needed<BuildingsService> _buildings;
    Needed<SettingsAssets> _settings;
    Needed<const Localization> _texts;
    Needed<Templates> _templates;

    Ref<GameObject> _craftingCategories, _cattleCategories, _recipeCells, _cattleCells;
    Ref<ScrollView> _recipes, _cattle;
    TemplateName _craftingCategory, _cattleCategory, _recipeCell, _cattleFamily;
    TemplateName _blankPage;   // opposite the last family
    TemplateName _allHomePage; // there instead, once nobody is missing

    std::vector<Page> _pages;
    std::vector<std::string> _recipesShown;
    std::vector<BuildingId> _buildingsShown;
    std::vector<NonPlayerEntityId> _cattleShown;
};
