// The pin beside a recipe (`track-button`): pins it to the display, and takes it off again.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Crafting.hpp"

class Button;
class RecipeGameplayUIService;
class UiStates;

DEFINE_ENUM(RecipeTrackState, Free, Pinned);

class RecipeTrackSelector : public Component
{
public:
    static void Describe(Fields<RecipeTrackSelector>& fields);

    void Setup(const PinnedRecipe& recipe);

protected:
    void Awake() override;

private:
    void OnTapped();
    void Show();

    Needed<RecipeGameplayUIService> _pins;
    Needed<EventManager> _events;
    Ref<Button> _button;
    Ref<UiStates> _states;
    PinnedRecipe _recipe;
};
