#include "samples/ScreenPages.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/render/Display.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Toggle.hpp"

void EaseRow::Describe(Fields<EaseRow>& fields)
{
    fields.Add<&EaseRow::_name>("name");
    fields.Add<&EaseRow::_dot>("dot");
}

void EaseRow::SetName(std::string_view name)
{
    GetObject().SetName(std::string(name));
    _name->SetText(name);
}

void EaseTable::Awake()
{
    for (const auto& [ease, name] : MembersOf<Ease>())
    {
        auto& row = _templates->Create<EaseRow>("ease-row", &GetObject());
        row.SetName(name);
        _tweens->Play(*this, AnchorsTo(row.GetDot(), {{1, 0.5f}, {1, 0.5f}}), 1.5f, ease)
            .Repeat(Tween::Forever, Rounds::BackAndForth);
    }
}

void WindowButton::Describe(Fields<WindowButton>& fields)
{
    fields.Add<&WindowButton::_size>("size");
}

void WindowButton::Awake()
{
    GetObject().Get<Button>().tapped.AddListener<&WindowButton::Resize>(this);
}

void WindowButton::Resize()
{
    _display->Resize(static_cast<int>(_size.x), static_cast<int>(_size.y));
}

void CutOutSwitch::Describe(Fields<CutOutSwitch>& fields)
{
    fields.Add<&CutOutSwitch::_picture>("picture");
}

void CutOutSwitch::Update()
{
    const bool isOn = GetObject().Get<Toggle>().IsOn();
    const Vector2 size = _screen->GetSize();
    if (isOn)
        _screen->SetSafeArea(Rect{Vector2(60, 24) * size.y / 720.0f, size});
    else
        _screen->SetSafeArea({});
    _picture->SetActive(isOn);
}

void CutOutSwitch::OnDestroy()
{
    _screen->SetSafeArea({});
}
