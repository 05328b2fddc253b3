// The pinned recipe: what it makes, and how much of what it takes is there. It rings once that is all. A tap on an item
// opens its plate.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Crafting.hpp"
#include "game/contracts/Hud.hpp"

class AddressableImage;
class Button;
class Feedbacks;
class HudElement;
class LocalizedText;
class RecipeGameplayUIService;
class RecipeIngredientList;
class UiStates;

class RecipeDisplayGameplayUI : public Component
{
public:
    static void Describe(Fields<RecipeDisplayGameplayUI>& fields);

protected:
    void Awake() override;
    void Update() override;

private:
    void Show();
    void ShowState();
    void OpenPlate();

    Needed<RecipeGameplayUIService> _pins;
    Needed<EventManager> _events;
    Needed<Feedbacks> _feedbacks;
    Ref<LocalizedText> _name;
    Ref<AddressableImage> _icon;
    Ref<Button> _button;
    Ref<RecipeIngredientList> _ingredients;
    Ref<UiStates> _states; // by CostState
    Ref<HudElement> _element;
    Hold _hidden; // while none is pinned
    bool _isReady = false;
    bool _isToRing = false; // when it can be seen
    Tween _ring;
};
