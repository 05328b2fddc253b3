// The buildings of all countries: at which level each stands, what its next one takes, and the step to it. What a
// level looks like and whether it lets the player through says its look, a template.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/config/Config.hpp"
#include "game/contracts/Locks.hpp"

class CurrencyPassiveFarmingService;
class IPaymentService;
class LevelProgressionService;
class Localization;
struct BuildingsData;
struct ProgressionData;
struct Refusal;
struct Terms;

class BuildingsService : public Owner
{
public:
    void Initialize();

    // Null for one that this version of the balance does not know.
    const BuildingRow* FindBuilding(BuildingId building) const;
    int GetBuildingLevel(BuildingId building) const;
    // Above the level that it begins at.
    int GetBuildingUpgrades(BuildingId building) const;
    // Its level, and with it what the next one takes. Null if the balance has none of that number.
    const BuildingUpgradeRow* FindCurrentLevel(BuildingId building) const;
    // The template of what it looks like. Of a level that the balance no longer has, that of the next one below.
    const std::string& FindLook(BuildingId building) const;
    // Empty for one that the balance does not know.
    const std::string& GetBuildingNameIdentifier(BuildingId building) const;
    std::string_view GetBuildingName(BuildingId building) const;

    // Its hero level is not reached yet.
    bool IsBuildingUpgradeLocked(const BuildingUpgradeRow& level) const;
    // That building is not good enough yet. What the balance does not know locks nothing.
    bool IsBuildingUpgradeLocked(const BuildingUpgradeLock& lock) const;
    bool IsBuildingInMaxLevel(BuildingId building) const;
    // It costs nothing and comes by itself, as soon as its lock is open.
    bool IsBuildingAutoUpgradeable(BuildingId building) const;

    // Pays out what the building earned until now, and raises it by one level. Whatever shows it hears of it by the
    // BuildingUpgradedEvent.
    Terms GetTerms(BuildingId building) const;
    Refusal CanUpgrade(BuildingId building) const;
    Refusal Upgrade(BuildingId building);

    // --- next steps that the notebook has not shown yet
    bool IsThereAnyNewBuildingUpgrade() const;
    bool IsTheBuildingUpgradeNew(BuildingId building) const;
    // Only of buildings that the notebook shows.
    void MarkBuildingUpgradeAsNew(BuildingId building);
    void MarkBuildingUpgradeAsSeen(const std::vector<BuildingId>& buildings);

    // --- what opens is shown to the player once
    // Its lock is open, and it wants to be seen first.
    bool IsUnlockToBeShown(BuildingId building) const;
    void RememberUnlockShown(BuildingId building);

private:
    void Raise(BuildingId building);

    Needed<BuildingsData> _buildings;
    Needed<ProgressionData> _progression;
    Needed<const Config> _config;
    Needed<LevelProgressionService> _levels;
    Needed<IPaymentService> _payments;
    Needed<CurrencyPassiveFarmingService> _farms;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;
};
