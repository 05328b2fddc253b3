// The stagecoach: for a fare it brings the hero to any of its stops that he has opened. The fare is paid with the
// journey; whoever did not arrive has it back, at the next start at the latest.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Promise.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/Refusal.hpp"
#include "game/contracts/ids/SpawnLocationIds.hpp"

class AdventureService;
class CommandController;
class Config;
class GameplayManagementService;
class IPaymentService;
class IPlayerCurrencyService;
class LevelLoadingService;
struct AdventureData;

class FastTravelService : public Owner
{
public:
    void Construct();
    void Initialize();

    const CurrencyAmount& GetFare() const;
    // None if he stands at none of its stops.
    TrailhandSpawnLocationId FindStopHere() const;
    Refusal CanTravel(TrailhandSpawnLocationId location) const;
    // The coach has no room for what is on his ropes: it goes free when he leaves.
    bool IsCattleToStay() const;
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

    Needed<const Config> _config;
    Needed<AdventureData> _record;
    Needed<IPaymentService> _payments;
    Needed<IPlayerCurrencyService> _currencies;
    Needed<const AdventureService> _adventure;
    Needed<CommandController> _commands;
    Needed<const LevelLoadingService> _levels;
    Needed<const GameplayManagementService> _gameplay;
    Needed<EventManager> _events;
};
