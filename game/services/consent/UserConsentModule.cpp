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
    const bool before = MayPersonalise();
    if (status != ConsentStatus::Unknown)
    {
        _isAnswerDue = status == ConsentStatus::Required;
        _preferences->SetInteger(AnswerDueKey, _isAnswerDue);
    }
    // Where no law asks for an answer, his own counts all the same, and a no also while the law is not known.
    const bool isAllowed = form.MayPersonaliseAds();
    if (!_isAnswerDue && (!isAllowed || status != ConsentStatus::Unknown))
        personalizedAds.Set(isAllowed);
    if (MayPersonalise() != before)
        changed.Notify();
}
