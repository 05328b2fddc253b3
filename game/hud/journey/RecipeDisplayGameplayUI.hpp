// The pinned recipe: what it makes, and how much of what it takes is there. A tap on an item opens its plate.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Crafting.hpp"
#include "game/contracts/Hud.hpp"

class AddressableImage;
class Button;
class LocalizedText;
class RecipeGameplayUIService;
class RecipeIngredientList;

class RecipeDisplayGameplayUI : public Component
{
public:
    static void Describe(Fields<RecipeDisplayGameplayUI>& fields);

protected:
    void Awake() override;

private:
    void Show();
    void OpenPlate();

    Needed<RecipeGameplayUIService> _pins;
    Needed<EventManager> _events;
    Ref<LocalizedText> _name;
    Ref<AddressableImage> _icon;
    Ref<Button> _button;
    Ref<RecipeIngredientList> _ingredients;
    Hold _hidden; // while none is pinned
};
