#include "game/progression/CraftersService.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Rounding.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/settings/HomeSettings.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/record/ItemCraftingData.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"
#include "game/progression/LevelProgressionService.hpp"
#include "game/progression/buildings/BuildingsService.hpp"

// --- the start

void CraftersService::Initialize()
{
    for (const CrafterRow& row : _config->crafters)
        AddCrafter(row);
    std::ranges::sort(_crafters, {}, [](const auto& crafter) { return crafter->row->crafterId; });
    ForgetUnknownRecipes();
    _events->AddListener<&CraftersService::OnStarted>(this);
    _events->AddListener<&CraftersService::OnFinished>(this);
    _events->AddListener<&CraftersService::OnExperienceChanged>(this);
    ListenTo<BuildingUpgradedEvent>(*_events, *this, &CraftersService::UpdateLocks);
    _events->AddListener<&CraftersService::OnUnlocked>(this);
    for (const auto& crafter : _crafters)
        Resume(*crafter);
}

void CraftersService::AddCrafter(const CrafterRow& row)
{
    _record->AddCrafter(row.crafterId);
    CrafterInfo& crafter = *_crafters.emplace_back(std::make_unique<CrafterInfo>(*_calls, *_calendar));
    crafter.row = &row;
    crafter.isFeatureUnlocked = _levels->IsUnlockableUnlocked(row.unlockableId);
    crafter.timer.countdownCompleted.Listen(*this, [this, id = row.crafterId] { Complete(id); });

    const CraftingRecipeStack* const running = _record->FindRunning(row.crafterId);
    for (const CraftingRecipeRow* recipe : _config->GetRecipes(row.crafterId))
    {
        if (!_items->GetInfo(recipe->itemId))
            continue;
        CraftingRecipeStackInfo& stack = crafter.recipes.emplace_back(row.crafterId, recipe);
        std::ranges::copy_if(recipe->ingredients, std::back_inserter(stack.ingredients),
                             [this](const ItemAmount& item) { return bool(_items->GetInfo(item.itemId)); });
        const bool isRunning = running && running->craftingRecipeId == recipe->id;
        stack.stackAmount = std::max(isRunning ? running->amount : CountReady(stack), 1);
        OpenLocks(stack);
    }
}

// Another balance may have come from the server.
void CraftersService::ForgetUnknownRecipes()
{
    ItemCraftingData& record = *_record;
    for (const auto& crafter : _crafters)
    {
        const CrafterId id = crafter->row->crafterId;
        std::erase_if(record.newUnseenCraftingRecipesByCrafterId[id],
                      [&](const std::string& recipe) { return !FindRecipe(id, recipe); });
        const CraftingRecipeStack* const running = record.FindRunning(id);
        if (!running || FindRecipe(id, running->craftingRecipeId))
            continue;
        Log::Warning("The balance has no recipe \"{}\" any more. What the {} was making waits in the record.",
                     running->craftingRecipeId, NameOf(id));
        record.Complete(id);
    }
    std::erase_if(record.newUnseenCraftingRecipesNotebook, [this](const std::string& recipe) {
        return std::ranges::none_of(_crafters,
                                    [&](const auto& crafter) { return FindRecipe(crafter->row->crafterId, recipe); });
    });
}

// The calendar may have been ahead when the job began: it then begins now.
void CraftersService::Resume(CrafterInfo& crafter)
{
    const CrafterId id = crafter.row->crafterId;
    if (!_record->FindRunning(id))
        return;
    DateTime& start = _record->craftingStartTimeByCrafterId[id];
    start = std::min(start, _calendar->GetCurrentDateTimeUtc());
    StartTimer(crafter, start);
}

void CraftersService::OnApplication(ApplicationNotice notice)
{
    if (notice != ApplicationNotice::Resume)
        return;
    for (const auto& crafter : _crafters)
        if (_record->craftingStartTimeByCrafterId[crafter->row->crafterId] > _calendar->GetCurrentDateTimeUtc())
            Resume(*crafter);
}

// --- look-ups

CrafterInfo* CraftersService::FindCrafter(CrafterId crafter) const
{
    const auto found = std::ranges::find(_crafters, crafter, [](const auto& info) { return info->row->crafterId; });
    return found == _crafters.end() ? nullptr : found->get();
}

CraftingRecipeStackInfo* CraftersService::FindRecipe(CrafterId crafter, std::string_view recipe) const
{
    CrafterInfo* const info = FindCrafter(crafter);
    if (!info)
        return nullptr;
    const auto found = std::ranges::find(info->recipes, recipe, [](const auto& stack) { return stack.recipe->id; });
    return found == info->recipes.end() ? nullptr : &*found;
}

CraftingRecipeStackInfo* CraftersService::FindRecipe(ItemId item) const
{
    for (const auto& crafter : _crafters)
        for (CraftingRecipeStackInfo& stack : crafter->recipes)
            if (stack.recipe->itemId == item)
                return &stack;
    return nullptr;
}

std::vector<CraftingRecipeStackInfo*> CraftersService::GetRecipes(CrafterId crafter, CrafterCategory category) const
{
    std::vector<CraftingRecipeStackInfo*> stacks;
    if (CrafterInfo* const info = FindCrafter(crafter))
        for (CraftingRecipeStackInfo& stack : info->recipes)
            if (stack.recipe->crafterCategory == category)
                stacks.push_back(&stack);
    return stacks;
}

std::vector<CraftingRecipeStackInfo*> CraftersService::GetRecipes(ItemType type) const
{
    std::vector<CraftingRecipeStackInfo*> stacks;
    for (const auto& crafter : _crafters)
        for (CraftingRecipeStackInfo& stack : crafter->recipes)
            if (_items->GetInfo(stack.recipe->itemId).item->itemType == type)
                stacks.push_back(&stack);
    return stacks;
}

// --- crafting

float CraftersService::GetCraftingSeconds(const CraftingRecipeStackInfo& stack) const
{
    const float one = stack.recipe->craftingTime.seconds * _stats->GetCraftingSpeedMultiplier();
    return one * static_cast<float>(stack.stackAmount);
}

void CraftersService::SetStackAmount(CraftingRecipeStackInfo& stack, int amount) const
{
    if (IsPaid(stack))
        return;
    stack.stackAmount = std::max(amount, 1);
    FindCrafter(stack.crafterId)->changed.Notify();
}

Terms CraftersService::GetTerms(const CraftingRecipeStackInfo& stack) const
{
    Terms terms{.why = {RewardChangeReason::Default, stack.recipe->id}};
    const CrafterInfo& crafter = *FindCrafter(stack.crafterId);
    if (!_levels->IsUnlockableUnlocked(crafter.row->unlockableId) || !stack.IsUnlocked())
        terms.refusal = {RefusalReason::Locked};
    else if (IsCrafting(stack.crafterId))
        terms.refusal = {RefusalReason::Busy, crafter.row->busyIdentifier.c_str()};
    else if (CountReady(stack) > 0)
        terms.refusal = {RefusalReason::Busy};
    for (const ItemAmount& item : stack.ingredients)
        terms.cost.ingredients.push_back(
            {item.itemId, SaturateToInt(static_cast<std::int64_t>(item.amount) * stack.stackAmount)});
    return terms;
}

bool CraftersService::HasIngredients(const CraftingRecipeStackInfo& stack) const
{
    return _items->FindMissing(stack.ingredients, stack.stackAmount).empty();
}

Refusal CraftersService::CanCraft(const CraftingRecipeStackInfo& stack) const
{
    return _payments->CanPay(GetTerms(stack));
}

Refusal CraftersService::Craft(const CraftingRecipeStackInfo& stack)
{
    return _payments->Pay(
        *this, [this, &stack] { return GetTerms(stack); },
        [this, &stack](const Cost&) {
            _record->Start(stack.crafterId, {stack.recipe->id, stack.stackAmount}, _calendar->GetCurrentDateTimeUtc());
            _events->Raise(CraftingStartedEvent{stack.crafterId, *stack.recipe, stack.stackAmount});
        });
}

void CraftersService::StartTimer(CrafterInfo& crafter, const DateTime& start)
{
    const CrafterId id = crafter.row->crafterId;
    crafter.jobSeconds = GetCraftingSeconds(*FindRecipe(id, _record->FindRunning(id)->craftingRecipeId));
    crafter.timer.Init(start.AddSeconds(crafter.jobSeconds));
}

void CraftersService::OnStarted(const CraftingStartedEvent& event)
{
    CrafterInfo& crafter = *FindCrafter(event.crafterId);
    StartTimer(crafter, _record->craftingStartTimeByCrafterId[event.crafterId]);
    crafter.changed.Notify();
}

void CraftersService::Complete(CrafterId crafter)
{
    const CraftingRecipeStack* const running = _record->FindRunning(crafter);
    if (!running)
        return;
    const CraftingRecipeStackInfo& stack = *FindRecipe(crafter, running->craftingRecipeId);
    _record->Complete(crafter);
    _events->Raise(CraftingFinishedEvent{crafter, *stack.recipe, stack.stackAmount});
}

void CraftersService::OnFinished(const CraftingFinishedEvent& event)
{
    CrafterInfo& crafter = *FindCrafter(event.crafterId);
    crafter.timer.Complete(CountdownTimer::Callbacks::None);
    crafter.changed.Notify();
}

bool CraftersService::IsCrafting(CrafterId crafter) const
{
    return _record->FindRunning(crafter) != nullptr;
}

bool CraftersService::IsCrafting(CrafterId crafter, CrafterCategory category) const
{
    const CraftingRecipeStack* const running = _record->FindRunning(crafter);
    const CraftingRecipeStackInfo* const stack = running ? FindRecipe(crafter, running->craftingRecipeId) : nullptr;
    return stack && stack->recipe->crafterCategory == category;
}

bool CraftersService::IsCrafting(const CraftingRecipeStackInfo& stack) const
{
    const CraftingRecipeStack* const running = _record->FindRunning(stack.crafterId);
    return running && running->craftingRecipeId == stack.recipe->id;
}

float CraftersService::GetCraftingProgress(CrafterId crafter) const
{
    const CrafterInfo* const info = FindCrafter(crafter);
    if (!info || info->jobSeconds <= 0)
        return 0;
    return static_cast<float>(std::clamp(1 - info->timer.GetExactSeconds() / info->jobSeconds, 0.0, 1.0));
}

Terms CraftersService::GetSkipTerms(CrafterId crafter) const
{
    const CraftingRecipeStack* const running = _record->FindRunning(crafter);
    const CrafterInfo* const info = FindCrafter(crafter);
    if (!running || !info)
        return {.refusal = {RefusalReason::NotThere}};
    const int minutes = std::max(ToInteger32(std::ceil(info->timer.GetSeconds().GetValue() / 60)), 1);
    return {.cost = {.price = _config->homeSettings.craftSkipMinuteCost.Times(minutes)},
            .why = {RewardChangeReason::SkipMaterialProduction, running->craftingRecipeId}};
}

Refusal CraftersService::Skip(CrafterId crafter)
{
    return _payments->Pay(
        *this, [this, crafter] { return GetSkipTerms(crafter); }, [this, crafter](const Cost&) { Complete(crafter); });
}

// --- what is ready

int CraftersService::CountReady(const CraftingRecipeStackInfo& stack) const
{
    return _record->CountReady(stack.crafterId, stack.recipe->id);
}

bool CraftersService::IsAnyReady(CrafterId crafter) const
{
    const CrafterInfo* const info = FindCrafter(crafter);
    return info && std::ranges::any_of(info->recipes, [this](const auto& stack) { return CountReady(stack) > 0; });
}

int CraftersService::Claim(CraftingRecipeStackInfo& stack)
{
    const int ready = CountReady(stack);
    if (ready == 0)
        return 0;
    const int claimed = _events->Together([&] {
        const int left = _saddlebag->Add({stack.recipe->itemId, ready, 0}, ItemTransactionReason::Claim, true);
        const int taken = _record->Claim(stack.crafterId, stack.recipe->id, ready - left);
        stack.stackAmount = std::max(left, 1);
        if (left == 0)
            _events->Raise(CraftingRecipeClaimedEvent{stack.recipe->id, stack.recipe->itemId, taken});
        else
            _events->Ask(ShowToastMessageEvent{ItemsService::GetFullText(ItemContainerType::Saddlebag)});
        return taken;
    });
    FindCrafter(stack.crafterId)->changed.Notify();
    return claimed;
}

// --- what is open, new

void CraftersService::OnUnlocked(const UnlockableIdUnlockedEvent& event)
{
    for (const auto& crafter : _crafters)
        if (crafter->row->unlockableId == event.unlockableId && !std::exchange(crafter->isFeatureUnlocked, true))
            crafter->changed.Notify();
}

void CraftersService::OnExperienceChanged(const ExperienceChangedEvent& event)
{
    if (event.IsLevelUp())
        UpdateLocks();
}

void CraftersService::OpenLocks(CraftingRecipeStackInfo& stack) const
{
    stack.isLevelUnlocked = stack.isLevelUnlocked || _levels->IsUnlocked(stack.recipe->levelLock);
    stack.isBuildingUpgradeUnlocked =
        stack.isBuildingUpgradeUnlocked || !_buildings->IsBuildingUpgradeLocked(stack.recipe->buildingUpgradeLock);
}

void CraftersService::UpdateLocks()
{
    for (const auto& crafter : _crafters)
    {
        bool isAnyNew = false;
        for (CraftingRecipeStackInfo& stack : crafter->recipes)
        {
            if (stack.IsUnlocked())
                continue;
            OpenLocks(stack);
            if (!stack.IsUnlocked())
                continue;
            AddOnce(_record->newUnseenCraftingRecipesByCrafterId[stack.crafterId], stack.recipe->id);
            AddOnce(_record->newUnseenCraftingRecipesNotebook, stack.recipe->id);
            isAnyNew = true;
        }
        if (!isAnyNew)
            continue;
        crafter->changed.Notify();
        newInNotebookChanged.Notify();
    }
}

bool CraftersService::IsNewInWorkshop(const CraftingRecipeStackInfo& stack) const
{
    return Contains(_record->newUnseenCraftingRecipesByCrafterId[stack.crafterId], stack.recipe->id);
}

bool CraftersService::IsNewInNotebook(const CraftingRecipeStackInfo& stack) const
{
    return Contains(_record->newUnseenCraftingRecipesNotebook, stack.recipe->id);
}

bool CraftersService::IsAnyNewInWorkshop(CrafterId crafter) const
{
    const auto* const recipes = _record->newUnseenCraftingRecipesByCrafterId.Find(crafter);
    return recipes && !recipes->empty();
}

bool CraftersService::IsAnyNewInNotebook() const
{
    return !_record->newUnseenCraftingRecipesNotebook.empty();
}

void CraftersService::MarkSeenInWorkshop(CrafterId crafter, std::span<const CrafterCategory> categories)
{
    CrafterInfo* const info = FindCrafter(crafter);
    if (!info)
        return;
    std::erase_if(_record->newUnseenCraftingRecipesByCrafterId[crafter], [&](const std::string& recipe) {
        return std::ranges::find(categories, FindRecipe(crafter, recipe)->recipe->crafterCategory) != categories.end();
    });
    info->changed.Notify();
}

void CraftersService::MarkSeenInNotebook(std::span<const std::string> recipes)
{
    std::erase_if(_record->newUnseenCraftingRecipesNotebook,
                  [&](const std::string& recipe) { return std::ranges::find(recipes, recipe) != recipes.end(); });
    newInNotebookChanged.Notify();
}
