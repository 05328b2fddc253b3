// Where the player wants the hero to go: the keyboard while one of its keys is held, else the joystick on the screen.
#pragma once

#include "engine/input/InputActions.hpp"
#include "game/input/InputService.hpp"

// The joystick on the screen.
class IMoveStick
{
public:
    virtual ~IMoveStick() = default;
    virtual Vector2 GetValue() const = 0; // up to length 1
    virtual void Enable() = 0;
    virtual void Disable() = 0;
};

class PlayerInputController : public IInputHandler, public Owner
{
public:
    void Initialize();
    void Dispose();

    Vector2 GetMoveInput() const;
    InputAction& GetSprint() const { return _player->GetAction("Sprint"); }
    InputAction& GetInteract() const { return _player->GetAction("Interact"); }

    void SetStick(IMoveStick* stick);

    Signal<> moveStarted;

    InputType GetInputType() const override { return InputType::Player; }
    void EnableInput() override;
    void DisableInput() override;

private:
    Needed<InputActions> _actions;
    InputActionSet* _player = nullptr;
    Needed<InputService> _inputs;
    IMoveStick* _stick = nullptr; // it takes itself away
    bool _isEnabled = false;
};
