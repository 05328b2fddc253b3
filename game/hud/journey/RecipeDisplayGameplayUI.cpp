#include "game/hud/journey/RecipeDisplayGameplayUI.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/contracts/Popups.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"
#include "game/ui/RecipeIngredientDisplay.hpp"

void RecipeDisplayGameplayUI::Describe(Fields<RecipeDisplayGameplayUI>& fields)
{
    fields.Add<&RecipeDisplayGameplayUI::_name>("name");
    fields.Add<&RecipeDisplayGameplayUI::_icon>("icon");
    fields.Add<&RecipeDisplayGameplayUI::_button>("button");
    fields.Add<&RecipeDisplayGameplayUI::_ingredients>("ingredients");
}

void RecipeDisplayGameplayUI::Awake()
{
    _button->tapped.AddListener<&RecipeDisplayGameplayUI::OpenPlate>(this);
    ListenTo<AddRecipeToGameplayUIEvent, RemoveRecipeToGameplayUIEvent>(*_events, *this,
                                                                        &RecipeDisplayGameplayUI::Show);
    Show();
}

void RecipeDisplayGameplayUI::Show()
{
    const auto recipe = _pins->FindPinnedData();
    if (!recipe)
    {
        if (!_hidden)
            _hidden = HideHud(*_events, {HUDGroupId::Recipe});
        return;
    }
    _name->SetKey(recipe->nameIdentifier);
    _icon->Setup(recipe->sprite);
    _ingredients->Show(recipe->ingredients, recipe->price);
    _hidden.Release();
}

void RecipeDisplayGameplayUI::OpenPlate()
{
    if (const ItemId item = _pins->GetPinned().itemId; item != ItemId::None)
        _events->Ask(OpenPopup(ItemInfoPopupPayload{item}));
}
