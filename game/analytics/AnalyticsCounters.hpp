// Keeps the lifetime counts of the player's record, by what is said in the game. It hears of each thing before those
// who tell the statistics of it, so that what they send has the new count.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/ids/EconomyIds.hpp"
#include "game/playerdata/record/AnalyticsData.hpp"

class Clocks;
class Config;
class PurchaseService;

class AnalyticsCounters : public Owner
{
public:
    void Construct();
    void Tick();

    static bool IsBlueprint(AbstractRewardId reward);
    // How often that item was traded at the signboards of that land.
    int GetBountySignboardTrades(BiomeId biome, ItemId item) const;

private:
    void Add(AnalyticsCounter counter, std::int64_t amount = 1) const;
    template <class Event>
    void Count(AnalyticsCounter counter)
    {
        _events->Listen<Event>(*this, [this, counter](const Event&) { Add(counter); });
    }
    void CountHero();
    void CountCreatures();
    void CountMoney();
    void CountTrades();
    void CountRewards();
    void CountItems();
    void CountScreens();
    void CountOffers();
    void CountAdverts();
    void CountExperience();
    void CountJourney();

    Needed<AnalyticsData> _record;
    Needed<const Config> _config;
    Needed<const PurchaseService> _purchases;
    Needed<const Clocks> _clocks;
    Needed<EventManager> _events;
    bool _isAutoLootActive = false;
};
