// The hero's level.
#pragma once

class IPlayerExperienceService
{
public:
    virtual ~IPlayerExperienceService() = default;
    // 1 for a new player.
    virtual int GetCurrentLevel() const = 0;
};
