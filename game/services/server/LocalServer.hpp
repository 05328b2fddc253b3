// The game server of a machine that has no other: started with the game, on a free port, with a key that only the two
// know, and its data beside the player's.
#pragma once

#include "engine/platform/ChildProgram.hpp"
#include "game/services/server/NakamaSettings.hpp"

class LocalServer
{
public:
    // `program` is the server's file. It reads the balance tables of that folder.
    LocalServer(const std::filesystem::path& program, const std::filesystem::path& data,
                const std::filesystem::path& balance);

    // False if it did not start, which is logged; the game then says that the connection is lost.
    bool IsRunning() const { return !_url.empty(); }
    // Those settings, but aimed at this server.
    NakamaSettings Complete(NakamaSettings settings) const;

private:
    const std::string _key;
    ChildProgram _program;
    const std::string _url;
};
