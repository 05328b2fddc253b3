// What has happened in the player's game, by the ids of the balance: features, creatures and offers wait for it.
#pragma once

#include <string>

class IGameActionsService
{
public:
    virtual ~IGameActionsService() = default;
    virtual int GetTimesTriggered(const std::string& gameActionId) const = 0;
};

// One of them has happened, once or several times.
struct GameActionTriggeredEvent
{
    std::string gameActionId;
    int delta;
};
