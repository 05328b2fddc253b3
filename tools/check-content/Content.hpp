// The content folder as the checks see it, and what they find wrong with it.
#pragma once

#include "engine/base/JsonValue.hpp"
#include "engine/motion/AnimationSets.hpp"
#include "engine/render/Sprites.hpp"
#include "game/config/Config.hpp"
#include "game/config/ConfigTables.hpp"
#include "game/core/localization/TextKey.hpp"

#include <filesystem>
#include <map>
#include <set>

class Content
{
public:
    explicit Content(std::filesystem::path folder);

    const std::filesystem::path& GetFolder() const { return _folder; }
    // As far as it can be read.
    const Config& GetConfig() const { return *_config; }
    const KnownTextKeys& GetTexts() const { return _texts; }
    const Sprites& GetSprites() const { return _sprites; }
    const AnimationNames& GetAnimations() const { return _animations; }
    // The code beside the content, if there is any: the files by their paths in the project.
    const std::map<std::string, std::string>& GetSources() const { return _sources; }
    // A file of that name, whatever its ending, somewhere below that folder, or any if it is empty; or one whose name
    // begins so.
    bool HasFile(std::string_view folder, const std::string& name, bool isBeginning = false) const;

    // About a field of a table's row, or the whole row if there is no such field.
    void Fail(std::string_view table, const std::string& row, std::string_view field, std::string text);
    void Take(Problems&& problems) { _problems.Take(std::move(problems)); }

    // No fault, but to be done before the game is published.
    void Remind(std::string of) { _reminders.push_back(std::move(of)); }

    const Problems& GetProblems() const { return _problems; }
    const std::vector<std::string>& GetReminders() const { return _reminders; }

private:
    void ReadTables();
    void ReadAnimations();
    void ReadSources();

    std::filesystem::path _folder;
    Problems _problems;
    std::vector<std::string> _reminders;
    std::map<std::string, std::unique_ptr<JsonDocument>, std::less<>> _tables;
    std::unique_ptr<const Config> _config;
    KnownTextKeys _texts;
    AnimationNames _animations;
    std::map<std::string, std::string> _sources;
    AtlasPages _pages;
    Sprites _sprites;
    std::map<std::string, std::set<std::string>, std::less<>> _files; // their names, by the folder
};
