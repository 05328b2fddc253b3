#include "engine/ui/widgets/TextInput.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/input/Input.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/UiText.hpp"

namespace
{
// Characters begin with a byte that does not go on with another one.
bool IsBeginning(char byte)
{
    return (static_cast<unsigned char>(byte) & 0xC0) != 0x80;
}

std::size_t CountCharacters(std::string_view text)
{
    return static_cast<std::size_t>(std::count_if(text.begin(), text.end(), IsBeginning));
}

void RemoveLast(std::string& text)
{
    while (!text.empty())
    {
        const char byte = text.back();
        text.pop_back();
        if (IsBeginning(byte))
            return;
    }
}
} // namespace

void TextInput::Describe(Fields<TextInput>& fields)
{
    fields.Add<&TextInput::_shown>("shown");
    fields.Add<&TextInput::_hint>("hint").Optional();
    fields.Add<&TextInput::_text>("text");
    fields.Add<&TextInput::_longest>("longest", AtLeast(0));
    fields.Add<&TextInput::_hasLines>("hasLines");
}

void TextInput::SetText(std::string text)
{
    _text = std::move(text);
    while (_longest > 0 && CountCharacters(_text) > static_cast<std::size_t>(_longest))
        RemoveLast(_text);
    Show();
}

void TextInput::Show()
{
    if (_hint)
        _hint->SetActive(_text.empty() && !_isTyping);
    // The caret keeps its place while it is not seen, so that nothing moves as it blinks.
    const bool isCaretSeen = std::fmod(_clocks->Get(Clock::Real) - _begun, 1.0) < 0.5;
    _shown->SetText(!_isTyping ? _text : _text + (isCaretSeen ? "|" : "<alpha=#00>|"));
}

void TextInput::Begin()
{
    if (std::exchange(_isTyping, true))
        return;
    _begun = _clocks->Get(Clock::Real);
    _input->SetTyping(true);
    Show();
}

void TextInput::Finish()
{
    if (!std::exchange(_isTyping, false))
        return;
    _input->SetTyping(false);
    Show();
    finished.Notify(_text);
}

void TextInput::OnPointerClick(const PointerEvent&)
{
    if (CanvasGroup::IsInteractable(GetObject()))
        Begin();
}

void TextInput::OnDisable()
{
    Finish();
    UiPart::OnDisable();
}

void TextInput::Update()
{
    if (!_isTyping)
        return;
    if (TakeKeys())
        changed.Notify(_text);
    if (!_isTyping) // a listener has ended it
        return;
    const bool isEnded = (!_hasLines && _input->WasPressed(Key::Enter)) || _input->WasPressed(Key::Back);
    if (isEnded || IsTouchedElsewhere())
        Finish();
    else
        Show();
}

// Says whether the text is another one now.
bool TextInput::TakeKeys()
{
    std::string text = _text + _input->GetText();
    if (_hasLines && _input->WasTyped(Key::Enter))
        text += '\n';
    if (_input->WasTyped(Key::Backspace))
        RemoveLast(text);
    const std::string before = _text;
    SetText(std::move(text));
    return _text != before;
}

bool TextInput::IsTouchedElsewhere() const
{
    const auto& touches = _input->GetTouches();
    return std::any_of(touches.begin(), touches.end(), [&](const Touch& touch) {
        return touch.phase == TouchPhase::Began && !GetRectTransform().Contains(touch.position);
    });
}
