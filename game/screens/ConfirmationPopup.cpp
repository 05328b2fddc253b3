#include "game/screens/ConfirmationPopup.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/core/popups/BasePopup.hpp"

void ConfirmationPopupPayload::Describe(Fields<ConfirmationPopupPayload>& fields)
{
    fields.Add<&ConfirmationPopupPayload::confirmationText>("confirmationText");
    fields.Add<&ConfirmationPopupPayload::buttonText>("buttonText");
}

void ConfirmationPopup::Describe(Fields<ConfirmationPopup>& fields)
{
    fields.Add<&ConfirmationPopup::_confirmationText>("confirmationText");
    fields.Add<&ConfirmationPopup::_buttonText>("buttonText");
    fields.Add<&ConfirmationPopup::_confirmationButton>("confirmationButton");
}

void ConfirmationPopup::OnShow()
{
    _confirmationText->SetText(GetPayload().confirmationText);
    _buttonText->SetText(GetPayload().buttonText);
    _confirmationButton->tapped.AddListener<&ConfirmationPopup::Confirm>(this);
}

void ConfirmationPopup::Confirm()
{
    if (IsHiding())
        return;
    const std::function<void()> confirmed = GetPayload().confirmed;
    Hide();
    if (confirmed)
        confirmed();
}
