// Players whose progress an older version had to wipe find a gift when they come back.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Promise.hpp"

class GameLoader;
class IConfigService;
class IPlayerDataService;
class RewardService;

class CompensationGift : public Owner
{
public:
    void Initialize();

private:
    Promise<> Give();

    Needed<GameLoader> _loader;
    Needed<IPlayerDataService> _record;
    Needed<IConfigService> _config;
    Needed<RewardService> _rewards;
    Needed<EventManager> _events;
};
