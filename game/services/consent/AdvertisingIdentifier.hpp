// The id that advertisers know this device by. It reads all zeros unless the player and the phone's owner both let it
// be known.
#pragma once

#include "engine/base/MainThreadDispatcher.hpp"
#include "engine/platform/phone/IAdvertisingId.hpp"
#include "game/services/consent/UserConsentModule.hpp"

class AdvertisingIdentifier : public Owner
{
public:
    bool IsTrackingAllowed() const { return _device->IsTrackingAllowed(); }
    // Settles once the player has answered the system's own question, where there is one.
    Promise<> RequestTrackingAuthorization();
    Promise<std::string> Get();

private:
    bool MayBeKnown() const { return IsTrackingAllowed() && _consent->MayPersonalise(); }

    Needed<IAdvertisingId> _device;
    Needed<UserConsentModule> _consent;
    Needed<Preferences> _preferences;
    Needed<MainThreadDispatcher> _dispatcher;
};
