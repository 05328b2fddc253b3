#include "game/screens/settings/RateMePopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Text.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/TextInput.hpp"
#include "game/core/popups/PopupMotion.hpp"
#include "game/core/popups/PopupService.hpp"

void RateMePopup::Describe(Fields<RateMePopup>& fields)
{
    fields.Add<&RateMePopup::_answers>("answers");
    fields.Add<&RateMePopup::_letter>("letter").Optional();
}

void RateMePopup::OnShow()
{
    for (const auto& [answer, button] : _answers)
        button->tapped.Listen(*this, [this, answer = answer] { Answer(answer); });
    _calls->In(*this, Clock::Frame, PopupMotion::FadeDuration, [this] { _canClose = true; });
}

void RateMePopup::Answer(RateMeAnswer answer)
{
    if (!_canClose || IsHiding())
        return;
    GetPayload().reply->answer = answer;
    Hide();
}

void RateMePopup::OnHide()
{
    if (_letter)
        GetPayload().reply->letter = Text::Trim(_letter->GetText());
}
