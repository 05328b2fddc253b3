// Where everybody gets the balance of the game from.
#pragma once

#include "engine/base/Promise.hpp"
#include "game/config/Config.hpp"

class IConfigService
{
public:
    virtual ~IConfigService() = default;
    // There once Initialize has resolved, and then the same for as long as the game runs.
    virtual const Config& GetConfig() const = 0;
    // A step of the start, after the player's record is loaded.
    virtual Promise<> Initialize() = 0;
};
