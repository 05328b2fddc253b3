// What would open a browser or a notice on somebody's desktop is said in the next answer. It has a clipboard of its
// own.
#pragma once

#include "engine/platform/Device.hpp"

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

    std::string GetClipboard() const override { return _copied; }
    bool SetClipboard(const std::string& text) override
    {
        _copied = text;
        return true;
    }

    std::vector<std::string> said;

private:
    std::string _copied;
};
