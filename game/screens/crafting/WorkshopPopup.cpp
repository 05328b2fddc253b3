#include "game/screens/crafting/WorkshopPopup.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"
#include "game/screens/crafting/CrafterCategorySettings.hpp"
#include "game/screens/crafting/CraftingRecipeDetailsDisplay.hpp"
#include "game/ui/LockBadge.hpp"

namespace
{
constexpr float ClaimTime = 0.45f; // seconds, until what was claimed has left the bench
}

void RecipeBadges::Show(bool isAnyNew, bool isAnyDone) const
{
    isDone->SetActive(isAnyDone);
    isNew->SetActive(isAnyNew && !isAnyDone);
}

void RecipeBadges::Describe(Fields<RecipeBadges>& fields)
{
    fields.Add<&RecipeBadges::isNew>("new");
    fields.Add<&RecipeBadges::isDone>("done");
}

// --- a tab

void CraftingRecipeCategoryTab::Describe(Fields<CraftingRecipeCategoryTab>& fields)
{
    fields.Add<&CraftingRecipeCategoryTab::_states>("states");
    fields.Add<&CraftingRecipeCategoryTab::_icon>("icon");
    fields.Add<&CraftingRecipeCategoryTab::_button>("button");
    fields.Add<&CraftingRecipeCategoryTab::_arrow>("arrow");
    fields.Add<&CraftingRecipeCategoryTab::_badges>("badges");
}

void CraftingRecipeCategoryTab::Setup(CrafterId crafter, CrafterCategory category, std::function<void()> choose)
{
    _crafter = crafter;
    _category = category;
    if (const auto* const look = _settings->Get<CrafterCategorySettings>().categories.Find(category))
        _icon->SetSprite(look->icon.name);
    _button->tapped.Listen(*this, std::move(choose));
    SetSelected(false);
    UpdateBadges();
}

void CraftingRecipeCategoryTab::SetSelected(bool isSelected)
{
    _states->SetState(isSelected ? CraftingRecipeCategoryState::Selected : CraftingRecipeCategoryState::Unselected);
}

void CraftingRecipeCategoryTab::UpdateBadges()
{
    const auto recipes = _crafters->GetRecipes(_crafter, _category);
    _badges.Show(std::ranges::any_of(recipes, [this](const auto* stack) { return _crafters->IsNewInWorkshop(*stack); }),
                 std::ranges::any_of(recipes, [this](const auto* stack) { return _crafters->CountReady(*stack) > 0; }));
}

// --- a recipe

void CraftingRecipeDisplay::Describe(Fields<CraftingRecipeDisplay>& fields)
{
    fields.Add<&CraftingRecipeDisplay::_states>("states");
    fields.Add<&CraftingRecipeDisplay::_icon>("icon");
    fields.Add<&CraftingRecipeDisplay::_button>("button");
    fields.Add<&CraftingRecipeDisplay::_chosen>("chosen");
    fields.Add<&CraftingRecipeDisplay::_timer>("timer");
    fields.Add<&CraftingRecipeDisplay::_levelLock>("levelLock");
    fields.Add<&CraftingRecipeDisplay::_buildingLock>("buildingLock");
    fields.Add<&CraftingRecipeDisplay::_badges>("badges");
}

void CraftingRecipeDisplay::Setup(CraftingRecipeStackInfo& stack, std::function<void()> choose)
{
    _stack = &stack;
    _button->tapped.Listen(*this, std::move(choose));
    _icon->Setup(NameOf(stack.recipe->itemId));
    _levelLock->Setup(stack.recipe->levelLock);
    _buildingLock->Setup(stack.recipe->buildingUpgradeLock);
    Refresh();
}

CraftingRecipeDisplayState CraftingRecipeDisplay::GetState() const
{
    if (!_stack->isLevelUnlocked)
        return CraftingRecipeDisplayState::LevelLocked;
    if (!_stack->isBuildingUpgradeUnlocked)
        return CraftingRecipeDisplayState::BuildingUpgradeLocked;
    return _crafters->IsPaid(*_stack) || _crafters->HasIngredients(*_stack)
               ? CraftingRecipeDisplayState::SufficientIngredients
               : CraftingRecipeDisplayState::InsufficientIngredients;
}

void CraftingRecipeDisplay::Refresh()
{
    _states->SetState(GetState());
    _badges.Show(_crafters->IsNewInWorkshop(*_stack), _crafters->CountReady(*_stack) > 0);
    UpdateCraftingTimer();
}

void CraftingRecipeDisplay::UpdateCraftingTimer()
{
    const bool isCrafting = _crafters->IsCrafting(*_stack);
    _timer->GetObject().SetActive(isCrafting);
    if (isCrafting)
        _timer->SetPart(_crafters->GetCraftingProgress(_stack->crafterId));
}

// --- the window

void WorkshopPopup::Describe(Fields<WorkshopPopup>& fields)
{
    fields.Add<&WorkshopPopup::_title>("title");
    fields.Add<&WorkshopPopup::_tabs>("tabs");
    fields.Add<&WorkshopPopup::_cells>("cells");
    fields.Add<&WorkshopPopup::_tab>("tab");
    fields.Add<&WorkshopPopup::_cell>("cell");
    fields.Add<&WorkshopPopup::_details>("details");
}

void WorkshopPopup::OnShow()
{
    _crafter = _crafters->FindCrafter(GetPayload().crafterId);
    if (!_crafter || _crafter->row->craftingRecipeCategories.empty())
        return Hide();
    _title->SetText(_texts->Get(_crafter->row->nameIdentifier));
    FindWanted();
    // Who does not know the tabs yet finds it by the arrow.
    if (_wanted && _record->wereWorkshopTabsIntroduced)
        _crafter->shownCategory = _wanted->recipe->crafterCategory;
    const auto& categories = _crafter->row->craftingRecipeCategories;
    for (const CrafterCategory category : categories)
    {
        auto& tab = _templates->Create<CraftingRecipeCategoryTab>(_tab, _tabs.Get());
        tab.Setup(_crafter->row->crafterId, category, [this, category] {
            if (category != _crafter->shownCategory)
                _crafter->shownItem = ItemId::None;
            SelectCategory(category);
        });
        tab.GetObject().SetName(std::string(NameOf(category)));
        _allTabs.push_back(&tab);
    }
    SelectCategory(Contains(categories, _crafter->shownCategory) ? _crafter->shownCategory : categories.front());

    _crafter->changed.AddListener<&WorkshopPopup::NoteChange>(this);
    _crafter->timer.GetSeconds().Bind<&WorkshopPopup::OnTime>(this, false);
    ListenTo<ItemAssignedEvent, ItemRemovedEvent>(*_events, *this, &WorkshopPopup::NoteChange);
    _events->AddListener<&WorkshopPopup::OnClaimed>(this);
}

void WorkshopPopup::OnHide()
{
    _crafters->MarkSeenInWorkshop(GetPayload().crafterId, _seen);
}

void WorkshopPopup::SelectCategory(CrafterCategory category)
{
    if (Contains(_seen, category) && _crafter->shownCategory == category)
        return;
    const bool isFirstLook = AddOnce(_seen, category);
    if (isFirstLook && _wanted && _wanted->recipe->crafterCategory == category)
    {
        _crafter->shownItem = _wanted->recipe->itemId;
        _crafters->SetStackAmount(*_wanted, CountWanted());
    }
    _crafter->shownCategory = category;
    for (const auto& tab : _allTabs)
        tab->SetSelected(tab->GetCategory() == category);
    _cells->DestroyChildren();
    _displays.clear();
    _selected = nullptr;
    for (CraftingRecipeStackInfo* const stack : _crafters->GetRecipes(_crafter->row->crafterId, category))
    {
        auto& display = _templates->Create<CraftingRecipeDisplay>(_cell, _cells.Get());
        display.Setup(*stack, [this, &display] { SelectRecipe(display); });
        display.SetSelected(false);
        display.GetObject().SetName(stack->recipe->id);
        _displays.push_back(&display);
    }
    const auto shown = std::ranges::find(_displays, _crafter->shownItem,
                                         [](const auto& display) { return display->GetStack().recipe->itemId; });
    if (!_displays.empty())
        SelectRecipe(shown == _displays.end() ? FindNextStep() : **shown);
    ShowTabHint();
}

// The first that is better than what he wears: what he can make already, or else what he works towards.
CraftingRecipeDisplay& WorkshopPopup::FindNextStep() const
{
    const auto isStep = [this](const auto& display) {
        const ItemInfo info = _items->GetInfo(display->GetStack().recipe->itemId);
        return info.IsEquipment() && _equipment->CountOwned(info.item->itemId) == 0 &&
               info.GetGearScore(0) > _equipment->GetInfo(info.item->itemSpecificType).GetGearScore(0);
    };
    const auto isOpenStep = [&isStep](const auto& display) {
        return display->GetStack().IsUnlocked() && isStep(display);
    };
    auto found = std::ranges::find_if(_displays, isOpenStep);
    if (found == _displays.end())
        found = std::ranges::find_if(_displays, isStep);
    return found == _displays.end() ? *_displays.front() : **found;
}

void WorkshopPopup::SelectRecipe(CraftingRecipeDisplay& display)
{
    if (_selected == &display)
        return;
    if (_selected)
        _selected->SetSelected(false);
    _selected = &display;
    display.SetSelected(true);
    _crafter->shownItem = display.GetStack().recipe->itemId;
    _details->Setup(display.GetStack());
}

void WorkshopPopup::Refresh()
{
    if (!_selected)
        return;
    for (const auto& tab : _allTabs)
        tab->UpdateBadges();
    for (const auto& display : _displays)
        display->Refresh();
    _details->Refresh();
}

void WorkshopPopup::Update()
{
    if (!_crafter || !_crafter->timer.IsRunning())
        return;
    for (const auto& display : _displays)
        display->UpdateCraftingTimer();
    if (_selected)
        _details->ShowProgress();
}

void WorkshopPopup::OnTime(double secondsLeft)
{
    if (_selected)
        _details->ShowTime(secondsLeft);
}

// --- the first time that a mission wants something from another tab, an arrow points at it

void WorkshopPopup::FindWanted()
{
    _recipeOfTask = FindRecipeOfTask();
    _wanted = FindRecipeOfPin();
    if (!_wanted)
        _wanted = _recipeOfTask;
}

CraftingRecipeStackInfo* WorkshopPopup::FindRecipeOfTask() const
{
    const PlayerTaskInfo* const task = _journey->GetCurrentPlayerTaskInfo();
    if (!task || task->IsComplete() || task->GetRow().playerTaskAction != PlayerTaskAction::ClaimItem ||
        task->GetRow().itemIds.empty())
        return nullptr;
    CraftingRecipeStackInfo* const stack = _crafters->FindRecipe(task->GetRow().itemIds.front());
    return stack && stack->crafterId == _crafter->row->crafterId ? stack : nullptr;
}

// What the pinned card lacks, if it is made here: first what is ready or being made, then what he has the material for.
CraftingRecipeStackInfo* WorkshopPopup::FindRecipeOfPin() const
{
    const auto pinned = _pins->FindPinnedData();
    if (!pinned)
        return nullptr;
    CraftingRecipeStackInfo* next = nullptr;
    int best = 0;
    for (const ItemAmount& missing : _items->FindMissing(pinned->ingredients))
    {
        CraftingRecipeStackInfo* const stack = _crafters->FindRecipe(missing.itemId);
        if (!stack || !stack->IsUnlocked() || stack->crafterId != _crafter->row->crafterId)
            continue;
        const int rank = _crafters->IsPaid(*stack) ? 3 : _items->FindMissing(stack->ingredients).empty() ? 2 : 1;
        if (rank > best)
        {
            next = stack;
            best = rank;
        }
    }
    return next;
}

// As many as he lacks and has the material for.
int WorkshopPopup::CountWanted() const
{
    if (!_wanted->recipe->queueAvailable)
        return 1;
    const ItemId item = _wanted->recipe->itemId;
    int amount = _journey->CountWanted(PlayerTaskAction::ClaimItem, item);
    if (const int missing = _pins->CountMissing(item); missing > 0)
        amount = missing;
    while (amount > 1 && !_items->FindMissing(_wanted->ingredients, amount).empty())
        --amount;
    return std::max(amount, 1);
}

// Once something was claimed, the next part that can be made takes its place on the bench.
void WorkshopPopup::ShowNextOfPin()
{
    CraftingRecipeStackInfo* const next = FindRecipeOfPin();
    if (!next || next == &_selected->GetStack() || _crafters->IsCrafting(next->crafterId) ||
        !_items->FindMissing(next->ingredients).empty())
        return;
    _wanted = next;
    _crafter->shownItem = next->recipe->itemId;
    _crafters->SetStackAmount(*next, CountWanted());
    SelectCategory(next->recipe->crafterCategory);
    const auto shown = std::ranges::find(_displays, next, [](const auto& display) { return &display->GetStack(); });
    if (shown != _displays.end())
        SelectRecipe(**shown);
}

void WorkshopPopup::ShowTabHint()
{
    const bool isNeeded = _recipeOfTask && !_record->wereWorkshopTabsIntroduced &&
                          _crafter->shownCategory != _recipeOfTask->recipe->crafterCategory;
    for (const auto& tab : _allTabs)
        tab->SetHinted(isNeeded && tab->GetCategory() == _recipeOfTask->recipe->crafterCategory);
}

void WorkshopPopup::OnClaimed(const CraftingRecipeClaimedEvent& event)
{
    _calls->In(*this, Clock::Frame, ClaimTime, [this, claimed = _selected] {
        if (_selected != claimed)
            return;
        FindWanted();
        if (_wanted == &claimed->GetStack()) // he lacks more of the same
            _crafters->SetStackAmount(*_wanted, CountWanted());
        else
            ShowNextOfPin();
    });
    if (!_recipeOfTask || event.craftingRecipeId != _recipeOfTask->recipe->id)
        return;
    if (_recipeOfTask->recipe->crafterCategory != _crafter->row->craftingRecipeCategories.front())
        _record->wereWorkshopTabsIntroduced = true;
    ShowTabHint();
}
