// The chosen recipe of a workshop: what it is, what it takes, and the buttons to make, hasten and take it.
#pragma once

#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Tweens.hpp"
#include "game/progression/CraftersService.hpp"

class Button;
class BuildingUpgradeLockDisplay;
class CostButton;
class ItemInfoDisplay;
class LevelLockDisplay;
class ItemsService;
class Localization;
class ProgressBar;
class RecipeIngredientList;
class RecipeTrackSelector;
class UiStates;
class UiText;

DEFINE_ENUM(CraftingRecipeDetailsState, LevelLocked, BuildingUpgradeLocked, Unlocked, UnlockedWithStack, Crafting,
            CraftingOther, ReadyToClaim);
DEFINE_ENUM(CrafterWorkState, Idle, Working); // who stands in the picture

class CraftingRecipeDetailsDisplay : public Component
{
public:
    static void Describe(Fields<CraftingRecipeDetailsDisplay>& fields);

    void Setup(CraftingRecipeStackInfo& stack);
    // The crafter, or what the player has, is other than before.
    void Refresh();
    void ShowTime(double secondsLeft); // once a second
    void ShowProgress();               // once a frame

protected:
    void Awake() override;
    void Update() override;

private:
    CraftingRecipeDetailsState GetState() const;
    std::string WithAmount(const char* key) const;
    void AddRecipeToStack() { ChangeAmount(1); }
    void RemoveRecipeFromStack() { ChangeAmount(-1); }
    void ChangeAmount(int by);
    void BeginHold();
    void Craft();
    void Claim();

    Needed<CraftersService> _crafters;
    Needed<const Clocks> _clocks;
    Needed<const ItemsService> _items;
    Needed<const Localization> _texts;
    Needed<Feedbacks> _feedbacks;
    Needed<Tweens> _tweens;
    CraftingRecipeStackInfo* _stack = nullptr;
    float _heldSeconds = 0; // that a finger has been on "more" or "less", since the last step
    bool _wasHeld = false;  // it has counted already when the finger goes
    int _paidMinutes = 0;   // that the price of skipping stands for

    Ref<UiStates> _states, _scene, _worker;
    Ref<ItemInfoDisplay> _info;
    Ref<GameObject> _item; // drops onto the anvil
    Ref<RecipeIngredientList> _ingredients;
    Ref<RecipeTrackSelector> _track;
    Ref<CostButton> _craft, _skip;
    Ref<Button> _claim, _more, _less;
    Ref<UiText> _craftingTime, _claimText, _timerText, _busyText;
    Ref<ProgressBar> _timer;
    Ref<LevelLockDisplay> _levelLock;
    Ref<BuildingUpgradeLockDisplay> _buildingLock;
    NameIn<Feedbacks> _craftEffect, _claimEffect;
    Tween _drop;
};
