// Held, the hero sprints. It is grey while he has to catch his breath.
#pragma once

#include "engine/scene/GameObject.hpp"

class Button;
class PlayerInputController;

class SprintButton : public Component
{
public:
    static void Describe(Fields<SprintButton>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(PlayerInputController& input) { _input = &input; }

protected:
    void Update() override;
    void OnDisable() override;

private:
    PlayerInputController* _input = nullptr;
    Ref<Button> _button;
};
