// A small game server for one machine: accounts, stored data and the balance, over the protocol of the deployed one.
// It listens on the machine's own loopback address only.
#pragma once

#include "engine/platform/DataFolder.hpp"
#include "server/Listener.hpp"
#include "server/Procedures.hpp"
#include "server/Sessions.hpp"

#include <mutex>

struct GameServerSettings
{
    int port = 0;                  // 0: any free one
    std::filesystem::path data;    // made if it is missing
    std::filesystem::path balance; // the folder with the tables
    std::string key;               // what clients show to log in
    SessionSettings sessions;
    Patience patience{};
};

class GameServer
{
public:
    // Answers from here on until it is destroyed. Throws if the port is taken or the data cannot be kept.
    explicit GameServer(GameServerSettings settings);

    int GetPort() const { return _listener.GetPort(); }

private:
    Answer Respond(const Call& call);
    std::string Dispatch(const Call& call);
    std::string LogIn(const Call& call);
    std::string Refresh(const Call& call);
    std::string LogOut(const Call& call);
    std::string CallProcedure(const Call& call);
    std::string DeleteStorage(const Call& call);

    void CheckServerKey(const Call& call) const;
    Claims CheckPlayer(const Call& call, const char* ifMissing) const;

    const std::string _key;
    const DataFolder _data;
    std::mutex _mutex; // one call at a time
    Sessions _sessions;
    UserStorage _storage;
    Procedures _procedures;
    Listener _listener; // last, for it calls at once
};
