#include "engine/text/Fonts.hpp"

#include "engine/base/Log.hpp"

#include <cstdlib>

namespace fs = std::filesystem;

std::vector<fs::path> Fonts::GetSystemFolders()
{
    std::vector<fs::path> folders{"/usr/share/fonts/truetype", "/usr/share/fonts", "/usr/local/share/fonts"};
    if (const char* home = std::getenv("HOME"))
        folders.push_back(fs::path(home) / ".local/share/fonts");
    return folders;
}

Font& Fonts::Get(std::string_view name)
{
    if (const auto found = _fonts.find(name); found != _fonts.end())
        return *found->second;
    const std::string file = FindFile(name);
    if (file.empty())
        Log::Error("The font \"{}\" is not installed.", name);
    auto font = file.empty() && name != Texts ? nullptr : std::make_shared<Font>(file);
    if (!font)
    {
        Get(Texts);
        font = _fonts.find(Texts)->second;
    }
    return *_fonts.emplace(name, std::move(font)).first->second;
}

// Font files are named "Family-Style.ttf".
std::string Fonts::FindFile(std::string_view name) const
{
    std::string stem(name);
    std::replace(stem.begin(), stem.end(), ' ', '-');
    std::error_code unreadable;
    for (const fs::path& folder : _folders)
        for (const auto& entry :
             fs::recursive_directory_iterator(folder, fs::directory_options::skip_permission_denied, unreadable))
            if (entry.path().stem() == stem &&
                (entry.path().extension() == ".ttf" || entry.path().extension() == ".otf"))
                return entry.path().string();
    return {};
}
