#include "game/services/consent/AdvertisingIdentifier.hpp"

#include "engine/base/Text.hpp"

namespace
{
constexpr const char* CacheKey = "CACHED ADVERTISING IDENTIFIER";
}

Promise<> AdvertisingIdentifier::RequestTrackingAuthorization()
{
    const Promise<> asked;
    AskPhone<bool>(*_dispatcher, [this](PhoneAnswer<bool> answer) {
        _device->RequestTracking(std::move(answer));
    }).Finally(*this, [asked] { asked.Resolve(); });
    return asked;
}

// What was kept is used again only while it may be.
Promise<std::string> AdvertisingIdentifier::Get()
{
    if (!MayBeKnown())
        return Promise<std::string>::Resolved(IAdvertisingId::None);
    const std::string known = _preferences->GetText(CacheKey);
    if (!Text::Trim(known).empty() && known != IAdvertisingId::None)
        return Promise<std::string>::Resolved(known);
    const Promise<std::string> found;
    const auto asked = AskPhone<std::string>(
        *_dispatcher, [this](PhoneAnswer<std::string> answer) { _device->Get(std::move(answer)); });
    asked
        .Then(*this,
              [this, found](const std::string& id) {
                  _preferences->SetText(CacheKey, id);
                  found.Resolve(MayBeKnown() ? id : IAdvertisingId::None);
              })
        .IgnoreErrors();
    return found;
}
