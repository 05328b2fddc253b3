#include "game/debug/CheatCall.hpp"

#include "engine/base/Text.hpp"

#include <algorithm>

std::string CheatCall::Do() const
{
    if (auto* const choice = dynamic_cast<IEnumButtonCheat*>(&cheat))
        Choose(*choice);
    else if (auto* const toggle = dynamic_cast<IToggleCheat*>(&cheat))
        Turn(*toggle);
    else if (auto* const slider = dynamic_cast<ISliderCheat*>(&cheat))
        Slide(*slider);
    else if (auto* const field = dynamic_cast<IFieldButtonCheat*>(&cheat))
        Write(*field);
    else if (auto* const button = dynamic_cast<IButtonCheat*>(&cheat))
        Press(*button);
    else if (const auto* const log = dynamic_cast<ILogCheat*>(&cheat))
        return log->GetValue();
    return {};
}

const std::string& CheatCall::Value() const
{
    if (!value)
        Refuse("say = and a value, too");
    return *value;
}

void CheatCall::Refuse(const std::string& why) const
{
    throw std::invalid_argument("\"" + cheat.GetText() + "\": " + why);
}

void CheatCall::Choose(IEnumButtonCheat& choice) const
{
    const auto& names = choice.GetOrderedEnumNames();
    const auto found = std::find(names.begin(), names.end(), Value());
    if (found == names.end())
        Refuse("there is no " + *value);
    choice.SetSelectedIndex(static_cast<int>(found - names.begin()));
    choice.Execute();
}

void CheatCall::Turn(IToggleCheat& toggle) const
{
    if (Value() != "on" && *value != "off")
        Refuse("it is on or off, not " + *value);
    toggle.SetToggled(*value == "on");
}

void CheatCall::Slide(ISliderCheat& slider) const
{
    const auto number = Text::ToNumber(Value());
    if (!number || *number < slider.GetMinValue() || *number > slider.GetMaxValue())
        Refuse(*value + " is no number that it takes");
    slider.SetValue(static_cast<float>(*number));
}

void CheatCall::Write(IFieldButtonCheat& field) const
{
    if (!field.IsEnabled())
        Refuse("it is grey now");
    if (value)
        field.SetFieldText(*value);
    if (!field.Execute())
        Refuse("it does not take \"" + field.GetFieldText() + "\"");
}

void CheatCall::Press(IButtonCheat& button) const
{
    if (!button.IsEnabled())
        Refuse("it is grey now");
    button.Execute();
}
