#include "game/ui/RecipeTrackSelector.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"

void RecipeTrackSelector::Describe(Fields<RecipeTrackSelector>& fields)
{
    fields.Add<&RecipeTrackSelector::_button>("button");
    fields.Add<&RecipeTrackSelector::_states>("states");
}

void RecipeTrackSelector::Awake()
{
    _button->tapped.AddListener<&RecipeTrackSelector::OnTapped>(this);
    ListenTo<AddRecipeToGameplayUIEvent, RemoveRecipeToGameplayUIEvent>(*_events, *this, &RecipeTrackSelector::Show);
}

void RecipeTrackSelector::Setup(const PinnedRecipe& recipe)
{
    _recipe = recipe;
    Show();
}

void RecipeTrackSelector::OnTapped()
{
    _pins->Toggle(_recipe);
}

void RecipeTrackSelector::Show()
{
    _states->SetState(_pins->IsPinned(_recipe) ? RecipeTrackState::Pinned : RecipeTrackState::Free);
}
