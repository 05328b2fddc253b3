// What the player has agreed to, kept on this device. Whether adverts may know him is answered here and nowhere else:
// for the advertising id, for those who are sent it, and for the adverts.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/platform/phone/IConsentForm.hpp"

// A question with a yes or a no, and what holds until it is answered.
class ConsentArea
{
public:
    ConsentArea(const char* key, bool defaultConsent) : _key(key), _default(defaultConsent) {}
    void Setup(Preferences& preferences) { _preferences = &preferences; }

    bool IsGiven() const { return _preferences->GetInteger(_key, _default) == 1; }
    void Set(bool consent) { _preferences->SetInteger(_key, consent); }
    void ResetConsent() { Set(_default); }

private:
    const char* _key;
    bool _default;
    Preferences* _preferences = nullptr;
};

class UserConsentModule : public Owner
{
public:
    void Construct();

    // Both the law's form, where there is one, and the player's answer allow it.
    bool MayPersonalise() const { return !_isAnswerDue && personalizedAds.IsGiven(); }
    // What the form says now: after it was asked for news, and after each answer.
    void Learn(const IConsentForm& form);

    // Nobody asks for the terms yet; OwnConsentForm could.
    ConsentArea legalTerms{"TOS_AND_PP_1_ACCEPTED", false};
    ConsentArea personalizedAds{"ALLOW_PERSONALIZED_ADS_1", true};
    Signal<> changed;

private:
    Needed<Preferences> _preferences;
    bool _isAnswerDue = true; // as long as nobody knows better
};
