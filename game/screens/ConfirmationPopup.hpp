// A plate that asks "really?". Its button does what the caller wants; closing it does nothing.
//
//     events.Ask(OpenPopup(ConfirmationPopupPayload{question, answer, [this] { Discard(); }}));
#pragma once

#include "game/core/popups/BasePopup.hpp"

class Button;
class UiText;

struct ConfirmationPopupPayload
{
    static constexpr PopupId popupId = PopupId::ConfirmationPopup;
    std::string confirmationText; // both are shown as they are
    std::string buttonText;
    std::function<void()> confirmed{};

    static void Describe(Fields<ConfirmationPopupPayload>& fields);
};

class ConfirmationPopup : public Popup<ConfirmationPopupPayload>
{
public:
    static void Describe(Fields<ConfirmationPopup>& fields);

protected:
    void OnShow() override;

private:
    void Confirm();

    Ref<UiText> _confirmationText, _buttonText;
    Ref<Button> _confirmationButton;
};
