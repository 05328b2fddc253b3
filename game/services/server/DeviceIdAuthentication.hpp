// Logs in by the device's id, without asking the player anything, and keeps the tokens between runs: one login for each
// server environment, among the secrets.
#pragma once

#include "game/services/server/NakamaClient.hpp"
#include "game/services/server/PersistentDeviceInfo.hpp"

class DeviceIdAuthentication : public Owner
{
public:
    // The session of an earlier run; nothing if there is none or it was another device's.
    std::optional<NakamaSession> GetStoredSession();
    Promise<NakamaSession> LogIn();
    Promise<NakamaSession> Refresh(NakamaSession session);
    void ClearTokens();

private:
    void Store(const NakamaSession& session);
    std::string KeyOf(const char* what) const;

    Needed<NakamaClient> _client;
    Needed<Secrets> _secrets;
    Needed<PersistentDeviceInfo> _device;
};
