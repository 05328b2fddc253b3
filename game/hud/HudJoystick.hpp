// The joystick on the screen steers the hero. While the player cannot steer, it lets go and is pale.
#pragma once

#include "engine/scene/GameObject.hpp"
#include "game/input/PlayerInputController.hpp"

class Joystick;

class HudJoystick : public Component, public IMoveStick
{
public:
    void Construct(PlayerInputController& input) { _input = &input; }

    Vector2 GetValue() const override;
    void Enable() override;
    void Disable() override;

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    PlayerInputController* _input = nullptr;
    Joystick* _joystick = nullptr;
};
