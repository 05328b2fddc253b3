// Players whose progress an older version had to wipe find a gift when they come back.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Promise.hpp"

class GameplayManagementService;
class IConfigService;
class IPlayerDataService;
class RewardService;

class CompensationGift : public Owner
{
public:
    void Construct(GameplayManagementService& gameplay, IPlayerDataService& record, IConfigService& config,
                   RewardService& rewards, EventManager& events);
    void Initialize();

private:
    Promise<> Give();

    GameplayManagementService* _gameplay = nullptr;
    IPlayerDataService* _record = nullptr;
    IConfigService* _config = nullptr;
    RewardService* _rewards = nullptr;
    EventManager* _events = nullptr;
};
