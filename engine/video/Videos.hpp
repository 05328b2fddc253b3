// The files of content/video by their names.
#pragma once

#include <filesystem>

class Videos
{
public:
    explicit Videos(std::filesystem::path content) : _content(std::move(content)) {}

    bool Has(const std::string& name) const { return std::filesystem::exists(GetPath(name)); }
    std::filesystem::path GetPath(const std::string& name) const { return _content / GetFile(name); }
    // Below the folder of the content, as the audio wants it.
    static std::string GetFile(const std::string& name) { return "video/" + name + ".ogv"; }

private:
    const std::filesystem::path _content;
};
