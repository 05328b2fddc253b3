#include "engine/sandbox/SandboxAdvertisingId.hpp"

#include "engine/platform/Guid.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/sandbox/PhoneScript.hpp"

namespace
{
constexpr const char* IdKey = "sandbox.advertising-id";
constexpr const char* DecisionKey = "sandbox.tracking";
} // namespace

bool SandboxAdvertisingId::IsTrackingAllowed() const
{
    const PhoneReply reply = _script->GetReaction(PhoneQuestion::Tracking).reply;
    return reply == PhoneReply::Ask ? _preferences->GetInteger(DecisionKey) == 1 : reply == PhoneReply::Yes;
}

void SandboxAdvertisingId::RequestTracking(PhoneAnswer<bool> answer)
{
    const bool isAsked = _script->GetReaction(PhoneQuestion::Tracking).reply == PhoneReply::Ask;
    if (isAsked && _preferences->Has(DecisionKey))
        return answer(IsTrackingAllowed());
    _script->Answer(PhoneQuestion::Tracking, [this, isAsked, answer = std::move(answer)](PhoneReply reply) {
        if (isAsked) // by a sheet, which is drawn on the main thread
            _preferences->SetInteger(DecisionKey, reply == PhoneReply::Yes);
        answer(reply == PhoneReply::Yes);
    });
}

void SandboxAdvertisingId::Get(PhoneAnswer<std::string> answer)
{
    if (!_preferences->Has(IdKey))
        _preferences->SetText(IdKey, NewGuid());
    _script->Answer(PhoneQuestion::AdvertisingId,
                    [id = _preferences->GetText(IdKey), answer = std::move(answer)](PhoneReply reply) {
                        answer(reply == PhoneReply::Yes ? id : None);
                    });
}
