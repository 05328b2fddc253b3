// The form that some countries' laws want before adverts are asked for, and the one to change one's mind later.
#pragma once

#include "engine/platform/phone/PhoneAnswer.hpp"

enum class ConsentStatus
{
    Unknown,
    NotRequired,
    Required,
    Obtained
};

class IConsentForm
{
public:
    virtual ~IConsentForm() = default;

    // The answers are the texts of errors, empty if there was none.
    virtual void Update(PhoneAnswer<std::string> answer) = 0;
    virtual void Load(PhoneAnswer<std::string> answer) = 0;
    virtual void Show(PhoneAnswer<std::string> whenDismissed) = 0;
    virtual void ShowPrivacyOptions(PhoneAnswer<std::string> whenDismissed) = 0;
    virtual void Reset() = 0;

    // As of the last update.
    virtual bool IsAvailable() const = 0;
    virtual ConsentStatus GetStatus() const = 0;
    virtual bool MayRequestAds() const = 0;
    // Whether they may be chosen by what is known of the player: his last answer, also while the law is not known.
    virtual bool MayPersonaliseAds() const = 0;
    virtual bool ArePrivacyOptionsRequired() const = 0;
};
