// A question to the player with a button for each answer, and perhaps a field to write in: whether he likes the game,
// and what should be better.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/OrderedMap.hpp"
#include "game/contracts/RateMe.hpp"
#include "game/core/popups/BasePopup.hpp"

class Button;
class TextInput;

class RateMePopup : public Popup<RateMePopupPayload>
{
public:
    static void Describe(Fields<RateMePopup>& fields);

    // Who taps as it springs up has not read it.
    bool CanClose() const override { return _canClose; }

protected:
    void OnShow() override;
    void OnHide() override;

private:
    void Answer(RateMeAnswer answer);

    OrderedMap<RateMeAnswer, Ref<Button>> _answers;
    Ref<TextInput> _letter;
    Needed<DelayedCalls> _calls;
    bool _canClose = false;
};
