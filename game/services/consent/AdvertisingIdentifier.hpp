// The id that advertisers know this device by. It reads all zeros unless the player and the phone's owner both let it
// be known.
#pragma once

#include "engine/base/MainThreadDispatcher.hpp"
#include "engine/platform/phone/IAdvertisingId.hpp"
#include "game/services/consent/UserConsentModule.hpp"

class AdvertisingIdentifier : public Owner
{
public:
    void Construct(IAdvertisingId& device, UserConsentModule& consent, Preferences& preferences,
                   MainThreadDispatcher& dispatcher);

    bool IsTrackingAllowed() const { return _device->IsTrackingAllowed(); }
    // Settles once the player has answered the system's own question, where there is one.
    Promise<> RequestTrackingAuthorization();
    Promise<std::string> Get();

private:
    bool MayBeKnown() const { return IsTrackingAllowed() && _consent->MayPersonalise(); }

    IAdvertisingId* _device = nullptr;
    UserConsentModule* _consent = nullptr;
    Preferences* _preferences = nullptr;
    MainThreadDispatcher* _dispatcher = nullptr;
};
