// Texts that the game server keeps for the player, by path.
#pragma once

#include "engine/base/Promise.hpp"

class IRemoteStorage
{
public:
    virtual ~IRemoteStorage() = default;
    // Nothing if there is none. A text that could not be read rejects: the two must never be taken for each other.
    virtual Promise<std::optional<std::string>> Read(std::string path) = 0;
    virtual Promise<> Write(std::string path, std::string text) = 0;
};
