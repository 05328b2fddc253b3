#include "game/services/consent/UserConsentModule.hpp"

namespace
{
constexpr const char* AnswerDueKey = "consent.answer-due";
}

void UserConsentModule::Construct()
{
    legalTerms.Setup(*_preferences);
    personalizedAds.Setup(*_preferences);
    _isAnswerDue = _preferences->GetInteger(AnswerDueKey, 1) != 0;
}

void UserConsentModule::Learn(const IConsentForm& form)
{
    const ConsentStatus status = form.GetStatus();
    if (status == ConsentStatus::Unknown)
        return;
    const bool before = MayPersonalise();
    _isAnswerDue = status == ConsentStatus::Required;
    _preferences->SetInteger(AnswerDueKey, _isAnswerDue);
    if (status == ConsentStatus::Obtained)
        personalizedAds.Set(form.MayPersonaliseAds());
    if (MayPersonalise() != before)
        changed.Notify();
}
