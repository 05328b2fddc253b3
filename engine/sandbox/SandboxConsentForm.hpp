// The form that asks whether adverts may know the player. Whether the law wants it here, says the script; an answer
// that was given on a sheet is kept.
#pragma once

#include "engine/platform/phone/IConsentForm.hpp"

class PhoneScript;
class Preferences;

class SandboxConsentForm : public IConsentForm
{
public:
    void Update(PhoneAnswer<std::string> answer) override;
    void Load(PhoneAnswer<std::string> answer) override;
    void Show(PhoneAnswer<std::string> whenDismissed) override;
    void ShowPrivacyOptions(PhoneAnswer<std::string> whenDismissed) override { Show(std::move(whenDismissed)); }
    void Reset() override;

    bool IsAvailable() const override;
    ConsentStatus GetStatus() const override;
    bool MayRequestAds() const override;
    bool MayPersonaliseAds() const override;
    bool ArePrivacyOptionsRequired() const override;

private:
    bool IsRequired() const;

    Needed<PhoneScript> _script;
    Needed<Preferences> _preferences;
    Needed<MainThreadDispatcher> _dispatcher;
    bool _isUpdated = false;
};
