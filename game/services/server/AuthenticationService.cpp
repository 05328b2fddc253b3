#include "game/services/server/AuthenticationService.hpp"

#include "engine/base/Log.hpp"

std::string AuthenticationService::GetUsername() const
{
    return _server->GetSession() ? _server->GetSession()->username : "";
}

std::string AuthenticationService::GetUserId() const
{
    return _server->GetSession() ? _server->GetSession()->userId : "";
}

Promise<> AuthenticationService::Initialize()
{
    for (;;)
    {
        const auto attempt = TryToLogIn();
        if (co_await attempt)
            break;
        const Promise<> pressed;
        _reachability->ShowConnectionLostPopup([pressed] { pressed.Resolve(); });
        co_await pressed;
    }
    _notes->Set("NakamaUserId", GetUserId());
}

Promise<bool> AuthenticationService::TryToLogIn()
{
    try
    {
        const auto authenticated = _calls->Within(Clock::Frame, AttemptLimit, _server->Authenticate());
        co_await authenticated;
        if (!std::exchange(_lastFailure, "").empty())
            Log::Info("The game server answers again.");
        co_return true;
    }
    catch (const std::exception& error)
    {
        if (std::exchange(_lastFailure, error.what()) != error.what())
            Log::Warning("The login to the game server failed, and is tried again until it works: {}", error.what());
        co_return false;
    }
}
