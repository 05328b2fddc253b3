// Asks for the player's consents in popups of the game's own. Where no law wants a form, it can be bound as the
// IConsentForm in place of the phone's: it asks for nothing by itself, and the settings open the question about
// adverts.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/Templates.hpp"
#include "game/services/consent/UserConsentModule.hpp"

// Cancel leaves things as they are.
DEFINE_ENUM(ConsentAnswer, Deny, Accept, Cancel);

class OwnConsentForm : public Owner, public IConsentForm
{
public:
    // Only as long as they are not accepted.
    Promise<> AskForLegalTerms();
    Promise<ConsentAnswer> AskForPersonalizedAds();
    // A popup about that consent is about to come, and has gone.
    Signal<const ConsentArea&> onOpen, onClose;

    void Update(PhoneAnswer<std::string> answer) override { answer(""); }
    void Load(PhoneAnswer<std::string> answer) override { answer(""); }
    void Show(PhoneAnswer<std::string> whenDismissed) override;
    void ShowPrivacyOptions(PhoneAnswer<std::string> whenDismissed) override { Show(std::move(whenDismissed)); }
    void Reset() override { _consent->personalizedAds.ResetConsent(); }

    bool IsAvailable() const override { return true; }
    ConsentStatus GetStatus() const override { return ConsentStatus::NotRequired; }
    bool MayRequestAds() const override { return true; }
    bool MayPersonaliseAds() const override { return _consent->personalizedAds.IsGiven(); }
    bool ArePrivacyOptionsRequired() const override { return true; }

private:
    Promise<ConsentAnswer> ShowPopup(ConsentArea& area, TemplateName popup);
    void Track(const std::string& name, const std::string& button) const;

    Needed<UserConsentModule> _consent;
    Needed<Templates> _templates;
    Needed<EventManager> _events;
};
