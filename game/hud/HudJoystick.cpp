#include "game/hud/HudJoystick.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/Joystick.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/input/PlayerInputController.hpp"

void HudJoystick::Describe(Fields<HudJoystick>& fields)
{
    fields.Add<&HudJoystick::_picture>("picture");
}

void HudJoystick::Awake()
{
    _joystick = &GetObject().Get<Joystick>();
    _joystick->started.Listen(*this, [this] { _input->moveStarted.Notify(); });
    const float width = _config->featureSettings.sprintActive ? 0.5f : 1;
    auto& area = GetObject().Get<RectTransform>();
    area.SetAnchors({{0, 0}, {width, 1}});
    area.SetOffsets({0, 0}, {0, 0});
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
    _picture->SetActive(true);
}

void HudJoystick::Disable()
{
    _joystick->SetEnabled(false);
    _picture->SetActive(false);
}
