#include "game/hud/HudJoystick.hpp"

#include "engine/ui/widgets/Joystick.hpp"

void HudJoystick::Awake()
{
    _joystick = &GetObject().Get<Joystick>();
    _input->SetStick(this);
}

void HudJoystick::OnDestroy()
{
    _input->SetStick(nullptr);
}

Vector2 HudJoystick::GetValue() const
{
    return _joystick->GetValue();
}

void HudJoystick::Enable()
{
    _joystick->SetEnabled(true);
}

void HudJoystick::Disable()
{
    _joystick->SetEnabled(false);
}
