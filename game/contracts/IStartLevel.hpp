// Brings the player into the first level.
#pragma once

#include "engine/base/Promise.hpp"

class IStartLevel
{
public:
    virtual ~IStartLevel() = default;
    // Resolves when he sees it.
    virtual Promise<> LoadStartLevel() = 0;
};
