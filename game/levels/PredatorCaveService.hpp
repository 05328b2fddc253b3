// The caves of the predators: where each leads to this time, who may go in, and how he comes out again. What was paid
// for is kept in the record until the visit is over: whoever did not get in, or whose game ended in there, goes in
// again for nothing, and a wheel that was won is turned later.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Promise.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/ids/SpawnLocationIds.hpp"

class AdventureService;
class CommandController;
class Config;
class IPlayerAttention;
class IRandom;
class LevelLoadingService;
class Scenes;
class TollService;
struct AdventureData;
struct PredatorCaveRow;

// What the mouth of a cave asks for.
enum class CaveEntranceMode
{
    Free,
    Currency,
    Ad,
    AdOrCurrencyPopup
};

class PredatorCaveService : public Owner
{
public:
    void Construct();

    // Null for one that the balance does not know.
    const PredatorCaveRow* FindCave(const std::string& cave) const;
    static CaveEntranceMode GetEntranceMode(const PredatorCaveRow& row);
    // The hero wants in, and comes back to that place.
    void Enter(const PredatorCaveRow& row, TrailhandSpawnLocationId entrance);
    // Whatever it costs.
    void LoadPredatorCaveLevel(const PredatorCaveRow& row, TrailhandSpawnLocationId entrance);

    // --- inside

    // Whoever stands in a cave without having come by an entrance is in one that leads there.
    const PredatorCaveRow* FindCurrentCave(const std::string& level);
    // Beaten or not, the visit is over. A victory leads to another cave the next time.
    void Finish(const PredatorCaveRow& row, bool isWon);
    // A wheel was won and not turned yet.
    const std::string& GetWonWheel() const;
    // The way out waits for the chest. Without a wheel in it, nobody waits.
    bool IsChestOpened() const { return _isChestOpened; }
    void OnChestOpened();
    void Leave(LevelLoadReason reason = LevelLoadReason::PredatorCaveExit);

private:
    std::string FindLevel(const PredatorCaveRow& row);
    Promise<> Load(const PredatorCaveRow& row, std::string level, TrailhandSpawnLocationId entrance);
    void OnLevelLoaded(const GameLevelLoadedEvent& event);
    Promise<> OfferWonWheel();

    Needed<const Config> _config;
    Needed<AdventureData> _record;
    Needed<TollService> _tolls;
    Needed<LevelLoadingService> _levels;
    Needed<CommandController> _commands;
    Needed<AdventureService> _adventure;
    Needed<const Scenes> _scenes;
    Needed<IRandom> _random;
    Needed<IPlayerAttention> _attention;
    Needed<EventManager> _events;
    const PredatorCaveRow* _current = nullptr; // null outside
    bool _isChestOpened = false;
};
