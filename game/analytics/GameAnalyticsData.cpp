#include "game/analytics/GameAnalyticsData.hpp"

#include "game/config/Config.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/Journey.hpp"
#include "game/levels/GoalGateService.hpp"
#include "game/meta/daily/DailyTasksService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/loot/PopResourcesService.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/record/WorldData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/progression/SkillsService.hpp"
#include "game/progression/StatusEffectsService.hpp"
#include "game/progression/TrailhandService.hpp"
#include "game/progression/buildings/BuildingsService.hpp"

namespace
{
using Counter = AnalyticsCounter;
using Slot = ItemSpecificType;

// "CoinsGainedOverall" is told as "coins_gained_overall".
std::string ToPropertyName(std::string_view counter)
{
    std::string name;
    for (const char letter : counter)
    {
        const bool isCapital = letter >= 'A' && letter <= 'Z';
        if (isCapital && !name.empty())
            name += '_';
        name += isCapital ? static_cast<char>(letter - 'A' + 'a') : letter;
    }
    return name;
}

// Those who read the statistics know some by other names.
constexpr std::pair<Counter, const char*> OtherNames[] = {
    {Counter::ExperienceGainedCaughtCattleOverall, "experience_gained_for_catched_cattles_overall"},
    {Counter::ExperienceGainedKilledEnemiesOverall, "experience_gained_for_killed_enemies_overall"},
    {Counter::CattleCapturedOverall, "cattles_captured_overall"},
    {Counter::TravelsOverall, "travells_overall"},
    {Counter::MissionTasksCompletedOverall, "mission_tasks_completed"},
};

const std::string& PropertyNameOf(Counter counter)
{
    static const std::vector<std::string> names = [] {
        std::vector<std::string> all;
        for (const auto& [each, name] : MembersOf<Counter>())
            all.push_back(ToPropertyName(name));
        for (const auto& [each, name] : OtherNames)
            all[static_cast<std::size_t>(each)] = name;
        return all;
    }();
    return names[static_cast<std::size_t>(counter)];
}

constexpr std::pair<Slot, const char*> GearLevels[] = {
    {Slot::Weapon, "current_weapon_level"}, {Slot::Jacket, "current_jacket_level"},
    {Slot::Boots, "current_boots_level"},   {Slot::Hat, "current_hat_level"},
    {Slot::Lasso, "current_lasso_level"},   {Slot::Axe, "current_axe_level"},
    {Slot::Pick, "current_pick_level"},
};
constexpr std::pair<Slot, const char*> Gear[] = {
    {Slot::Hat, "hat_equipped"},       {Slot::Jacket, "clothes_equipped"}, {Slot::Boots, "boots_equipped"},
    {Slot::Weapon, "weapon_equipped"}, {Slot::Lasso, "lasso_equipped"},    {Slot::Axe, "axe_equipped"},
    {Slot::Pick, "pick_equipped"},
};

constexpr std::pair<SkillId, const char*> SkillProperties[] = {
    {SkillId::Strength, "skill_strength_level"},
    {SkillId::Dexterity, "skill_dexterity_level"},
    {SkillId::Gunslinger, "skill_gunslinger_level"},
    {SkillId::Lassoing, "skill_lassoing_level"},
    {SkillId::Foraging, "skill_foraging_level"},
    {SkillId::Craftsmanship, "skill_craftsmanship_level"},
    {SkillId::TreasureHunting, "skill_treasure_hunting_level"},
    {SkillId::LassoRange, "skill_lasso_range_level"},
    {SkillId::DragCapacity, "skill_drag_capacity_level"},
    {SkillId::MuleDragCapacity, "skill__mule_drag_capacity_level"}, // they know it so
    {SkillId::MuleSpeed, "skill_mule_speed_level"},
    {SkillId::MuleSaddlebagCapacity, "skill_mule_saddlebag_capacity_level"},
    {SkillId::ColdResistance, "skill_cold_resistance_level"},
    {SkillId::WarmGloves, "skill_warm_gloves_level"},
    {SkillId::HorseBlanket, "skill_horse_blanket_level"},
    {SkillId::GunOil, "skill_gun_oil_level"},
    {SkillId::DryWood, "skill_dry_wood_level"},
};

constexpr std::pair<BuildingId, const char*> BuildingProperties[] = {
    {BuildingId::YardPrairies, "prairies_yard_level"},
    {BuildingId::YardMountain, "mountains_yard_level"},
    {BuildingId::YardDesert, "desert_yard_level"},
    {BuildingId::YardJungle, "jungle_yard_level"},
    {BuildingId::RanchHouse, "ranch_house_level"},
    {BuildingId::WorkStationSaw, "saw_workstation_level"},
    {BuildingId::WorkStationForge, "forge_workstation_level"},
    {BuildingId::WorkStationLoom, "loom_workstation_level"},
};
} // namespace

void GameAnalyticsData::Populate(EventData& properties) const
{
    AddCounters(properties);
    AddStatus(properties);
    AddStats(properties);
    AddBelongings(properties);
    AddSkills(properties);
    AddWorld(properties);
    AddMonetisation(properties);
}

void GameAnalyticsData::AddCounters(EventData& properties) const
{
    AnalyticsData& counts = *_analytics;
    for (const auto& [counter, name] : MembersOf<Counter>())
        properties[PropertyNameOf(counter)] = counts[counter];
}

void GameAnalyticsData::AddStatus(EventData& properties) const
{
    const PlayerTaskRow* const task = _journey->GetCurrentTask();
    properties["location_current"] = _location;
    properties["level_current"] = _experience->GetLevel();
    properties["coins_current"] = _currencies->GetAmount(Currency::Coins);
    properties["currency1_current"] = _currencies->GetAmount(Currency::Special);
    properties["currency2_current"] = _currencies->GetAmount(Currency::Special2);
    properties["hard_currency_current"] = _currencies->GetAmount(Currency::HardCurrency);
    properties["is_ads_available"] = _popResources->GetIsVisible().GetValue();
    properties["is_frostbitten"] = _effects->IsStatusEffectOverThreshold(StatusEffect::Frostbite);
    properties["is_auto_loot_enabled"] = _trailhand->GetIsAutoLootActive().GetValue();
    properties["current_mission_task"] = task ? task->id : "";
    properties["gate_medallions_gained"] = _gates->GetGoalGateProgressLevel(GoalGateId::Portal);
    properties["portal_unlocked"] = _gates->IsGoalGateAtMaxLevel(GoalGateId::Portal);
    properties["daily_tasks_unlocked"] = _progression->areDailyTasksAvailable;
    properties["current_daily_progression"] = _dailyTasks->GetCurrentRewardRoadProgress();
    for (const auto& [slot, name] : GearLevels)
        properties[name] = _equipment->GetLevel(slot) + 1; // as the screens show it
}

void GameAnalyticsData::AddStats(EventData& properties) const
{
    properties["hitpoints"] = _stats->GetHealthMax();
    properties["stamina"] = _stats->GetStaminaMax();
    properties["damage"] = _stats->GetAttackDamage();
    properties["critical_attack"] = _stats->GetCriticalChance();
    properties["speed"] = _stats->GetSpeed();
}

void GameAnalyticsData::AddBelongings(EventData& properties) const
{
    for (const auto& [slot, name] : Gear)
    {
        const ItemStack* const worn = _equipment->FindStack(slot);
        properties[name] = std::string(worn ? NameOf(worn->itemId) : "");
    }
    const auto slots = static_cast<int>(_items->GetStacks(ItemContainerType::Saddlebag).size());
    properties["inventory_size_max"] = slots;
    properties["inventory_current_items"] = slots - _items->CountEmptySlots(ItemContainerType::Saddlebag);
    properties["all_items"] = _items->GetContentText();
    properties["gear_score"] = _equipment->GetGearScore();
}

void GameAnalyticsData::AddSkills(EventData& properties) const
{
    for (const auto& [skill, name] : SkillProperties)
        properties[name] = _skills->GetCurrentLevel(skill);
    if (_config->featureSettings.sprintActive)
        properties["skill_endurance_level"] = _skills->GetCurrentLevel(SkillId::Endurance);
}

void GameAnalyticsData::AddWorld(EventData& properties) const
{
    properties["bosses_killed"] = std::int64_t(_adventure->completedBiomeBosses.size());
    properties["story_dialogues_watched"] = std::int64_t(_analytics->watchedDialogs.size());
    for (const auto& [building, name] : BuildingProperties)
        properties[name] = _buildings->GetBuildingLevel(building);
    properties["is_mule_unlocked"] = _analytics->isMuleUnlocked;
    properties["time_spent_with_auto_loot"] = std::int64_t(_analytics->timeSpentWithAutoLoot);
}

void GameAnalyticsData::AddMonetisation(EventData& properties) const
{
    const AnalyticsData& counts = *_analytics;
    properties["is_horse_purchased"] = counts.isHorsePurchased;
    properties["is_saddlebag_purchased"] = counts.isSaddlebagPurchased;
    properties["is_mule_purchased"] = counts.isMulePurchased;
    properties["dinosaur_land_current_cooldown"] = 0; // a land that is not there yet
    properties["no_interstitials"] = _rewards->Has(AbstractRewardId::NoAds);
}
