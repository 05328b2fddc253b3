// What would open a browser or a notice on somebody's desktop is said in the next answer. His clipboard stays as it is.
#pragma once

#include "engine/platform/Device.hpp"

#include <vector>

class SilentDevice : public DesktopDevice
{
public:
    using DesktopDevice::DesktopDevice;

    bool OpenLink(const std::string& address) override
    {
        said.push_back("opens " + address);
        return true;
    }
    bool OpenFile(const std::filesystem::path& file) override
    {
        return std::filesystem::exists(file) && OpenLink(file.filename().string());
    }
    bool ShowNotice(const std::string& title, const std::string& text) override
    {
        said.push_back("shows " + title + ": " + text);
        return true;
    }

    bool SetClipboard(const std::string&) override { return true; }

    std::vector<std::string> said;
};
