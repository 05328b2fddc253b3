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
    void Construct(GameLoader& loader, IPlayerDataService& record, IConfigService& config, RewardService& rewards,
                   EventManager& events);
    void Initialize();

private:
    Promise<> Give();

    GameLoader* _loader = nullptr;
    IPlayerDataService* _record = nullptr;
    IConfigService* _config = nullptr;
    RewardService* _rewards = nullptr;
    EventManager* _events = nullptr;
};
