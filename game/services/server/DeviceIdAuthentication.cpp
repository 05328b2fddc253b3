#include "game/services/server/DeviceIdAuthentication.hpp"

namespace
{
constexpr const char* DeviceKey = "nakama.deviceid";
constexpr const char* TokenKey = "nakama.deviceid.auth.token";
constexpr const char* RefreshTokenKey = "nakama.deviceid.refresh.token";
} // namespace

std::optional<NakamaSession> DeviceIdAuthentication::GetStoredSession()
{
    if (_secrets->GetText(DeviceKey) != _device->GetDeviceId())
        return {};
    return NakamaSession::Read(_secrets->GetText(KeyOf(TokenKey)), _secrets->GetText(KeyOf(RefreshTokenKey)));
}

Promise<NakamaSession> DeviceIdAuthentication::LogIn()
{
    const auto asked = _client->LogIn(_device->GetDeviceId());
    const NakamaSession session = co_await asked;
    Store(session);
    co_return session;
}

Promise<NakamaSession> DeviceIdAuthentication::Refresh(NakamaSession session)
{
    const auto asked = _client->Refresh(session.refreshToken);
    session = co_await asked;
    Store(session);
    co_return session;
}

void DeviceIdAuthentication::ClearTokens()
{
    _secrets->SetText(KeyOf(TokenKey), "");
    _secrets->SetText(KeyOf(RefreshTokenKey), "");
}

void DeviceIdAuthentication::Store(const NakamaSession& session)
{
    _secrets->SetText(DeviceKey, _device->GetDeviceId());
    _secrets->SetText(KeyOf(TokenKey), session.token);
    _secrets->SetText(KeyOf(RefreshTokenKey), session.refreshToken);
}

std::string DeviceIdAuthentication::KeyOf(const char* what) const
{
    return what + _client->GetSettings().environmentName;
}
