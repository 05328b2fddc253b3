#include "game/playerdata/save/Migrations.hpp"

#include "engine/base/Rounding.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/PlayerData.hpp"

namespace
{
template <class Map, class Value>
void AddIfMissing(Map& map, const typename Map::key_type& key, const Value& value)
{
    if (!map.Contains(key))
        map[key] = value;
}

void OpenFastTravel(PlayerData& record, const Config&)
{
    AdventureData& adventure = record.adventureData;
    AddOnce(adventure.unlockedFastTravelLocations, TrailhandSpawnLocationId::Ranch);
    if (Contains(adventure.completedBiomeBosses, BiomeId::Prairies))
        AddOnce(adventure.unlockedFastTravelLocations, TrailhandSpawnLocationId::MountainsLow);
}

void RenameSkills(PlayerData& record, const Config&)
{
    ProgressionData& progression = record.progressionData;
    for (const auto& [skill, level] : progression.skillsLevel)
        progression.skillsLevels[skill] = std::max(progression.skillsLevels.Get(skill), level);
    for (const SkillId skill : progression.newUnseenTrailhandSkills)
        AddOnce(progression.newUnseenSkills, skill);
}

bool HasReached(const PlayerData& record, const LevelLock& lock, const Config& config)
{
    std::int64_t needed = 0;
    int level = 1;
    for (const TrailhandLevelRow& row : config.trailhandLevels)
        if (level++ < lock.level)
            needed = SaturatingAdd(needed, row.experience);
    return lock.levelLockType == LevelLockType::Trailhand && record.progressionData.experience >= needed;
}

// What stands above its first level, or was open to a hero of this level, had its moment when it was unlocked.
void RememberUnlockedBuildings(PlayerData& record, const Config& config)
{
    for (const BuildingUpgradeRow& level : config.buildingUpgrades)
        if (level.cameraShowUnlocked && HasReached(record, level.levelLock, config))
            AddOnce(record.progressionData.unlockedBuildingIds, level.buildingId);
    for (const auto& [building, level] : record.buildingsData.buildingsLevel)
        if (const auto levels = config.GetLevels(building); !levels.empty() && level > levels.front()->buildingLevel)
            AddOnce(record.progressionData.unlockedBuildingIds, building);
}

void TurnOffersAndBuildings(PlayerData& record, const Config& config)
{
    Migrations::TurnOffersIntoRewards(record, config);
    RememberUnlockedBuildings(record, config);
}

// The portal has a level for each boss that was paid for, so no boss pays twice.
void PayForBosses(PlayerData& record, const Config& config)
{
    ProgressionData& progression = record.progressionData;
    int& paid = progression.goalGateProgressLevel[GoalGateId::Portal];
    int beaten = 0;
    for (const BossAreaRow& area : config.bossAreas)
    {
        if (!Contains(record.adventureData.completedBiomeBosses, area.biomeId) || ++beaten <= paid)
            continue;
        ++paid;
        for (const AbstractRewardAmount& reward : area.abstractRewards)
        {
            std::int64_t& owned = progression.acquiredAbstractRewardAmounts[reward.abstractRewardId];
            owned = SaturatingAdd(owned, reward.amount);
        }
    }
}

void IntroduceSkillTabs(PlayerData& record, const Config& config)
{
    std::vector<SkillId> seen;
    for (const SkillLevelRow& row : config.skillLevels)
        if (AddOnce(seen, row.skillId) && record.progressionData.skillsLevels.Get(row.skillId) >= 2)
            AddOnce(record.progressionData.introducedSkillsPopupTabs, row.skillsPopupTab);
}

void OpenJungle(PlayerData& record, const Config& config)
{
    ProgressionData& progression = record.progressionData;
    if (Contains(record.adventureData.completedBiomeBosses, BiomeId::Desert))
        AddOnce(record.adventureData.unlockedFastTravelLocations, TrailhandSpawnLocationId::JungleLow);
    for (const auto& [building, start] : record.buildingsData.buildingsCurrencyPassiveFarmingStartDateTime)
        AddIfMissing(record.buildingsData.currencyPassiveFarmingStartDateTime, std::string(NameOf(building)), start);
    for (const AbstractRewardId reward : progression.acquiredAbstractRewardIds)
        AddIfMissing(progression.acquiredAbstractRewardAmounts, reward, 1);
    PayForBosses(record, config);
    PlayerTasksData& tasks = record.playerTasksData;
    if (!tasks.currentTaskProgressData && !tasks.taskProgressDataList.empty())
        tasks.currentTaskProgressData = tasks.taskProgressDataList.front();
    IntroduceSkillTabs(record, config);
    if (Contains(tasks.completedJourneyMissions, std::string("journey_29")))
        progression.isWorldMapAvailable = progression.isTownGateOpen = true;
}

void WearStacks(PlayerData& record, const Config&)
{
    for (const auto& [slot, item] : record.equipmentData.equipment)
        AddIfMissing(record.equipmentData.equipmentBySpecificType, slot, ItemStack{item, 1, 0});
}

struct Step
{
    int version; // of the first game that needs it
    void (*apply)(PlayerData& record, const Config& config);
};
constexpr Step Steps[] = {{1502, OpenFastTravel},
                          {1703, RenameSkills},
                          {2300, TurnOffersAndBuildings},
                          {2500, OpenJungle},
                          {2700, WearStacks}};
} // namespace

void Migrations::Apply(PlayerData& record, const Config& config, int gameVersion)
{
    for (const Step& step : Steps)
        if (record.versionCode < step.version && step.version <= gameVersion)
            step.apply(record, config);
}

void Migrations::TurnOffersIntoRewards(PlayerData& record, const Config& config)
{
    for (const OfferId bought : record.purchaseData.offerPurchases)
    {
        const OfferRow* const offer = config.offers.Find(bought);
        if (!offer)
            continue;
        for (const AbstractRewardAmount& reward : offer->abstractRewards)
            AddIfMissing(record.progressionData.acquiredAbstractRewardAmounts, reward.abstractRewardId, 1);
        if (!offer->connectedShopOfferId.empty())
            AddIfMissing(record.shopData.shopOfferPurchaseDictionary, offer->connectedShopOfferId, 1u);
    }
}
