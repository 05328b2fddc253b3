// A field to write in. A tap begins, Enter or a tap elsewhere ends; meanwhile the keys do nothing else.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/ui/Pointer.hpp"
#include "engine/ui/UiPart.hpp"

class Clocks;
class UiText;

class TextInput : public UiPart, public IPointerClick
{
public:
    static void Describe(Fields<TextInput>& fields);

    Signal<const std::string&> changed; // with each letter
    Signal<const std::string&> finished;

    const std::string& GetText() const { return _text; }
    // Nobody is told.
    void SetText(std::string text);

    bool IsTyping() const { return _isTyping; }
    void Begin();
    void Finish();

    void OnPointerClick(const PointerEvent& event) override;

protected:
    void Awake() override { Show(); }
    void Update() override;
    void OnDisable() override;

private:
    void Show();
    bool TakeKeys();
    bool IsTouchedElsewhere() const;

    Needed<Input> _input;
    Needed<Clocks> _clocks;
    Ref<UiText> _shown;
    Ref<GameObject> _hint; // seen while there is no text
    std::string _text;
    int _longest = 0;       // in characters; 0 for any length
    bool _hasLines = false; // Enter begins another line
    bool _isTyping = false;
    double _begun = 0;
};
