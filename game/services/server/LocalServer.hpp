// The game server of a machine that has no other: started with the game, on a free port, with a key that only the two
// know, and its data beside the player's. Should it end, it is started again where it was.
#pragma once

#include "engine/base/Clocks.hpp"
#include "engine/platform/ChildProgram.hpp"
#include "game/services/server/NakamaSettings.hpp"

class LocalServer
{
public:
    // `program` is the server's file. It reads the balance tables of that folder.
    LocalServer(std::filesystem::path program, std::filesystem::path data, std::filesystem::path balance);
    void Construct(Clocks& clocks) { _clocks = &clocks; }
    void Tick();

    // False if it did not start, which is logged; the game then says that the connection is lost.
    bool IsRunning() const { return !_url.empty(); }
    int GetProcess() const { return _running->GetProcess(); }
    // Those settings, but aimed at this server.
    NakamaSettings Complete(NakamaSettings settings) const;

private:
    void Start(int port);

    const std::filesystem::path _program;
    const std::filesystem::path _data;
    const std::filesystem::path _balance;
    const std::string _key;
    std::unique_ptr<ChildProgram> _running;
    std::string _url;
    const Clocks* _clocks = nullptr;
    double _nextLook = 0;
};
