// A cheat that is called by a text in place of a finger: "on" for a switch, a name for a choice, a number for a slider.
#pragma once

#include "game/debug/Cheat.hpp"

#include <optional>

struct CheatCall
{
    ICheat& cheat;
    std::optional<std::string> value;

    // What the cheat shows afterwards; empty if that is nothing. Throws std::invalid_argument if it was refused.
    std::string Do() const;

private:
    const std::string& Value() const;
    [[noreturn]] void Refuse(const std::string& why) const;

    void Choose(IEnumButtonCheat& choice) const;
    void Turn(IToggleCheat& toggle) const;
    void Slide(ISliderCheat& slider) const;
    void Write(IFieldButtonCheat& field) const;
    void Press(IButtonCheat& button) const;
};
