// The kinds of cheats, each with a text and a deed. CheatList writes them down.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "game/debug/Cheat.hpp"

#include <algorithm>
#include <cmath>
#include <functional>
#include <utility>

template <class Kind>
class TextCheat : public Kind
{
public:
    explicit TextCheat(std::string text) : _text(std::move(text)) {}
    std::string GetText() const override { return _text; }

private:
    const std::string _text;
};

class ButtonCheat : public TextCheat<IButtonCheat>
{
public:
    ButtonCheat(std::string text, std::function<void()> deed) : TextCheat(std::move(text)), _deed(std::move(deed)) {}
    void Execute() override { _deed(); }

private:
    const std::function<void()> _deed;
};

class ToggleCheat : public TextCheat<IToggleCheat>
{
public:
    ToggleCheat(std::string text, std::function<void(bool)> deed) : TextCheat(std::move(text)), _deed(std::move(deed))
    {}
    bool IsToggled() const override { return _isToggled; }
    void SetToggled(bool isToggled) override
    {
        if (std::exchange(_isToggled, isToggled) != isToggled)
            _deed(isToggled);
    }

private:
    const std::function<void(bool)> _deed;
    bool _isToggled = false;
};

// Shows its value behind its text.
class LogCheat : public ILogCheat
{
public:
    LogCheat(std::string text, std::function<std::string()> read, bool canCopy)
        : _text(std::move(text)), _read(std::move(read)), _canCopy(canCopy)
    {}
    std::string GetText() const override { return _text + ": " + GetValue(); }
    std::string GetValue() const override { return _read(); }
    bool CanCopy() const override { return _canCopy; }

private:
    const std::string _text;
    const std::function<std::string()> _read;
    const bool _canCopy;
};

// Its names are in the order of the alphabet, so the first is seldom the first value.
template <NamedEnum Enum>
class EnumButtonCheat : public TextCheat<IEnumButtonCheat>
{
public:
    EnumButtonCheat(std::string text, std::function<void(Enum)> deed)
        : TextCheat(std::move(text)), _deed(std::move(deed))
    {
        for (const auto& member : MembersOf<Enum>())
            _names.emplace_back(member.name);
        std::sort(_names.begin(), _names.end());
    }
    const std::vector<std::string>& GetOrderedEnumNames() const override { return _names; }
    int GetSelectedIndex() const override { return _selected; }
    void SetSelectedIndex(int index) override { _selected = index; }
    void Execute() override { _deed(*FromName<Enum>(_names[static_cast<std::size_t>(_selected)])); }

private:
    const std::function<void(Enum)> _deed;
    std::vector<std::string> _names;
    int _selected = 0;
};

class FieldButtonCheat : public TextCheat<IFieldButtonCheat>
{
public:
    using Deed = std::function<bool(const std::string& written)>; // false: the text will not do

    FieldButtonCheat(std::string text, std::string written, Deed deed, std::function<bool()> isEnabled)
        : TextCheat(std::move(text)), _written(std::move(written)), _deed(std::move(deed)),
          _isEnabled(std::move(isEnabled))
    {}
    bool IsEnabled() const override { return !_isEnabled || _isEnabled(); }
    const std::string& GetFieldText() const override { return _written; }
    void SetFieldText(std::string text) override { _written = std::move(text); }
    bool Execute() override { return _deed(_written); }

private:
    std::string _written;
    const Deed _deed;
    const std::function<bool()> _isEnabled;
};

// Takes whole numbers, and shows the one it has behind its text.
class SliderCheat : public ISliderCheat
{
public:
    SliderCheat(std::string text, float value, float least, float most, std::function<void(float)> deed)
        : _text(std::move(text)), _value(value), _least(least), _most(most), _deed(std::move(deed))
    {}
    std::string GetText() const override { return _text + ": " + std::to_string(static_cast<int>(_value)); }
    float GetMinValue() const override { return _least; }
    float GetMaxValue() const override { return _most; }
    float GetValue() const override { return _value; }
    void SetValue(float value) override
    {
        _value = std::nearbyint(value); // halves to the even neighbour
        _deed(_value);
    }

private:
    const std::string _text;
    float _value;
    const float _least, _most;
    const std::function<void(float)> _deed;
};

class GroupCheat : public TextCheat<IGroupCheat>
{
public:
    GroupCheat(std::string text, Cheats cheats) : TextCheat(std::move(text)), _cheats(std::move(cheats)) {}
    const Cheats& GetCheats() const override { return _cheats; }

private:
    const Cheats _cheats;
};
