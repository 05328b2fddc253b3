#include "game/world/places/LuckySpinnerInteractable.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/contracts/LuckySpinner.hpp"
#include "game/contracts/Popups.hpp"

void LuckySpinnerInteractable::Describe(Fields<LuckySpinnerInteractable>& fields)
{
    fields.Add<&LuckySpinnerInteractable::_spinner>("spinner").Optional();
    fields.Add<&LuckySpinnerInteractable::_lockedVisuals>("lockedVisuals");
    fields.Add<&LuckySpinnerInteractable::_unlockedVisuals>("unlockedVisuals");
    fields.Add<&LuckySpinnerInteractable::_openVisuals>("openVisuals");
    fields.Add<&LuckySpinnerInteractable::_place>("place");
}

void LuckySpinnerInteractable::Awake()
{
    _place->used.AddListener<&LuckySpinnerInteractable::Use>(this);
}

void LuckySpinnerInteractable::SetState(LuckySpinnerInteractableState state)
{
    using enum LuckySpinnerInteractableState;
    _lockedVisuals->SetActive(state == Locked);
    _unlockedVisuals->SetActive(state == Unlocked);
    _openVisuals->SetActive(state == Open);
    _place->GetObject().SetActive(state == Unlocked);
    _place->canInteract = state == Unlocked;
}

void LuckySpinnerInteractable::Use()
{
    const RequestPopupEvent request = OpenPopup(LuckySpinnerPopupPayload{_spinner.id, &GetObject()});
    _events->Ask(request);
    request.hidden.Then(*this, [this] { OnPopupHidden(); }).IgnoreErrors();
}

void LuckySpinnerInteractable::OnPopupHidden()
{
    SetState(LuckySpinnerInteractableState::Open);
    luckySpinnerPopupHidden.Notify();
}
