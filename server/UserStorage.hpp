// What the server keeps for each player: texts under a collection and a key, written "user/PlayerData". One file each.
#pragma once

#include "engine/base/Fields.hpp"

#include <filesystem>
#include <optional>
#include <string>

struct StoredText
{
    std::string data;
    int readPermission = 1;  // 0 nobody, 1 its owner, 2 everyone
    int writePermission = 1; // 0 nobody, 1 its owner

    static void Describe(Fields<StoredText>& fields);
};

// Every path is checked: one that could leave the player's own folder is refused as an invalid argument.
class UserStorage
{
public:
    explicit UserStorage(std::filesystem::path folder) : _folder(std::move(folder)) {}

    // Nothing if there is no such text or the reader may not see it: which of both, the reader does not learn.
    std::optional<std::string> Read(const std::string& reader, const std::string& owner, const std::string& path) const;
    void Write(const std::string& owner, const std::string& path, const StoredText& text);
    // False if there is no such text or its owner may not change it.
    bool Delete(const std::string& owner, const std::string& path);

private:
    std::filesystem::path FileOf(const std::string& owner, const std::string& path) const;
    std::optional<StoredText> Load(const std::filesystem::path& file) const;

    std::filesystem::path _folder;
};
