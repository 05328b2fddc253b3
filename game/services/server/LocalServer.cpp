#include "game/services/server/LocalServer.hpp"

#include "engine/base/Log.hpp"
#include "engine/platform/Guid.hpp"
#include "game/services/server/NakamaClient.hpp"

LocalServer::LocalServer(std::filesystem::path program, std::filesystem::path data, std::filesystem::path balance)
    : _program(std::move(program)), _data(std::move(data)), _balance(std::move(balance)), _key(NewGuid())
{}

void LocalServer::Await(double longest)
{
    if (!_running)
        Start();
    if (_isListening)
        return; // it says its address only once
    Listen(longest);
    if (!_isListening)
        Log::Error("The local game server {} did not start. It is tried again every second.", _program.string());
}

void LocalServer::Tick()
{
    if (!std::exchange(_isPictureShown, true)) // it comes after this tick, and has the machine to itself
        return;
    constexpr double SecondsBetweenLooks = 1;
    const double now = _clocks->Get(Clock::Real);
    if (!_running)
        Start();
    else if (now >= _nextLook && _running->HasEnded())
    {
        _nextLook = now + SecondsBetweenLooks;
        if (_isListening)
            Log::Warning("The local game server has ended. It is started again.");
        Start();
    }
    if (!_isListening)
        Listen(0);
}

NakamaSettings LocalServer::Complete(NakamaSettings settings) const
{
    settings.environmentName = "Local";
    settings.serverKey = _key;
    settings.SetUrl("http://127.0.0.1:1"); // where nobody answers
    settings.SetUrl(_url);
    return settings;
}

void LocalServer::Start()
{
    _isListening = false;
    _running = std::make_unique<ChildProgram>(
        _program,
        std::vector<std::string>{"--port", "0", "--data", _data.string(), "--balance", _balance.string(), "--key", "-"},
        _key + "\n");
}

// Its first line says its address.
void LocalServer::Listen(double longest)
{
    const std::string url = _running->ReadLine(longest);
    if (url.empty())
        return;
    _isListening = true;
    _url = url;
    if (_client)
        _client->SetUrl(_url);
}
