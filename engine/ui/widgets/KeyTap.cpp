#include "engine/ui/widgets/KeyTap.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/input/Input.hpp"
#include "engine/ui/UiScreen.hpp"

#include <algorithm>

namespace
{
// Who sprints with Space when a window comes up has not meant its button.
constexpr double TimeToSee = 0.4;
constexpr std::int64_t KeyboardFinger = -2;
} // namespace

void KeyTaps::Step()
{
    for (auto tap = _taps.rbegin(); tap != _taps.rend(); ++tap)
    {
        const auto key = std::ranges::find_if(
            (*tap)->_keys, [&](Key each) { return _input->WasPressed(each) && !_input->IsTaken(each); });
        if (key == (*tap)->_keys.end() || _clocks->Get(Clock::Frame) < (*tap)->_enabledAt + TimeToSee)
            continue;
        _screen->FillList(); // a finger meets what was drawn last, which may be a while ago
        const Vector2 middle = (*tap)->GetRectTransform().GetWorldBox().GetCentre();
        const std::vector<GameObject*> met = _screen->FindAt(middle);
        if (met.empty() || !met.front()->IsWithin((*tap)->GetObject()))
            continue;
        _input->Take(*key);
        _input->BeginTouch(KeyboardFinger, middle);
        _input->EndTouch(KeyboardFinger);
        return;
    }
}

void KeyTap::Describe(Fields<KeyTap>& fields)
{
    fields.Add<&KeyTap::_keys>("keys");
}

void KeyTap::OnEnable()
{
    UiPart::OnEnable();
    _enabledAt = _clocks->Get(Clock::Frame);
    _all->Add(*this);
}

void KeyTap::OnDisable()
{
    _all->Remove(*this);
    UiPart::OnDisable();
}
