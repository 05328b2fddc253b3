// Money, experience, what is unlocked and what the player was already shown.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "game/contracts/Amounts.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/contracts/ids/HeroIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"

#include <memory>
#include <span>
#include <string>
#include <vector>

struct BuildingUpgradeRow;
struct ItemRow;

// So many animals of one kind, brought to one yard.
struct CattleYardEntityData
{
    int collectedAmount = 0;
    NonPlayerEntityId nonPlayerEntityId = NonPlayerEntityId::None;

    static void Describe(Fields<CattleYardEntityData>& fields);
};

struct CattleYardPlayerData
{
    BiomeId biomeId = BiomeId::None;
    std::vector<CattleYardEntityData> cattleYardEntityDataList;

    static void Describe(Fields<CattleYardPlayerData>& fields);
};

struct ProgressionData
{
    bool shouldGrantProgressWipeCompensationGift = false;
    bool wasIntroVideoShown = false;
    int gameSessionsNumber = 0;
    OrderedMap<std::string, int> levelLoadedTimes; // by the level's name
    OrderedMap<Currency, std::int64_t> currencies;
    std::int64_t experience = 0;
    std::vector<UnlockableId> acquiredUnlockableIds;
    std::vector<std::string> dialogsSeen;     // to their end, or skipped
    std::vector<std::string> dialogsWaiting;  // begun by what happened, and not heard yet
    std::vector<std::string> featuresWaiting; // unlocked, and not presented yet
    std::vector<CattleYardPlayerData> cattleYardPlayerDataList;
    std::vector<NonPlayerEntityId> newUnseenCattleIds;
    std::vector<BuildingId> newUnseenBuildingUpgrades;
    std::vector<BuildingId> unlockedBuildingIds; // have had their moment before the camera
    std::vector<HorseId> boughtHorseIds;
    HorseId currentHorseId = HorseId::None; // None: on foot
    HorseId previousHorseId = HorseId::None;
    // Pinned to the display. Pointers, so that who reads the record is not compiled anew with the balance.
    std::shared_ptr<const BuildingUpgradeRow> currentRecipeBuildingUpgradesSettings;
    std::shared_ptr<const ItemRow> currentRecipeItemSettings;
    OrderedMap<AbstractRewardId, std::int64_t> acquiredAbstractRewardAmounts;
    OrderedMap<GoalGateId, int> goalGateProgressLevel;
    bool isTownGateOpen = false;

    bool wasSaddlebagIntroduced = false;
    bool wasMeatSteakIntroduced = false;
    bool wasMapClicked = false;
    bool wereWorkshopTabsIntroduced = false;
    bool isSprintAvailable = false;
    bool isNotebookAvailable = false;
    bool isMapAvailable = false;
    bool isPlayerJourneyAvailable = false;
    bool areOffersAvailable = false;
    bool arePopResourcesAvailable = false;
    bool areTrailhandSkillsAvailable = false;
    bool isAutoLootAvailable = false;
    bool isShopAvailable = false;
    bool isWorldMapAvailable = false;
    bool areDailyTasksAvailable = false;

    OrderedMap<SkillId, int> skillsLevels;
    std::vector<SkillId> newUnseenSkills;
    std::vector<SkillsPopupTab> introducedSkillsPopupTabs;

    // Where older versions kept things. Only their migrations read them.
    std::vector<AbstractRewardId> acquiredAbstractRewardIds;
    OrderedMap<SkillId, int> skillsLevel;
    std::vector<SkillId> newUnseenTrailhandSkills;

    // Steps above the first level, over all skills or those listed.
    int GetTotalSkillUpgrades() const;
    int GetTotalSkillUpgrades(std::span<const SkillId> skills) const;

    static void Describe(Fields<ProgressionData>& fields);
};
