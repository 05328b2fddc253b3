// Held, the hero sprints. It is grey while he has to catch his breath.
#pragma once

#include "engine/scene/GameObject.hpp"

class Button;
class PlayerInputController;

class SprintButton : public Component
{
public:
    static void Describe(Fields<SprintButton>& fields);

protected:
    void Update() override;
    void OnDisable() override;

private:
    Needed<PlayerInputController> _input;
    Ref<Button> _button;
};
