#include "game/hud/SprintButton.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/input/PlayerInputController.hpp"

void SprintButton::Describe(Fields<SprintButton>& fields)
{
    fields.Add<&SprintButton::_button>("button");
}

void SprintButton::Update()
{
    InputAction& sprint = _input->GetSprint();
    sprint.SetHeld(_button->IsPressed());
    if (_button->IsInteractable() != sprint.IsEnabled())
        _button->SetInteractable(sprint.IsEnabled());
}

void SprintButton::OnDisable()
{
    _input->GetSprint().SetHeld(false);
}
