// Items: what they are, their upgrade levels and what eating does.
#pragma once

#include "game/config/Table.hpp"
#include "game/contracts/Amounts.hpp"
#include "game/contracts/Duration.hpp"
#include "game/contracts/Locks.hpp"
#include "game/contracts/StatModifier.hpp"

#include <string>
#include <vector>

// Table `itemSettings`.
struct ItemRow
{
    std::string id;
    ItemId itemId = ItemId::None;
    ItemType itemType = ItemType::None;
    ItemSpecificType itemSpecificType = ItemSpecificType::None;
    int maxStackAmount = 0;
    bool showNewFeedback = false;
    bool isTradeable = false;       // without effect
    bool autoTransfer = false;      // goes to the trunk by itself at transfer spots; the mule comes for it
    CurrencyAmount price;           // when sold; vendors and bounty boards reckon from it
    int hardCurrencyConversion = 0; // gems for one that is missing
    LevelLock levelLock;            // before a vendor sells it
    std::string nameIdentifier;
    std::string descriptionIdentifier;
    std::vector<std::string> upgrades; // its levels (ItemLevelRow); Config::GetLevels gives the rows

    static constexpr auto Key = &ItemRow::itemId;
    static void Describe(Fields<ItemRow>& fields);
};

// Table `upgradeableItemSettings`: an item at one of its levels, which count from 0, and the price of the next.
struct ItemLevelRow
{
    std::string id;
    int level = 0;
    std::vector<StatModifier> statModifiers;
    AbstractRewardAmount abstractRewardPrice;
    CurrencyAmount currencyPrice;
    int gearScore = 0;

    static void Describe(Fields<ItemLevelRow>& fields);
};

// Table `consumableSettings`: what eating or drinking one of these items does.
struct ConsumableRow
{
    std::string id;
    std::vector<ItemId> itemIds;
    int health = 0;            // given back
    StatModifier statModifier; // for a while, unless its stat is None
    Duration duration;

    static void Describe(Fields<ConsumableRow>& fields);
};
