#include "game/debug/menu/CheatRows.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/platform/Device.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/DropDown.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "engine/ui/widgets/TextInput.hpp"
#include "engine/ui/widgets/Toggle.hpp"

void UtilityButtonCheatUI::Describe(Fields<UtilityButtonCheatUI>& fields)
{
    fields.Add<&UtilityButtonCheatUI::_text>("text");
    fields.Add<&UtilityButtonCheatUI::_button>("button");
}

void UtilityButtonCheatUI::Setup(const ICheat& cheat, std::function<void()> onClicked)
{
    _text->SetText(cheat.GetText());
    _button->tapped.Listen(*this, std::move(onClicked));
}

void ButtonCheatUI::Describe(Fields<ButtonCheatUI>& fields)
{
    fields.Add<&ButtonCheatUI::_text>("text");
    fields.Add<&ButtonCheatUI::_button>("button");
}

void ButtonCheatUI::Setup(std::shared_ptr<IButtonCheat> cheat)
{
    _cheat = std::move(cheat);
    _text->SetText(_cheat->GetText());
    _button->tapped.Listen(*this, [this] { _cheat->Execute(); });
}

void ButtonCheatUI::Update()
{
    _button->SetInteractable(_cheat->IsEnabled());
}

void ToggleCheatUI::Describe(Fields<ToggleCheatUI>& fields)
{
    fields.Add<&ToggleCheatUI::_text>("text");
    fields.Add<&ToggleCheatUI::_toggle>("toggle");
}

void ToggleCheatUI::Setup(std::shared_ptr<IToggleCheat> cheat)
{
    _text->SetText(cheat->GetText());
    _toggle->SetOn(cheat->IsToggled());
    _toggle->changed.Listen(*this, [cheat](bool isOn) { cheat->SetToggled(isOn); });
}

void LogCheatUI::Describe(Fields<LogCheatUI>& fields)
{
    fields.Add<&LogCheatUI::_text>("text");
    fields.Add<&LogCheatUI::_button>("button");
}

void LogCheatUI::Setup(std::shared_ptr<ILogCheat> cheat)
{
    _cheat = std::move(cheat);
    _text->SetText(_cheat->GetText());
    _button->SetInteractable(_cheat->CanCopy());
    _button->tapped.Listen(*this, [this] { _device->SetClipboard(_cheat->GetValue()); });
}

void LogCheatUI::Update()
{
    _timer += _clocks->GetDelta(Clock::Frame);
    if (_timer < TextUpdateRate)
        return;
    _timer = 0;
    _text->SetText(_cheat->GetText());
}

void EnumButtonCheatUI::Describe(Fields<EnumButtonCheatUI>& fields)
{
    fields.Add<&EnumButtonCheatUI::_dropDown>("dropDown");
    fields.Add<&EnumButtonCheatUI::_button>("button");
    fields.Add<&EnumButtonCheatUI::_buttonText>("buttonText");
}

void EnumButtonCheatUI::Setup(std::shared_ptr<IEnumButtonCheat> cheat)
{
    _buttonText->SetText(cheat->GetText());
    _dropDown->SetOptions(cheat->GetOrderedEnumNames());
    _dropDown->SetChosen(cheat->GetSelectedIndex());
    _dropDown->chosen.Listen(*this, [cheat](int index) { cheat->SetSelectedIndex(index); });
    _button->tapped.Listen(*this, [cheat] { cheat->Execute(); });
}

void FieldButtonCheatUI::Describe(Fields<FieldButtonCheatUI>& fields)
{
    fields.Add<&FieldButtonCheatUI::_input>("input");
    fields.Add<&FieldButtonCheatUI::_inputText>("inputText");
    fields.Add<&FieldButtonCheatUI::_button>("button");
    fields.Add<&FieldButtonCheatUI::_buttonText>("buttonText");
}

void FieldButtonCheatUI::Setup(std::shared_ptr<IFieldButtonCheat> cheat)
{
    _cheat = std::move(cheat);
    _colour = _inputText->GetColour();
    _buttonText->SetText(_cheat->GetText());
    _input->SetText(_cheat->GetFieldText());
    _input->changed.Listen(*this, [this](const std::string& text) { _cheat->SetFieldText(text); });
    _button->tapped.Listen(*this, [this] { Flash(_cheat->Execute() ? Colour(0, 1, 0, 1) : Colour(1, 0, 0, 1)); });
}

void FieldButtonCheatUI::Update()
{
    _button->SetInteractable(_cheat->IsEnabled());
}

void FieldButtonCheatUI::Flash(const Colour& colour)
{
    _flash.Stop();
    _inputText->SetColour(colour);
    _flash = _tweens->Play(*this, ColourTo(_inputText->GetObject(), _colour), 1).On(Clock::Frame);
}

void SliderCheatUI::Describe(Fields<SliderCheatUI>& fields)
{
    fields.Add<&SliderCheatUI::_text>("text");
    fields.Add<&SliderCheatUI::_slider>("slider");
}

void SliderCheatUI::Setup(std::shared_ptr<ISliderCheat> cheat)
{
    const auto show = [this, cheat] {
        _slider->SetValue(cheat->GetValue());
        _text->SetText(cheat->GetText());
    };
    _slider->SetRange(cheat->GetMinValue(), cheat->GetMaxValue());
    _slider->changed.Listen(*this, [cheat, show](float value) {
        cheat->SetValue(value);
        show();
    });
    show();
}
