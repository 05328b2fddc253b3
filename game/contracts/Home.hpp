// What is said about the ranch and the hero's growth: buildings, crafting, skills, horses.
#pragma once

#include "game/contracts/Rewards.hpp"
#include "game/contracts/ids/HeroIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"

struct BuildingUpgradedEvent
{
    BuildingId buildingId;
    int level; // the new one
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
