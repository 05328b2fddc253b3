#include "game/progression/buildings/BuildingsService.hpp"

#include "game/config/rows/HomeRows.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/Payment.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/record/WorldData.hpp"
#include "game/progression/BuildingUpgrades.hpp"
#include "game/progression/LevelProgressionService.hpp"
#include "game/progression/buildings/CurrencyPassiveFarmingService.hpp"

// One that has no levels is left out: it has none to begin with either.
void BuildingsService::Initialize()
{
    auto& levels = _buildings->buildingsLevel;
    const Config& config = *_config;
    for (const BuildingRow& row : config.buildings)
        if (!config.GetLevels(row.buildingId).empty())
        {
            const int first = GetFirstBuildingLevel(config, row.buildingId);
            levels[row.buildingId] = std::max(levels.Get(row.buildingId, first), first);
        }
}

// --- what stands in the balance

const BuildingRow* BuildingsService::FindBuilding(BuildingId building) const
{
    return _config->buildings.Find(building);
}

int BuildingsService::GetBuildingLevel(BuildingId building) const
{
    return _buildings->buildingsLevel.Get(building);
}

int BuildingsService::GetBuildingUpgrades(BuildingId building) const
{
    return CountBuildingUpgrades(*_config, *_buildings, building);
}

const BuildingUpgradeRow* BuildingsService::FindCurrentLevel(BuildingId building) const
{
    return _config->FindLevel(building, GetBuildingLevel(building));
}

const std::string& BuildingsService::FindLook(BuildingId building) const
{
    static const std::string none;
    const std::string* look = &none;
    for (const BuildingUpgradeRow* const level : _config->GetLevels(building))
        if (level->buildingLevel <= GetBuildingLevel(building))
            look = &level->prefab;
    return *look;
}

const std::string& BuildingsService::GetBuildingNameIdentifier(BuildingId building) const
{
    static const std::string none;
    const BuildingRow* const row = FindBuilding(building);
    return row ? row->nameIdentifier : none;
}

std::string_view BuildingsService::GetBuildingName(BuildingId building) const
{
    const std::string& key = GetBuildingNameIdentifier(building);
    return key.empty() ? std::string_view() : _texts->Get(key);
}

// --- the next level

bool BuildingsService::IsBuildingUpgradeLocked(const BuildingUpgradeRow& level) const
{
    return !_levels->IsUnlocked(level.levelLock);
}

bool BuildingsService::IsBuildingUpgradeLocked(const BuildingUpgradeLock& lock) const
{
    const BuildingUpgradeRow* const level = FindCurrentLevel(lock.buildingId);
    return level && level->buildingLevel < lock.upgradeLevel;
}

// A next level that the balance no longer has is none.
bool BuildingsService::IsBuildingInMaxLevel(BuildingId building) const
{
    const BuildingUpgradeRow* const level = FindCurrentLevel(building);
    return level && (level->IsTopLevel() || !_config->FindLevel(building, level->buildingLevel + 1));
}

bool BuildingsService::IsBuildingAutoUpgradeable(BuildingId building) const
{
    const BuildingUpgradeRow* const level = FindCurrentLevel(building);
    return level && level->IsFree() && !IsBuildingInMaxLevel(building);
}

Terms BuildingsService::GetTerms(BuildingId building) const
{
    const BuildingUpgradeRow* const level = FindCurrentLevel(building);
    if (!level)
        return {.refusal = {RefusalReason::NotThere}};
    if (IsBuildingInMaxLevel(building))
        return {.refusal = {RefusalReason::TopLevel, "BUILDING_UPGRADE_POPUP_MAX_LEVEL"}};
    const Refusal locked{RefusalReason::Locked, "BUILDING_UPGRADE_POPUP_LEVEL_UP_TO_OPEN"};
    return {.refusal = IsBuildingUpgradeLocked(*level) ? locked : Refusal(),
            .cost = {.price = level->upgradePrice, .ingredients = level->upgradeIngredients},
            .why = {RewardChangeReason::BuildingUpgrade,
                    std::string(NameOf(building)) + "_" + std::to_string(level->buildingLevel)}};
}

Refusal BuildingsService::CanUpgrade(BuildingId building) const
{
    return _payments->CanPay(GetTerms(building));
}

Refusal BuildingsService::Upgrade(BuildingId building)
{
    return _payments->Pay(
        *this, [this, building] { return GetTerms(building); }, [this, building](const Cost&) { Raise(building); });
}

void BuildingsService::Raise(BuildingId building)
{
    _farms->Collect(NameOf(building), RewardChangeReason::OfflineIncomeManual);
    const int level = ++_buildings->buildingsLevel[building];
    _events->Raise(BuildingUpgradedEvent{building, level});
    if (!IsBuildingUpgradeLocked(*FindCurrentLevel(building)))
        MarkBuildingUpgradeAsNew(building);
}

// --- what the player has seen

bool BuildingsService::IsThereAnyNewBuildingUpgrade() const
{
    const auto& news = _progression->newUnseenBuildingUpgrades;
    return std::ranges::any_of(news, [this](BuildingId building) { return FindBuilding(building); });
}

bool BuildingsService::IsTheBuildingUpgradeNew(BuildingId building) const
{
    return Contains(_progression->newUnseenBuildingUpgrades, building);
}

void BuildingsService::MarkBuildingUpgradeAsNew(BuildingId building)
{
    const BuildingRow* const row = FindBuilding(building);
    if (!row || !row->showInNotebook || IsBuildingInMaxLevel(building))
        return;
    AddOnce(_progression->newUnseenBuildingUpgrades, building);
    _events->Raise(NewUnseenBuildingUpgradeEvent());
}

void BuildingsService::MarkBuildingUpgradeAsSeen(const std::vector<BuildingId>& buildings)
{
    std::erase_if(_progression->newUnseenBuildingUpgrades, [&](BuildingId each) { return Contains(buildings, each); });
}

bool BuildingsService::IsUnlockToBeShown(BuildingId building) const
{
    const BuildingUpgradeRow* const level = FindCurrentLevel(building);
    return level && level->cameraShowUnlocked && !IsBuildingUpgradeLocked(*level) &&
           !Contains(_progression->unlockedBuildingIds, building);
}

void BuildingsService::RememberUnlockShown(BuildingId building)
{
    AddOnce(_progression->unlockedBuildingIds, building);
}
