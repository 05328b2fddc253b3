#include "game/reserve/OwnConsentForm.hpp"

#include "engine/base/Text.hpp"
#include "engine/sandbox/PhoneStage.hpp"
#include "game/contracts/Tracking.hpp"

#include <algorithm>

Promise<ConsentAnswer> OwnConsentForm::ShowPopup(ConsentArea& area, TemplateName popup)
{
    onOpen.Notify(area);
    const Promise<PhoneReply> replied;
    GameObject& canvas = _templates->Create(popup);
    canvas.FindInChildren<PhoneSheet>()->Setup({}, [replied, shown = Ref<GameObject>(&canvas)](PhoneReply reply) {
        shown->Destroy();
        replied.Resolve(reply);
    });
    const PhoneReply reply = co_await replied;
    const ConsentAnswer answer = reply == PhoneReply::Yes  ? ConsentAnswer::Accept
                                 : reply == PhoneReply::No ? ConsentAnswer::Deny
                                                           : ConsentAnswer::Cancel;
    const bool before = _consent->MayPersonalise();
    if (answer != ConsentAnswer::Cancel)
        area.Set(answer == ConsentAnswer::Accept);
    if (_consent->MayPersonalise() != before)
        _consent->changed.Notify();
    onClose.Notify(area);
    co_return answer;
}

Promise<> OwnConsentForm::AskForLegalTerms()
{
    if (_consent->legalTerms.IsGiven())
        co_return;
    const auto answered = ShowPopup(_consent->legalTerms, TemplateName("consent-legal-terms"));
    co_await answered;
}

Promise<ConsentAnswer> OwnConsentForm::AskForPersonalizedAds()
{
    Track("POPUP_SCREEN_SHOWN", "");
    const auto answered = ShowPopup(_consent->personalizedAds, TemplateName("consent-personalized-ads"));
    const ConsentAnswer answer = co_await answered;
    std::string button(NameOf(answer));
    std::ranges::transform(button, button.begin(), Text::ToLower);
    Track("POPUP_SCREEN_CLICKED", button);
    co_return answer;
}

void OwnConsentForm::Track(const std::string& name, const std::string& button) const
{
    EventData data{{"name", "personalized_ads"}, {"screen_stage", 0}};
    if (!button.empty())
        data["button"] = button;
    _events->Raise(TrackedEvent{name, data, ETrackingEndpoint::AMPLITUDE});
}

void OwnConsentForm::Show(PhoneAnswer<std::string> whenDismissed)
{
    const auto answered = AskForPersonalizedAds();
    answered.Catch(*this, [whenDismissed](const std::exception_ptr& error) { whenDismissed(ErrorText(error)); });
    answered.Then(*this, [whenDismissed](ConsentAnswer) { whenDismissed(""); }).IgnoreErrors();
}
