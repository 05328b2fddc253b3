#include "game/playerdata/save/VersionService.hpp"

#include "engine/base/Text.hpp"
#include "engine/platform/Device.hpp"

#include <stdexcept>

void VersionService::Construct()
{
    _versionCode = FormatToVersionCode(_device->GetProduct().version);
}

int VersionService::FormatToVersionCode(std::string_view version)
{
    int code = 0;
    int weight = 10000;
    for (const std::string_view part : Text::Split(version, '.'))
    {
        const auto number = Text::ToInteger(part);
        if (!number)
            throw std::invalid_argument("\"" + std::string(version) +
                                        "\" is no version: numbers with dots are needed.");
        code += static_cast<int>(*number) * weight;
        weight = weight > 1 ? weight / 100 : 1;
    }
    return code;
}
