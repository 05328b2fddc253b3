// The window of a crafter: tabs for what he makes, a cell for each recipe, and the chosen one in full. It opens where
// it was left.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/scene/Refreshing.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/Items.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/progression/CraftersService.hpp"
#include "game/ui/UiArrowHint.hpp"

class AddressableImage;
class BuildingUpgradeLockDisplay;
class Button;
class CraftingRecipeDetailsDisplay;
class LevelLockDisplay;
class EquipmentService;
class ItemsService;
class Localization;
class PlayerJourneyService;
class RecipeGameplayUIService;
class ProgressBar;
class SettingsAssets;
class UiImage;
class UiStates;
class UiText;
struct ProgressionData;

DEFINE_ENUM(CraftingRecipeCategoryState, Unselected, Selected);
DEFINE_ENUM(CraftingRecipeDisplayState, LevelLocked, BuildingUpgradeLocked, InsufficientIngredients,
            SufficientIngredients);

// Something new, or something ready: the second goes before the first.
struct RecipeBadges
{
    Ref<GameObject> isNew, isDone;

    void Show(bool isAnyNew, bool isAnyDone) const;
    static void Describe(Fields<RecipeBadges>& fields);
};

class CraftingRecipeCategoryTab : public Component
{
public:
    static void Describe(Fields<CraftingRecipeCategoryTab>& fields);

    void Setup(CrafterId crafter, CrafterCategory category, std::function<void()> choose);
    CrafterCategory GetCategory() const { return _category; }
    void SetSelected(bool isSelected);
    void SetHinted(bool isHinted) { _arrow->SetShown(isHinted); }
    void UpdateBadges();

private:
    Needed<CraftersService> _crafters;
    Needed<SettingsAssets> _settings;
    Ref<UiStates> _states;
    Ref<UiImage> _icon;
    Ref<Button> _button;
    Ref<UiArrowHint> _arrow;
    RecipeBadges _badges;
    CrafterId _crafter = CrafterId::None;
    CrafterCategory _category = CrafterCategory::None;
};

class CraftingRecipeDisplay : public Component
{
public:
    static void Describe(Fields<CraftingRecipeDisplay>& fields);

    void Setup(CraftingRecipeStackInfo& stack, std::function<void()> choose);
    CraftingRecipeStackInfo& GetStack() const { return *_stack; }
    void SetSelected(bool isSelected) { _chosen->SetActive(isSelected); }
    void Refresh();
    void UpdateCraftingTimer();

private:
    CraftingRecipeDisplayState GetState() const;

    Needed<CraftersService> _crafters;
    CraftingRecipeStackInfo* _stack = nullptr;
    Ref<UiStates> _states;
    Ref<AddressableImage> _icon;
    Ref<Button> _button;
    Ref<GameObject> _chosen;
    Ref<ProgressBar> _timer;
    Ref<LevelLockDisplay> _levelLock;
    Ref<BuildingUpgradeLockDisplay> _buildingLock;
    RecipeBadges _badges;
};

class WorkshopPopup : public Refreshing<Popup<WorkshopPopupPayload>>
{
public:
    static void Describe(Fields<WorkshopPopup>& fields);

protected:
    void OnShow() override;
    void OnHide() override;
    void Update() override;
    void Refresh() override;

private:
    void OnTime(double secondsLeft);
    void OnClaimed(const CraftingRecipeClaimedEvent& event);

    void SelectCategory(CrafterCategory category);
    CraftingRecipeDisplay& FindNextStep() const;
    void SelectRecipe(CraftingRecipeDisplay& display);
    CraftingRecipeStackInfo* FindRecipeOfTask() const;
    CraftingRecipeStackInfo* FindRecipeOfPin() const;
    int CountWanted() const;
    void FindWanted();
    void ShowNextOfPin();
    void ShowTabHint();

    Needed<CraftersService> _crafters;
    Needed<ProgressionData> _record;
    Needed<PlayerJourneyService> _journey;
    Needed<const RecipeGameplayUIService> _pins;
    Needed<const ItemsService> _items;
    Needed<const EquipmentService> _equipment;
    Needed<const Localization> _texts;
    Needed<Templates> _templates;
    Needed<EventManager> _events;
    Needed<DelayedCalls> _calls;

    Ref<UiText> _title;
    Ref<GameObject> _tabs, _cells;
    TemplateName _tab, _cell;
    Ref<CraftingRecipeDetailsDisplay> _details;

    CrafterInfo* _crafter = nullptr;
    CraftingRecipeStackInfo* _recipeOfTask = nullptr; // that the current mission wants to be taken
    CraftingRecipeStackInfo* _wanted = nullptr;       // that he most likely came for
    std::vector<Ref<CraftingRecipeCategoryTab>> _allTabs;
    std::vector<Ref<CraftingRecipeDisplay>> _displays;
    Ref<CraftingRecipeDisplay> _selected;
    std::vector<CrafterCategory> _seen;
};
