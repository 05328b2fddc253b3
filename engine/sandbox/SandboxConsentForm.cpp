#include "engine/sandbox/SandboxConsentForm.hpp"

#include "engine/platform/Preferences.hpp"
#include "engine/sandbox/PhoneScript.hpp"

namespace
{
constexpr const char* AnswerKey = "sandbox.consent"; // 1: yes, 0: no
} // namespace

void SandboxConsentForm::Update(PhoneAnswer<std::string> answer)
{
    _script->Answer(PhoneQuestion::ConsentUpdate, [this, answer = std::move(answer)](PhoneReply reply) {
        _dispatcher->Dispatch([this, answer, reply] {
            _isUpdated = reply == PhoneReply::Yes;
            answer(_isUpdated ? "" : "no answer from the office");
        });
    });
}

void SandboxConsentForm::Load(PhoneAnswer<std::string> answer)
{
    answer("");
}

void SandboxConsentForm::Show(PhoneAnswer<std::string> whenDismissed)
{
    _script->Answer(PhoneQuestion::Consent, [this, answer = std::move(whenDismissed)](PhoneReply reply) {
        _dispatcher->Dispatch([this, answer, reply] {
            if (reply != PhoneReply::Failed)
                _preferences->SetInteger(AnswerKey, reply == PhoneReply::Yes);
            answer(reply == PhoneReply::Failed ? "the form is torn" : "");
        });
    });
}

void SandboxConsentForm::Reset()
{
    _preferences->Delete(AnswerKey);
}

bool SandboxConsentForm::IsRequired() const
{
    return _script->GetReaction(PhoneQuestion::ConsentRequired).reply == PhoneReply::Yes;
}

bool SandboxConsentForm::IsAvailable() const
{
    return _isUpdated && IsRequired();
}

ConsentStatus SandboxConsentForm::GetStatus() const
{
    return !_isUpdated                    ? ConsentStatus::Unknown
           : !IsRequired()                ? ConsentStatus::NotRequired
           : _preferences->Has(AnswerKey) ? ConsentStatus::Obtained
                                          : ConsentStatus::Required;
}

bool SandboxConsentForm::MayRequestAds() const
{
    return GetStatus() == ConsentStatus::Obtained || GetStatus() == ConsentStatus::NotRequired;
}

bool SandboxConsentForm::MayPersonaliseAds() const
{
    return _preferences->GetInteger(AnswerKey, !IsRequired()) == 1;
}

// Whoever wants to choose may, whatever the law says.
bool SandboxConsentForm::ArePrivacyOptionsRequired() const
{
    return true;
}
