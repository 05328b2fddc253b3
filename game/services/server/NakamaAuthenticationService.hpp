// The player's session with the game server, and every call that needs one. A call that the server turns away for its
// token logs in anew and is repeated once; whoever needs a login while one is under way shares it.
//
// All promises here tell what happened: a rejection, mostly a NakamaError, means that nothing came of the call.
#pragma once

#include "engine/base/Signal.hpp"
#include "game/services/server/DeviceIdAuthentication.hpp"

class NakamaAuthenticationService : public Owner
{
public:
    // Takes up the session of an earlier run, renews it or logs in, whichever it needs.
    Promise<> Authenticate();
    Signal<> authenticated;

    const std::optional<NakamaSession>& GetSession() const { return _session; }
    bool IsAuthenticated() const;
    // The session if it still holds, else that of a new login.
    Promise<NakamaSession> EnsureAuthentication();

    // Gives the text that the procedure answers.
    Promise<std::string> CallProcedure(std::string name, std::optional<std::string> payload = {});
    Promise<> DeleteStorageObject(std::string collection, std::string key);

private:
    template <class T>
    Promise<T> Execute(std::function<Promise<T>(const std::string& token)> call);
    Promise<NakamaSession> LogIn();
    Promise<NakamaSession> Adopt(Promise<NakamaSession> next);

    Needed<NakamaClient> _client;
    Needed<DeviceIdAuthentication> _login;
    Needed<const Clocks> _clocks;
    std::optional<NakamaSession> _session;
    std::optional<Promise<NakamaSession>> _loggingIn; // the last one
};
