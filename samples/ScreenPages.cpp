#include "samples/ScreenPages.hpp"

#include "engine/motion/Motions.hpp"
#include "engine/render/Display.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Toggle.hpp"

void EaseTable::Construct(Templates& templates, Tweens& tweens)
{
    _templates = &templates;
    _tweens = &tweens;
}

void EaseTable::Awake()
{
    for (const auto& [ease, name] : MembersOf<Ease>())
    {
        GameObject& row = _templates->Create("ease-row", &GetObject());
        row.SetName(std::string(name));
        row.FindChild("Name")->Get<UiText>().SetText(name);
        auto& dot = row.FindChild("Way/Dot")->Get<RectTransform>();
        _tweens->Play(*this, AnchorsTo(dot, {{1, 0.5f}, {1, 0.5f}}), 1.5f, ease)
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
