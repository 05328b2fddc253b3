#include "game/screens/crafting/CraftingRecipeDetailsDisplay.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/core/format/TimeFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/screens/items/ItemInfoPopup.hpp"
#include "game/ui/CostButton.hpp"
#include "game/ui/LockBadge.hpp"
#include "game/ui/RecipeIngredientDisplay.hpp"
#include "game/ui/RecipeTrackSelector.hpp"

namespace
{
constexpr float HoldTime = 0.4f, StepTime = 0.07f; // seconds
constexpr float DropHeight = 70, DropTime = 0.45f;
constexpr Vector2 ToWorker{-124, -40}; // from above the bench
constexpr float TakingTime = 0.4f, TakenSize = 0.3f;
} // namespace

void CraftingRecipeDetailsDisplay::Describe(Fields<CraftingRecipeDetailsDisplay>& fields)
{
    using D = CraftingRecipeDetailsDisplay;
    fields.Add<&D::_states>("states");
    fields.Add<&D::_scene>("scene");
    fields.Add<&D::_worker>("worker");
    fields.Add<&D::_info>("info");
    fields.Add<&D::_item>("item");
    fields.Add<&D::_ingredients>("ingredients");
    fields.Add<&D::_track>("track");
    fields.Add<&D::_craft>("craft");
    fields.Add<&D::_skip>("skip");
    fields.Add<&D::_claim>("claim");
    fields.Add<&D::_more>("more");
    fields.Add<&D::_less>("less");
    fields.Add<&D::_craftingTime>("craftingTime");
    fields.Add<&D::_claimText>("claimText");
    fields.Add<&D::_timerText>("timerText");
    fields.Add<&D::_busyText>("busyText");
    fields.Add<&D::_timer>("timer");
    fields.Add<&D::_levelLock>("levelLock");
    fields.Add<&D::_buildingLock>("buildingLock");
    fields.Add<&D::_craftEffect>("craftEffect").Optional();
    fields.Add<&D::_claimEffect>("claimEffect").Optional();
}

void CraftingRecipeDetailsDisplay::Awake()
{
    _claim->tapped.AddListener<&CraftingRecipeDetailsDisplay::Claim>(this);
    _more->tapped.AddListener<&CraftingRecipeDetailsDisplay::AddRecipeToStack>(this);
    _less->tapped.AddListener<&CraftingRecipeDetailsDisplay::RemoveRecipeFromStack>(this);
    _more->pressed.AddListener<&CraftingRecipeDetailsDisplay::BeginHold>(this);
    _less->pressed.AddListener<&CraftingRecipeDetailsDisplay::BeginHold>(this);
}

void CraftingRecipeDetailsDisplay::BeginHold()
{
    _heldSeconds = 0;
    _wasHeld = false;
}

// A finger that stays on "more" counts up to what there is material for.
void CraftingRecipeDetailsDisplay::Update()
{
    if (!_more->IsPressed() && !_less->IsPressed())
        return;
    _heldSeconds += _clocks->GetDelta(Clock::Frame);
    if (_heldSeconds < HoldTime)
        return;
    _heldSeconds -= StepTime;
    _wasHeld = true;
    const int amount = _stack->stackAmount + (_more->IsPressed() ? 1 : -1);
    if (_less->IsPressed() || _items->FindMissing(_stack->ingredients, amount).empty())
        _crafters->SetStackAmount(*_stack, amount);
}

void CraftingRecipeDetailsDisplay::ChangeAmount(int by)
{
    if (!_wasHeld)
        _crafters->SetStackAmount(*_stack, _stack->stackAmount + by);
}

void CraftingRecipeDetailsDisplay::Setup(CraftingRecipeStackInfo& stack)
{
    _stack = &stack;
    _scene->SetState(stack.crafterId);
    _levelLock->Setup(stack.recipe->levelLock);
    _buildingLock->Setup(stack.recipe->buildingUpgradeLock);
    _busyText->SetText(_texts->Get(_crafters->FindCrafter(stack.crafterId)->row->busyIdentifier));
    _track->Setup({.itemId = stack.recipe->itemId});
    Refresh();
    _drop.Complete();
    _item->SetLocalPosition(_item->GetLocalPosition() + Vector2(0, DropHeight));
    _drop = _tweens->Play(*this, MoveBy(*_item, {0, -DropHeight}), DropTime, Ease::OutBounce).On(Clock::Frame);
}

CraftingRecipeDetailsState CraftingRecipeDetailsDisplay::GetState() const
{
    using State = CraftingRecipeDetailsState;
    if (!_stack->isLevelUnlocked)
        return State::LevelLocked;
    if (!_stack->isBuildingUpgradeUnlocked)
        return State::BuildingUpgradeLocked;
    if (_crafters->IsCrafting(*_stack))
        return State::Crafting;
    if (_crafters->CountReady(*_stack) > 0)
        return State::ReadyToClaim;
    if (_crafters->IsCrafting(_stack->crafterId))
        return State::CraftingOther;
    return _stack->recipe->queueAvailable ? State::UnlockedWithStack : State::Unlocked;
}

// "Craft (3)"
std::string CraftingRecipeDetailsDisplay::WithAmount(const char* key) const
{
    const std::string word(_texts->Get(key));
    return _stack->stackAmount < 2 ? word : word + " (" + std::to_string(_stack->stackAmount) + ")";
}

void CraftingRecipeDetailsDisplay::Refresh()
{
    const bool isWorking = _crafters->IsCrafting(*_stack);
    _states->SetState(GetState());
    _worker->SetState(isWorking ? CrafterWorkState::Working : CrafterWorkState::Idle);
    _info->Setup({_stack->recipe->itemId, _stack->stackAmount, 0},
                 _items->GetInfo(_stack->recipe->itemId).IsEquipment());
    if (_crafters->IsPaid(*_stack))
        _ingredients->ShowPaid(_stack->ingredients, _stack->stackAmount);
    else
        _ingredients->Show(_stack->ingredients, {}, _stack->stackAmount);
    _craftingTime->SetText(FormatTime(*_texts, _crafters->GetCraftingSeconds(*_stack), TimeFormat::Static));
    _craft->Setup(_crafters->GetTerms(*_stack).cost, [this] { Craft(); }, WithAmount("STR_CRAFT"));
    _claimText->SetText(WithAmount("STR_CLAIM"));
    _less->SetInteractable(_stack->stackAmount > 1);
    _track->GetObject().SetActive(_stack->IsUnlocked());
    _paidMinutes = 0;
    if (isWorking)
        ShowTime(_crafters->FindCrafter(_stack->crafterId)->timer.GetSeconds().GetValue());
}

void CraftingRecipeDetailsDisplay::ShowTime(double secondsLeft)
{
    if (!_crafters->IsCrafting(*_stack))
        return;
    _timerText->SetText(FormatTime(*_texts, secondsLeft, TimeFormat::Countdown));
    const int minutes = std::max(static_cast<int>(std::ceil(secondsLeft / 60)), 1);
    if (std::exchange(_paidMinutes, minutes) != minutes)
        _skip->Setup(_crafters->GetSkipTerms(_stack->crafterId).cost, [this] { _crafters->Skip(_stack->crafterId); });
}

void CraftingRecipeDetailsDisplay::ShowProgress()
{
    _timer->SetPart(_crafters->GetCraftingProgress(_stack->crafterId));
}

void CraftingRecipeDetailsDisplay::Craft()
{
    if (_crafters->Craft(*_stack).IsOk())
        _feedbacks->Play(*this, _craftEffect);
}

void CraftingRecipeDetailsDisplay::Claim()
{
    if (_crafters->Claim(*_stack) == 0)
        return;
    _feedbacks->Play(*this, _claimEffect);
    // It goes into the worker's arms, and the next one may be made.
    _drop.Complete();
    _drop = _tweens
                ->Play(*this,
                       Sequence()
                           .Append(MoveBy(*_item, ToWorker), TakingTime, Ease::InBack)
                           .Join(ScaleTo(*_item, TakenSize), TakingTime, Ease::InQuad)
                           .Call([this] {
                               _item->SetLocalScale(Vector2(1));
                               _item->SetLocalPosition(_item->GetLocalPosition() - ToWorker + Vector2(0, DropHeight));
                           })
                           .Append(MoveBy(*_item, {0, -DropHeight}), DropTime, Ease::OutBounce))
                .On(Clock::Frame);
}
