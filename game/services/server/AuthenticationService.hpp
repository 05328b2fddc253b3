// The player's account, as the game sees it.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/platform/CrashNotes.hpp"
#include "game/contracts/IInternetReachabilityService.hpp"
#include "game/services/server/NakamaAuthenticationService.hpp"

class IAuthenticationService
{
public:
    virtual ~IAuthenticationService() = default;
    // Both are empty before the first login. The id is the player's account code.
    virtual std::string GetUsername() const = 0;
    virtual std::string GetUserId() const = 0;

    // A step of the start: resolves once the player is logged in, and is never rejected. While that fails, the player
    // sees that the connection is lost and tries again from there.
    virtual Promise<> Initialize() = 0;
};

class AuthenticationService : public IAuthenticationService, public Owner
{
public:
    std::string GetUsername() const override;
    std::string GetUserId() const override;
    Promise<> Initialize() override;

private:
    static constexpr double AttemptLimit = 60; // seconds

    Promise<bool> TryToLogIn();

    Needed<NakamaAuthenticationService> _server;
    Needed<IInternetReachabilityService> _reachability;
    Needed<CrashNotes> _notes;
    Needed<DelayedCalls> _calls;
    std::string _lastFailure; // he who waits reads it once
};

// For a game without a server.
class MockAuthenticationService : public IAuthenticationService
{
public:
    std::string GetUsername() const override { return {}; }
    std::string GetUserId() const override { return {}; }
    Promise<> Initialize() override { return Promise<>::Resolved(); }
};
