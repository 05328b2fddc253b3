// What the game server grants a device that logged in: two tokens, and what stands in them.
#pragma once

#include "engine/base/DateTime.hpp"

#include <cstdint>
#include <optional>
#include <string>

struct NakamaSession
{
    std::string token;        // shown with every call
    std::string refreshToken; // gets the next pair
    std::string userId;
    std::string username;
    std::int64_t expires = 0; // both in Unix seconds of this device's clock
    std::int64_t refreshExpires = 0;

    // Nothing if a token is missing or cannot be read. For tokens fresh from the server give the present time: they are
    // good for as long as they say from now on, even if this device's clock is wrong.
    static std::optional<NakamaSession> Read(std::string token, std::string refreshToken,
                                             std::optional<std::int64_t> received = {});

    bool HasExpired(std::int64_t now) const { return now > expires; }
    bool HasRefreshExpired(std::int64_t now) const { return now > refreshExpires; }
};

std::int64_t ToUnixSeconds(const DateTime& utc);
