// The rows of the testers' menu, one class for each kind of cheat.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/Component.hpp"
#include "game/debug/Cheat.hpp"

#include <functional>

class Button;
class Clocks;
class DropDown;
class IDevice;
class Slider;
class TextInput;
class Toggle;
class UiText;

// A group, the way back, the end.
class UtilityButtonCheatUI : public Component
{
public:
    static void Describe(Fields<UtilityButtonCheatUI>& fields);
    void Setup(const ICheat& cheat, std::function<void()> onClicked);

private:
    Ref<UiText> _text;
    Ref<Button> _button;
};

class ButtonCheatUI : public Component
{
public:
    static void Describe(Fields<ButtonCheatUI>& fields);
    void Setup(std::shared_ptr<IButtonCheat> cheat);

protected:
    void Update() override;

private:
    Ref<UiText> _text;
    Ref<Button> _button;
    std::shared_ptr<IButtonCheat> _cheat;
};

class ToggleCheatUI : public Component
{
public:
    static void Describe(Fields<ToggleCheatUI>& fields);
    void Setup(std::shared_ptr<IToggleCheat> cheat);

private:
    Ref<UiText> _text;
    Ref<Toggle> _toggle;
};

class LogCheatUI : public Component
{
public:
    static void Describe(Fields<LogCheatUI>& fields);
    void Setup(std::shared_ptr<ILogCheat> cheat);

protected:
    void Update() override;

private:
    static constexpr float TextUpdateRate = 0.1f;

    Needed<const Clocks> _clocks;
    Needed<IDevice> _device;
    Ref<UiText> _text;
    Ref<Button> _button;
    std::shared_ptr<ILogCheat> _cheat;
    float _timer = 0;
};

class EnumButtonCheatUI : public Component
{
public:
    static void Describe(Fields<EnumButtonCheatUI>& fields);
    void Setup(std::shared_ptr<IEnumButtonCheat> cheat);

private:
    Ref<DropDown> _dropDown;
    Ref<Button> _button;
    Ref<UiText> _buttonText;
};

// The text flashes green if it was taken and red if not.
class FieldButtonCheatUI : public Component
{
public:
    static void Describe(Fields<FieldButtonCheatUI>& fields);
    void Setup(std::shared_ptr<IFieldButtonCheat> cheat);

protected:
    void Update() override;

private:
    void Flash(const Colour& colour);

    Needed<Tweens> _tweens;
    Ref<TextInput> _input;
    Ref<UiText> _inputText;
    Ref<Button> _button;
    Ref<UiText> _buttonText;
    std::shared_ptr<IFieldButtonCheat> _cheat;
    Colour _colour;
    Tween _flash;
};

class SliderCheatUI : public Component
{
public:
    static void Describe(Fields<SliderCheatUI>& fields);
    void Setup(std::shared_ptr<ISliderCheat> cheat);

private:
    Ref<UiText> _text;
    Ref<Slider> _slider;
};
