// Turns what is said in the game into the events of the statistics. Each is a row of a table in AnalyticsTracker.cpp:
// the notice, the event, and what goes with it.
#pragma once

#include "game/contracts/ids/WorldIds.hpp"
#include "game/services/analytics/Tracker.hpp"

class AdsModuleTracker;
class AnalyticsCounters;
class BuildingsService;
class Clocks;
class GameAnalyticsData;
class HintTutorialService;
class IConfigService;
class IPlayerDataService;
class PurchaseService;

class AnalyticsTracker : public ATracker
{
public:
    // The counters listen before it, so that its events have the new counts.
    void Construct(EventManager& events, TrackerList& trackers, AnalyticsCounters& counters,
                   GameAnalyticsData& properties, IPlayerDataService& record, IConfigService& config,
                   const Clocks& clocks, const HintTutorialService& tutorial, const BuildingsService& buildings,
                   const PurchaseService& purchases, const AdsModuleTracker& adverts);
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

    AnalyticsCounters* _counters = nullptr;
    GameAnalyticsData* _properties = nullptr;
    IPlayerDataService* _record = nullptr;
    IConfigService* _config = nullptr;
    const Clocks* _clocks = nullptr;
    const HintTutorialService* _tutorial = nullptr;
    const BuildingsService* _buildings = nullptr;
    const PurchaseService* _purchases = nullptr;
    const AdsModuleTracker* _adverts = nullptr;

    bool _isReady = false;
    std::vector<std::pair<const char*, EventData>> _early;
    std::string _levelName; // the latest
    BiomeId _biome = BiomeId::None;
};
