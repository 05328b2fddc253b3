// The game's fonts by name, "Quicksand Bold". They are read when first asked for, from the folders where systems keep
// fonts.
#pragma once

#include "engine/text/Font.hpp"

#include <filesystem>
#include <map>

class Fonts
{
public:
    static constexpr std::string_view Titles = "Yrsa Bold";
    static constexpr std::string_view Texts = "Quicksand Bold";

    // Searched before the system's own.
    void AddFolder(std::filesystem::path folder) { _folders.insert(_folders.begin(), std::move(folder)); }

    // One that is missing is said once; the font of all ordinary texts stands in for it.
    Font& Get(std::string_view name);

private:
    std::vector<std::filesystem::path> _folders = GetSystemFolders();
    static std::vector<std::filesystem::path> GetSystemFolders();
    std::string FindFile(std::string_view name) const;

    std::map<std::string, std::shared_ptr<Font>, std::less<>> _fonts;
};
