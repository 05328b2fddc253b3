// The game server of a machine that has no other: started with the game, on a free port, with a key that only the two
// know, and its data beside the player's. Should it end, or not have started, it is started again.
#pragma once

#include "engine/base/Clocks.hpp"
#include "engine/base/Needed.hpp"
#include "engine/platform/ChildProgram.hpp"
#include "game/services/server/NakamaSettings.hpp"

class NakamaClient;

class LocalServer
{
public:
    // `program` is the server's file. It reads the balance tables of that folder. It is started once the first picture
    // is on the screen, and gets ready while the game goes on.
    LocalServer(std::filesystem::path program, std::filesystem::path data, std::filesystem::path balance);
    // Waits until it has started, for so many seconds at most; mostly it takes some hundredths of one. For whoever is
    // the first to call the server.
    void Await(double longest = 5);
    // The client is told where the server is after each start.
    void Tick();

    // False while it has not started, which is logged; the game then says that the connection is lost.
    bool IsRunning() const { return _isListening; }
    int GetProcess() const { return _running->GetProcess(); }
    // Those settings, but aimed at this server, and at nobody while it has not started.
    NakamaSettings Complete(NakamaSettings settings) const;

private:
    void Start();
    void Listen(double longest);

    const std::filesystem::path _program;
    const std::filesystem::path _data;
    const std::filesystem::path _balance;
    const std::string _key;
    std::unique_ptr<ChildProgram> _running;
    bool _isListening = false;
    std::string _url;
    Needed<const Clocks> _clocks;
    Needed<NakamaClient> _client;
    double _nextLook = 0;
    bool _isPictureShown = false;
};
