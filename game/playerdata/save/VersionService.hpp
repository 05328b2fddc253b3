// The version of the game as one number that grows: 1.2.3 is 10203. Saved records carry the one they were written by.
#pragma once

#include "engine/base/Needed.hpp"

#include <string_view>

class IDevice;

class VersionService
{
public:
    void Construct();

    int GetVersionCode() const { return _versionCode; }

    // Throws if a part is no whole number.
    static int FormatToVersionCode(std::string_view version);

private:
    Needed<IDevice> _device;
    int _versionCode = 0;
};
