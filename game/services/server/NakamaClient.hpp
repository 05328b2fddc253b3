// Speaks the game server's protocol: one method for each call, an answer or a NakamaError for each. Who may call and
// with which session is decided above it, by NakamaAuthenticationService.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Random.hpp"
#include "engine/platform/Http.hpp"
#include "game/services/server/NakamaSession.hpp"
#include "game/services/server/NakamaSettings.hpp"

struct NakamaError : std::runtime_error
{
    NakamaError(int status, const std::string& why) : std::runtime_error(why), status(status) {}

    bool HasServerAnswered() const { return status != 0; }
    bool IsUnauthorised() const { return status == 401; }

    int status; // of HTTP
};

class NakamaClient : public Owner
{
public:
    explicit NakamaClient(NakamaSettings settings) : _settings(std::move(settings)) {}

    const NakamaSettings& GetSettings() const { return _settings; }
    // From the next call on, the server is asked there.
    void SetUrl(std::string_view url) { _settings.SetUrl(url); }

    // Makes the account if the device has none.
    Promise<NakamaSession> LogIn(std::string device);
    Promise<NakamaSession> Refresh(std::string refreshToken);
    // Gives the text that the procedure answers.
    Promise<std::string> CallProcedure(std::string token, std::string name, std::optional<std::string> payload);
    Promise<> DeleteStorageObject(std::string token, std::string collection, std::string key);

private:
    Promise<NakamaSession> GetSession(std::string path, std::string body);
    Promise<std::string> Send(std::string method, std::string path, std::string authorization, std::string body);

    NakamaSettings _settings;
    Needed<IHttp> _http;
    Needed<DelayedCalls> _calls;
    Needed<const Clocks> _clocks;
    double _silentUntil = 0;
    Random _random; // its own: when calls are repeated must not change how the game plays
};
