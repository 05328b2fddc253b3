// What is told of the player with every event of the statistics: what he earned and spent, where he stands, what he
// wears and can do. Counts are those of his record; their names follow from the counters'.
#pragma once

#include "engine/base/Owner.hpp"
#include "engine/platform/phone/EventData.hpp"
#include "game/playerdata/record/AnalyticsData.hpp"

class BuildingsService;
class DailyTasksService;
class EquipmentService;
class GoalGateService;
class IConfigService;
class IExperienceService;
class IPlayerCurrencyService;
class IPlayerDataService;
class IPlayerJourney;
class IStatsService;
class ItemsService;
class PopResourcesService;
class RewardService;
class SkillsService;
class StatusEffectsService;
class TrailhandService;

class GameAnalyticsData : public Owner
{
public:
    void Construct(IPlayerDataService& record, IConfigService& config, const IExperienceService& experience,
                   const IPlayerCurrencyService& currencies, const ItemsService& items,
                   const EquipmentService& equipment, const IStatsService& stats, const BuildingsService& buildings,
                   const SkillsService& skills, const StatusEffectsService& effects, const TrailhandService& trailhand,
                   const IPlayerJourney& journey, const GoalGateService& gates, const DailyTasksService& dailyTasks,
                   const RewardService& rewards, const PopResourcesService& popResources);

    void SetLocation(const std::string& level) { _location = level; }
    void Populate(EventData& properties) const;

private:
    void AddCounters(EventData& properties, AnalyticsCounter first, AnalyticsCounter last) const;
    void AddStatus(EventData& properties) const;
    void AddStats(EventData& properties) const;
    void AddBelongings(EventData& properties) const;
    void AddSkills(EventData& properties) const;
    void AddWorld(EventData& properties) const;
    void AddMonetisation(EventData& properties) const;

    IPlayerDataService* _record = nullptr;
    const IConfigService* _config = nullptr;
    const IExperienceService* _experience = nullptr;
    const IPlayerCurrencyService* _currencies = nullptr;
    const ItemsService* _items = nullptr;
    const EquipmentService* _equipment = nullptr;
    const IStatsService* _stats = nullptr;
    const BuildingsService* _buildings = nullptr;
    const SkillsService* _skills = nullptr;
    const StatusEffectsService* _effects = nullptr;
    const TrailhandService* _trailhand = nullptr;
    const IPlayerJourney* _journey = nullptr;
    const GoalGateService* _gates = nullptr;
    const DailyTasksService* _dailyTasks = nullptr;
    const RewardService* _rewards = nullptr;
    const PopResourcesService* _popResources = nullptr;
    EventValue _location; // none before the first level of this run
};
