// Brings the player into the game once everything is there.
#pragma once

#include "engine/base/Promise.hpp"

class IGameplayManagementService
{
public:
    virtual ~IGameplayManagementService() = default;
    // Loads the first level behind the closed doors, where `midTransition` is called too, if there is any.
    virtual Promise<> LoadStartLevel(std::function<void()> midTransition) = 0;
};
