// The crafters of the ranch: the workbench, the caretakers, Hob the smith. Each makes one thing at a time, as many of
// it as the player has paid for, in real time, also while the game is closed. What is ready waits there until it is
// taken.
//
//     if (crafters.Craft(recipe).IsOk()) …       // takes the material and begins, or says what is lacking
#pragma once

#include "engine/base/Scope.hpp"
#include "game/contracts/Crafting.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/Locks.hpp"
#include "game/contracts/Payment.hpp"
#include "game/core/time/CountdownTimer.hpp"

#include <span>

class BuildingsService;
class Config;
class IStatsService;
class ItemsService;
class LevelProgressionService;
class SaddlebagService;
struct CrafterRow;
struct ItemCraftingData;

// What one crafter can make, and how many of it at once.
struct CraftingRecipeStackInfo
{
    CrafterId crafterId;
    const CraftingRecipeRow* recipe;
    int stackAmount = 1;                   // chosen by the player; of a job, as many as are made or wait
    std::vector<ItemAmount> ingredients{}; // for one; without items that the tables do not know
    // Once open, they stay open.
    bool isLevelUnlocked = false;
    bool isBuildingUpgradeUnlocked = false;

    bool IsUnlocked() const { return isLevelUnlocked && isBuildingUpgradeUnlocked; }
};

struct CrafterInfo : Owner
{
    CrafterInfo(DelayedCalls& calls, const ITimeProviderService& calendar) : timer(calls, calendar) {}

    const CrafterRow* row = nullptr;
    std::vector<CraftingRecipeStackInfo> recipes; // in the order of the balance
    bool isFeatureUnlocked = false;

    // Something of it is other than before: a job and its size, what waits, what is new, whether it is open.
    Signal<> changed;

    // Where the workshop was left, for as long as the game runs.
    CrafterCategory shownCategory = CrafterCategory::None;
    ItemId shownItem = ItemId::None;

    CountdownTimer timer; // of the running job
    float jobSeconds = 0; // that it takes in all
};

class CraftersService : public Owner
{
public:
    void Initialize();
    void OnApplication(ApplicationNotice notice);

    // --- who makes what. Null for what the balance does not know.
    CrafterInfo* FindCrafter(CrafterId crafter) const;
    CraftingRecipeStackInfo* FindRecipe(CrafterId crafter, std::string_view recipe) const;
    // The first that makes it, by the numbers of the crafters.
    CraftingRecipeStackInfo* FindRecipe(ItemId item) const;
    std::vector<CraftingRecipeStackInfo*> GetRecipes(CrafterId crafter, CrafterCategory category) const;
    std::vector<CraftingRecipeStackInfo*> GetRecipes(ItemType type) const;

    // --- making it, as many as its stack says
    float GetCraftingSeconds(const CraftingRecipeStackInfo& stack) const;
    bool HasIngredients(const CraftingRecipeStackInfo& stack) const;
    Refusal CanCraft(const CraftingRecipeStackInfo& stack) const;
    Refusal Craft(const CraftingRecipeStackInfo& stack);
    Terms GetTerms(const CraftingRecipeStackInfo& stack) const;
    void SetStackAmount(CraftingRecipeStackInfo& stack, int amount) const; // at least 1

    bool IsCrafting(CrafterId crafter) const;
    bool IsCrafting(CrafterId crafter, CrafterCategory category) const;
    bool IsCrafting(const CraftingRecipeStackInfo& stack) const;
    float GetCraftingProgress(CrafterId crafter) const; // 0 to 1
    // Ends the running job at once, for so much a minute.
    Terms GetSkipTerms(CrafterId crafter) const;
    Refusal Skip(CrafterId crafter);

    // --- taking what is ready. It goes to the saddlebag; what finds no room there waits on.
    int CountReady(const CraftingRecipeStackInfo& stack) const;
    // Its material is spent: it is being made, or waits to be claimed.
    bool IsPaid(const CraftingRecipeStackInfo& stack) const { return IsCrafting(stack) || CountReady(stack) > 0; }
    bool IsAnyReady(CrafterId crafter) const;
    int Claim(CraftingRecipeStackInfo& stack); // how many were taken

    // --- what has opened while the game ran, and was not looked at yet
    bool IsNewInWorkshop(const CraftingRecipeStackInfo& stack) const;
    bool IsNewInNotebook(const CraftingRecipeStackInfo& stack) const;
    bool IsAnyNewInWorkshop(CrafterId crafter) const;
    bool IsAnyNewInNotebook() const;
    void MarkSeenInWorkshop(CrafterId crafter, std::span<const CrafterCategory> categories);
    void MarkSeenInNotebook(std::span<const std::string> recipes);
    Signal<> newInNotebookChanged;
    int shownNotebookPage = 0; // where it was left, for as long as the game runs

private:
    void AddCrafter(const CrafterRow& row);
    void ForgetUnknownRecipes();
    void Resume(CrafterInfo& crafter);
    void StartTimer(CrafterInfo& crafter, const DateTime& start);
    void Complete(CrafterId crafter);
    void OpenLocks(CraftingRecipeStackInfo& stack) const;
    void UpdateLocks();

    void OnStarted(const CraftingStartedEvent& event);
    void OnFinished(const CraftingFinishedEvent& event);
    void OnExperienceChanged(const ExperienceChangedEvent& event);
    void OnUnlocked(const UnlockableIdUnlockedEvent& event);

    Needed<ItemCraftingData> _record;
    Needed<const Config> _config;
    Needed<ItemsService> _items;
    Needed<SaddlebagService> _saddlebag;
    Needed<LevelProgressionService> _levels;
    Needed<BuildingsService> _buildings;
    Needed<IStatsService> _stats;
    Needed<IPaymentService> _payments;
    Needed<DelayedCalls> _calls;
    Needed<ITimeProviderService> _calendar;
    Needed<EventManager> _events;
    std::vector<std::unique_ptr<CrafterInfo>> _crafters;
};
