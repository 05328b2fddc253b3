// The balance document, read: its 47 tables, each under the key that it has there.
#pragma once

#include "game/config/Table.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/config/rows/LootRows.hpp"
#include "game/config/rows/SettingsRow.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/config/rows/WorldRows.hpp"

#include "engine/base/FunctionRef.hpp"

#include <span>

class JsonReader;
class JsonValue;
struct ValueType;

struct ConfigTables
{
    // The hero and his things
    SettingsRow settings;
    TrailhandSettingsRow trailhandSettings;
    Table<TrailhandLevelRow> trailhandLevels;
    Table<SkillLevelRow> skillLevels;
    Table<HorseRow, &HorseRow::horseId> horses;
    Table<ItemRow, &ItemRow::itemId> items;
    Table<ItemLevelRow> itemLevels;
    Table<WeaponRow, &WeaponRow::itemId> weapons;
    Table<ConsumableRow> consumables;

    // The world
    Table<BiomeRow, &BiomeRow::biomeId> biomes;
    Table<CreatureRow, &CreatureRow::nonPlayerEntityId> creatures;
    Table<SpawnerRow> spawners;
    Table<PopulationRow> populations;
    Table<BossAreaRow, &BossAreaRow::biomeId> bossAreas;
    Table<ChestRow> chests;
    Table<ItemSourceRow> itemSources;
    Table<ShortcutGateRow> shortcutGates;
    Table<PredatorCaveRow> predatorCaves;
    Table<BonfireRow> bonfires;
    Table<SnakeOilSellerRow> snakeOilSellers;

    // Loot
    Table<LootRow> loot;
    Table<LootPoolRow> lootPools;
    Table<CurrencyPoolRow> currencyPools;
    Table<AbstractRewardPoolRow> abstractRewardPools;
    Table<LuckySpinnerRow> luckySpinners;

    // The ranch and the town
    Table<CrafterRow, &CrafterRow::crafterId> crafters;
    Table<CraftingRecipeRow> craftingRecipes;
    Table<VendorRow, &VendorRow::vendorId> vendors;
    Table<BuildingRow, &BuildingRow::buildingId> buildings;
    Table<BuildingUpgradeRow> buildingUpgrades;

    // The journey
    Table<JourneyMissionRow> journeyMissions;
    Table<PlayerTaskRow> playerTasks;
    Table<DailyTaskRow> dailyTasks;
    Table<RewardRoadMilestoneRow> rewardRoadMilestones;
    Table<DialogRow> dialogs;
    Table<DialogLineRow> dialogLines;
    Table<CharacterRow> characters;
    Table<GameActionRow> gameActions;

    // The shop
    Table<CostRow> costs;
    Table<CurrencyRow, &CurrencyRow::currency> currencies;
    Table<AbstractRewardRow, &AbstractRewardRow::abstractRewardId> abstractRewards;
    Table<CurrencyPackRow> currencyPacks;
    Table<ShopOfferRow> shopOffers;
    Table<OfferRow, &OfferRow::offerId> offers;
    Table<PopResourceRow> popResources;
    Table<InterstitialTriggerRow> interstitialTriggers;
    Table<AdOrCurrencyRow> adOrCurrencyPopups;
};

// One table for those who walk all of them without knowing their rows: the reader, the checker, tools.
struct TableType
{
    std::string_view key; // in the document
    const ValueType* row;
    // Adds the rows of a JSON object. A faulty row is left out, and the reader told why.
    void (*read)(ConfigTables& tables, const JsonValue& json, JsonReader& reader);
    void (*visit)(const ConfigTables& tables, FunctionRef<void(const std::string& id, const void* row)> visitor);
};

// In the order of the document.
std::span<const TableType> GetTableTypes();
const TableType* FindTableType(std::string_view key);
