// The joystick on the screen steers the hero. It takes the left half of the screen, or all of it while nobody sprints
// in this game; while the player cannot steer, it is not there.
#pragma once

#include "engine/scene/GameObject.hpp"
#include "game/input/PlayerInputController.hpp"

class Config;
class Joystick;

class HudJoystick : public Component, public IMoveStick
{
public:
    static void Describe(Fields<HudJoystick>& fields);

    Vector2 GetValue() const override;
    void Enable() override;
    void Disable() override;

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    Needed<PlayerInputController> _input;
    Needed<const Config> _config;
    Joystick* _joystick = nullptr;
    Ref<GameObject> _picture;
};
