#include "game/hud/journey/RecipeDisplayGameplayUI.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/contracts/Journey.hpp"
#include "game/contracts/Popups.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/hud/HudElement.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"
#include "game/ui/RecipeIngredientDisplay.hpp"

void RecipeDisplayGameplayUI::Describe(Fields<RecipeDisplayGameplayUI>& fields)
{
    fields.Add<&RecipeDisplayGameplayUI::_name>("name");
    fields.Add<&RecipeDisplayGameplayUI::_icon>("icon");
    fields.Add<&RecipeDisplayGameplayUI::_button>("button");
    fields.Add<&RecipeDisplayGameplayUI::_ingredients>("ingredients");
    fields.Add<&RecipeDisplayGameplayUI::_states>("states");
    fields.Add<&RecipeDisplayGameplayUI::_element>("element");
}

void RecipeDisplayGameplayUI::Awake()
{
    _button->tapped.AddListener<&RecipeDisplayGameplayUI::OpenPlate>(this);
    ListenTo<AddRecipeToGameplayUIEvent, RemoveRecipeToGameplayUIEvent, PlayerJourneyMissionChangedEvent,
             PlayerTaskProgressEvent>(*_events, *this, &RecipeDisplayGameplayUI::Show);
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
    _isToRing = false;
    ShowState();
}

void RecipeDisplayGameplayUI::ShowState()
{
    _isReady = _ingredients->IsEnough();
    _states->SetState(_isReady ? CostState::Enough : CostState::Missing);
}

void RecipeDisplayGameplayUI::Update()
{
    if (_isReady != _ingredients->IsEnough())
    {
        ShowState();
        _isToRing = _isReady;
    }
    if (!_isToRing || !_element->IsShown())
        return;
    _isToRing = false;
    _ring.Complete(); // so that it keeps its size
    _ring = _feedbacks->Play(*this, "ui-claim", {.at = {}, .object = &GetObject()});
}

void RecipeDisplayGameplayUI::OpenPlate()
{
    if (const ItemId item = _pins->GetPinned().itemId; item != ItemId::None)
        _events->Ask(OpenPopup(ItemInfoPopupPayload{item}));
}
