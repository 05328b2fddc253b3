// The stagecoach: for a fare it brings the hero to any of its stops that he has opened. The fare is paid with the
// journey; whoever did not arrive has it back, at the next start at the latest.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/Refusal.hpp"
#include "game/contracts/ids/SpawnLocationIds.hpp"

class AdventureService;
class CommandController;
class IConfigService;
class IPaymentService;
class IPlayerCurrencyService;
class IPlayerDataService;
class LevelLoadingService;

class FastTravelService : public Owner
{
public:
    void Construct(IConfigService& config, IPlayerDataService& record, IPaymentService& payments,
                   IPlayerCurrencyService& currencies, AdventureService& adventure, CommandController& commands,
                   LevelLoadingService& levels, EventManager& events);
    void Initialize();

    const CurrencyAmount& GetFare() const;
    Refusal CanTravel(TrailhandSpawnLocationId location) const;
    // `left` resolves as soon as it is paid.
    Refusal Travel(TrailhandSpawnLocationId location, const Promise<>& left);

private:
    struct LeftEvent
    {
        TrailhandSpawnLocationId location;
        Promise<> left;
    };
    void OnLeft(const LeftEvent& event);
    void GiveBackFare();

    const IConfigService* _config = nullptr;
    IPlayerDataService* _record = nullptr;
    IPaymentService* _payments = nullptr;
    IPlayerCurrencyService* _currencies = nullptr;
    const AdventureService* _adventure = nullptr;
    CommandController* _commands = nullptr;
    const LevelLoadingService* _levels = nullptr;
    EventManager* _events = nullptr;
};
