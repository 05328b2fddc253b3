// What is said about the ranch and the hero's growth: buildings, crafting, skills, horses.
#pragma once

#include "engine/scene/Ref.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/contracts/ids/HeroIds.hpp"
#include "game/contracts/ids/PopupId.hpp"
#include "game/contracts/ids/WorldIds.hpp"

class GameObject;
template <class Record>
class Fields;

struct BuildingUpgradedEvent
{
    BuildingId buildingId;
    int level; // the new one
};

// The next step of a building is open, and the notebook has not shown it yet.
struct NewUnseenBuildingUpgradeEvent
{
};

struct BuildingUpgradePopupPayload
{
    static constexpr PopupId popupId = PopupId::BuildingUpgrade;
    BuildingId buildingId = BuildingId::None;
    Ref<GameObject> cameraTarget{}; // what is looked at while it is open

    static void Describe(Fields<BuildingUpgradePopupPayload>& fields);
};

struct BuildingUpgradePopupShowEvent
{
    BuildingId buildingId;
};

struct WelcomeBackPopupPayload
{
    static constexpr PopupId popupId = PopupId::WelcomeBack;
    std::vector<CurrencyAmount> earned{}; // while the player was away; each currency once

    static void Describe(Fields<WelcomeBackPopupPayload>& fields);
};

// What a building earned while nobody looked is the player's now.
struct CurrencyPassiveFarmingClaimedEvent
{
    std::string farmId;
    RewardChangeReason reason;
    Currency currency;
    float multiplier;
};

// All that was made of a recipe has been taken.
struct CraftingRecipeClaimedEvent
{
    std::string craftingRecipeId;
    ItemId itemId;
    int amountClaimed;
};

struct SkillLevelUpEvent
{
    SkillId skillId;
    int level; // the new one
    SkillsPopupTab skillsPopupTab;
};

struct HorseBoughtEvent
{
    HorseId horseId;
};
