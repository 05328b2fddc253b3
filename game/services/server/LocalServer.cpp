#include "game/services/server/LocalServer.hpp"

#include "engine/base/Log.hpp"
#include "engine/platform/Guid.hpp"

LocalServer::LocalServer(std::filesystem::path program, std::filesystem::path data, std::filesystem::path balance)
    : _program(std::move(program)), _data(std::move(data)), _balance(std::move(balance)), _key(NewGuid())
{
    Start(0);
    if (!IsRunning())
        Log::Error("The local game server {} did not start.", _program.string());
}

void LocalServer::Tick()
{
    constexpr double SecondsBetweenLooks = 1;
    const double now = _clocks->Get(Clock::Real);
    if (!IsRunning() || now < _nextLook)
        return;
    _nextLook = now + SecondsBetweenLooks;
    if (!_running->HasEnded())
        return;
    Log::Warning("The local game server has ended. It is started again.");
    NakamaSettings before;
    before.SetUrl(_url);
    Start(before.port);
}

NakamaSettings LocalServer::Complete(NakamaSettings settings) const
{
    settings.environmentName = "Local";
    settings.serverKey = _key;
    settings.SetUrl(_url);
    return settings;
}

// Waits for its first line, some hundredths of a second.
void LocalServer::Start(int port)
{
    _running = std::make_unique<ChildProgram>(_program, std::vector<std::string>{"--port", std::to_string(port),
                                                                                 "--data", _data.string(), "--balance",
                                                                                 _balance.string(), "--key", _key});
    if (const std::string url = _running->ReadLine(); !url.empty())
        _url = url;
}
