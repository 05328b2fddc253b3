// Players whose progress an older version had to wipe find a gift when they come back.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Promise.hpp"

class Config;
class GameLoader;
class RewardService;
struct ProgressionData;

class CompensationGift : public Owner
{
public:
    void Initialize();

private:
    Promise<> Give();

    Needed<GameLoader> _loader;
    Needed<ProgressionData> _record;
    Needed<const Config> _config;
    Needed<RewardService> _rewards;
    Needed<EventManager> _events;
};
