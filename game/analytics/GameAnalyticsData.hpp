// What is told of the player with every event of the statistics: what he earned and spent, where he stands, what he
// wears and can do. Counts are those of his record; their names follow from the counters'.
#pragma once

#include "engine/base/Owner.hpp"
#include "engine/platform/phone/EventData.hpp"
#include "game/playerdata/record/AnalyticsData.hpp"

class BuildingsService;
class Config;
class DailyTasksService;
class EquipmentService;
class GoalGateService;
class IExperienceService;
class IPlayerCurrencyService;
class IPlayerJourney;
class IStatsService;
class ItemsService;
class PopResourcesService;
class RewardService;
class SkillsService;
class StatusEffectsService;
class TrailhandService;
struct AdventureData;
struct ProgressionData;

class GameAnalyticsData : public Owner
{
public:
    void SetLocation(const std::string& level) { _location = level; }
    void Populate(EventData& properties) const;

private:
    void AddCounters(EventData& properties) const;
    void AddStatus(EventData& properties) const;
    void AddStats(EventData& properties) const;
    void AddBelongings(EventData& properties) const;
    void AddSkills(EventData& properties) const;
    void AddWorld(EventData& properties) const;
    void AddMonetisation(EventData& properties) const;

    Needed<const AdventureData> _adventure;
    Needed<AnalyticsData> _analytics;
    Needed<const ProgressionData> _progression;
    Needed<const Config> _config;
    Needed<const IExperienceService> _experience;
    Needed<const IPlayerCurrencyService> _currencies;
    Needed<const ItemsService> _items;
    Needed<const EquipmentService> _equipment;
    Needed<const IStatsService> _stats;
    Needed<const BuildingsService> _buildings;
    Needed<const SkillsService> _skills;
    Needed<const StatusEffectsService> _effects;
    Needed<const TrailhandService> _trailhand;
    Needed<const IPlayerJourney> _journey;
    Needed<const GoalGateService> _gates;
    Needed<const DailyTasksService> _dailyTasks;
    Needed<const RewardService> _rewards;
    Needed<const PopResourcesService> _popResources;
    EventValue _location; // none before the first level of this run
};
