// The name this device has with the game's services: the system's own id for it, or a drawn one where the system has
// none. Made once and kept, since the player's account hangs on it.
#pragma once

#include "engine/platform/Device.hpp"
#include "engine/platform/Preferences.hpp"

class PersistentDeviceInfo
{
public:
    std::string GetDeviceId();
    // The next one to ask gets a new id, and with it a new account.
    void Reset();

private:
    Needed<Secrets> _secrets;
    Needed<const IDevice> _device;
};
