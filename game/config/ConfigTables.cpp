#include "game/config/ConfigTables.hpp"

#include "engine/base/JsonReader.hpp"

namespace
{
template <class T>
constexpr bool IsTable = false;
template <class Row, auto Member>
constexpr bool IsTable<Table<Row, Member>> = true;

// Of a table with one row, which has to be called "main".
template <class Row>
void ReadMain(Row& row, const JsonValue& json, JsonReader& reader)
{
    Row read;
    if (const JsonValue main = json.Find("main"); main && reader.Read(read, main))
    {
        row = std::move(read);
        row.id = "main";
    }
}

template <class Row, auto Member>
void ReadTable(Table<Row, Member>& table, const JsonValue& json, JsonReader& reader)
{
    const auto rows = json.GetMembers();
    table.Reserve(rows.size());
    for (const auto& [id, value] : rows)
    {
        Row row;
        if (!reader.Read(row, value))
            continue;
        row.id = id;
        if (!table.Add(std::move(row)))
            reader.Fail(value, "there is a row of that id already");
    }
}

template <auto Member>
constexpr TableType Describe(std::string_view key)
{
    using Value = std::remove_cvref_t<decltype(std::declval<ConfigTables&>().*Member)>;
    if constexpr (IsTable<Value>)
        return {key, &TypeOf<typename Value::RowType>(),
                [](ConfigTables& tables, const JsonValue& json, JsonReader& reader) {
                    ReadTable(tables.*Member, json, reader);
                },
                [](const ConfigTables& tables, FunctionRef<void(const std::string&, const void*)> visitor) {
                    for (const auto& row : tables.*Member)
                        visitor(row.id, &row);
                }};
    else
        return {key, &TypeOf<Value>(),
                [](ConfigTables& tables, const JsonValue& json, JsonReader& reader) {
                    ReadMain(tables.*Member, json, reader);
                },
                [](const ConfigTables& tables, FunctionRef<void(const std::string&, const void*)> visitor) {
                    visitor((tables.*Member).id, &(tables.*Member));
                }};
}

} // namespace

std::span<const TableType> GetTableTypes()
{
    using C = ConfigTables;
    static const TableType types[] = {
        Describe<&C::settings>("settings"),
        Describe<&C::trailhandLevels>("trailhandLevel"),
        Describe<&C::trailhandSettings>("trailhandSettings"),
        Describe<&C::creatures>("nonPlayerEntitySettings"),
        Describe<&C::items>("itemSettings"),
        Describe<&C::consumables>("consumableSettings"),
        Describe<&C::biomes>("biome"),
        Describe<&C::bossAreas>("adventureBossAreas"),
        Describe<&C::chests>("chests"),
        Describe<&C::playerTasks>("playerTasks"),
        Describe<&C::journeyMissions>("journeyMissions"),
        Describe<&C::vendors>("vendors"),
        Describe<&C::itemSources>("itemSources"),
        Describe<&C::craftingRecipes>("craftingRecipes"),
        Describe<&C::weapons>("weaponSettings"),
        Describe<&C::horses>("horseSettings"),
        Describe<&C::offers>("offerSettings"),
        Describe<&C::buildings>("buildingSettings"),
        Describe<&C::buildingUpgrades>("buildingUpgradesSettings"),
        Describe<&C::dialogs>("dialogs"),
        Describe<&C::dialogLines>("dialogLines"),
        Describe<&C::characters>("characters"),
        Describe<&C::gameActions>("gameActionsSettings"),
        Describe<&C::loot>("lootSettings"),
        Describe<&C::lootPools>("weightedLootPools"),
        Describe<&C::crafters>("craftersSettings"),
        Describe<&C::skillLevels>("skillsLevelsSettings"),
        Describe<&C::populations>("entityPopulationData"),
        Describe<&C::spawners>("entitySpawnersSettings"),
        Describe<&C::popResources>("popResourcesSettings"),
        Describe<&C::snakeOilSellers>("snakeOilSellerSettings"),
        Describe<&C::shortcutGates>("shortcutGateSettings"),
        Describe<&C::predatorCaves>("predatorCaveSettings"),
        Describe<&C::currencyPools>("weightedCurrencyAmountPools"),
        Describe<&C::luckySpinners>("luckySpinnersSettings"),
        Describe<&C::currencyPacks>("shopCurrencyPacks"),
        Describe<&C::shopOffers>("shopOffers"),
        Describe<&C::costs>("costs"),
        Describe<&C::currencies>("currencySettings"),
        Describe<&C::interstitialTriggers>("interstitialsTriggeringSettings"),
        Describe<&C::abstractRewards>("abstractRewardSettings"),
        Describe<&C::adOrCurrencyPopups>("adOrCurrencyPopupSettings"),
        Describe<&C::dailyTasks>("dailyTaskSettings"),
        Describe<&C::rewardRoadMilestones>("dailyTaskRewardRoadMilestoneSettings"),
        Describe<&C::bonfires>("mountainsBonfireSettings"),
        Describe<&C::abstractRewardPools>("weightedAbstractRewardPools"),
        Describe<&C::itemLevels>("upgradeableItemSettings"),
    };
    return types;
}

const TableType* FindTableType(std::string_view key)
{
    const auto types = GetTableTypes();
    const auto found = std::ranges::find(types, key, &TableType::key);
    return found == types.end() ? nullptr : &*found;
}
