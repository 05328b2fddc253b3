#include "game/services/server/PersistentDeviceInfo.hpp"

#include "engine/platform/Guid.hpp"

namespace
{
constexpr const char* DeviceIdKey = "DeviceUniqueIdentifier";
constexpr const char* NoIdentifier = "n/a";
} // namespace

std::string PersistentDeviceInfo::GetDeviceId()
{
    std::string id = _secrets->GetText(DeviceIdKey);
    if (!id.empty())
        return id;
    id = _device->GetUniqueId();
    if (id.empty() || id == NoIdentifier)
        id = NewGuid();
    _secrets->SetText(DeviceIdKey, id);
    (void)_secrets->Flush(); // a failure is logged there, and the id holds for this run
    return id;
}

void PersistentDeviceInfo::Reset()
{
    _secrets->Delete(DeviceIdKey);
    (void)_secrets->Flush();
}
