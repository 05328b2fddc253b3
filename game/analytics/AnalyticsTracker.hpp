// Turns what is said in the game into the events of the statistics. Each is a row of a table in AnalyticsTracker.cpp:
// the notice, the event, and what goes with it.
#pragma once

#include "game/contracts/ids/WorldIds.hpp"
#include "game/services/analytics/Tracker.hpp"

class AdsModuleTracker;
class AnalyticsCounters;
class BuildingsService;
class Clocks;
class Config;
class GameAnalyticsData;
class HintTutorialService;
class PurchaseService;
struct AdventureData;

class AnalyticsTracker : public ATracker
{
public:
    // The counters listen before it, so that its events have the new counts.
    void Construct();
    // Once all services know the player. What they said until then is told now.
    void Initialize();

    void Populate(EventData& userProperties) const override;

private:
    // A row: the notice, its event, its parameters.
    template <class Notice, class Parameters>
    void On(const char* event, Parameters parameters);
    // The same, told only if that holds.
    template <class Notice, class Condition, class Parameters>
    void On(const char* event, Condition condition, Parameters parameters);
    void Send(const char* event, const EventData& data);

    void TellOfCattle();
    void TellOfMoney();
    void TellOfTravels();
    void TellOfFights();
    void TellOfItems();
    void TellOfHero();
    void TellOfJourney();
    void TellOfScreens();
    void TellOfShop();
    void TellOfHome();
    void TellOfAdverts();
    void TellOfRewards();

    Needed<EventManager> _events;
    Needed<TrackerList> _trackers;
    Needed<AnalyticsCounters> _counters;
    Needed<GameAnalyticsData> _properties;
    Needed<const AdventureData> _record;
    Needed<const Config> _config;
    Needed<const Clocks> _clocks;
    Needed<const HintTutorialService> _tutorial;
    Needed<const BuildingsService> _buildings;
    Needed<const PurchaseService> _purchases;
    Needed<const AdsModuleTracker> _adverts;

    bool _isReady = false;
    std::vector<std::pair<const char*, EventData>> _early;
    std::string _levelName; // the latest
    BiomeId _biome = BiomeId::None;
};
