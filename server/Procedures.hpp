// What the game asks of its server by name: its balance, and the player's stored data.
#pragma once

#include "server/Tokens.hpp"
#include "server/UserStorage.hpp"

class Procedures
{
public:
    // Balance tables are read anew for each request, so that a change of them reaches the next start of the game.
    Procedures(UserStorage& storage, std::filesystem::path balanceFolder)
        : _storage(storage), _balanceFolder(std::move(balanceFolder))
    {}

    // The answer's text. The case of the name does not matter; throws RequestError for one that does not exist.
    std::string Call(std::string_view name, const Claims& player, const std::string& payload) const;

private:
    std::string GetConfig(const std::string& knownHash) const;

    UserStorage& _storage;
    std::filesystem::path _balanceFolder;
};
