// The balance of the game: all its tables, and what is looked up in them often. Made once at the start, never changed,
// and alive as long as the game, so pointers to its rows may be kept.
//
//     const ItemRow* axe = config.items.Find(ItemId::Axe1);
//     for (const BuildingUpgradeRow* level : config.GetLevels(BuildingId::RanchHouse))
//     int slots = config.saddlebagSettings.pocketSlots;
//
// Who reads a row includes its header, game/config/rows/ItemRows.hpp or game/config/settings/SaddlebagSettings.hpp, and
// is compiled anew only when that changes. TableList.hpp names all tables. Those with an `order` or a `priority` are
// sorted by it, the others stand as in the document. No look-up allocates.
#pragma once

#include "game/config/TableList.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/contracts/ids/EconomyIds.hpp"
#include "game/contracts/ids/HeroIds.hpp"
#include "game/contracts/ids/ItemIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"

#include "engine/base/OrderedMap.hpp"

#include <algorithm>
#include <memory>
#include <span>

class Problems;
struct ConfigTables;
struct TrailhandSettingsRow;
template <class Row>
class Table;
#define DECLARE_ROW(Row, ...) struct Row;
BALANCE_TABLES(DECLARE_ROW)
BALANCE_SETTINGS(DECLARE_ROW)
#undef DECLARE_ROW

template <class Row>
using RowList = std::span<const Row* const>;

class Config
{
    using SkillsOfTabs = OrderedMap<SkillsPopupTab, std::vector<SkillId>>;
    const SkillsOfTabs _skills; // as they stand in the document
    const std::unique_ptr<const ConfigTables> _tables;

public:
#define ADD_TABLE(Row, name, key) const Table<Row>& name;
    BALANCE_TABLES(ADD_TABLE)
#undef ADD_TABLE
#define ADD_SETTINGS(Settings, name) const Settings& name;
    BALANCE_SETTINGS(ADD_SETTINGS)
#undef ADD_SETTINGS
    const TrailhandSettingsRow& trailhandSettings;

    // Null if something is missing that the game cannot do without. Rows with a fault are left out. `problems` says
    // what and why, either way.
    static std::unique_ptr<const Config> Read(std::string_view document, std::string variant, Problems& problems);

    explicit Config(ConfigTables tables, std::string variant = "");
    Config(const Config&) = delete;
    Config& operator=(const Config&) = delete;
    ~Config();

    // For those who walk all tables.
    const ConfigTables& GetTables() const { return *_tables; }

    // Under which id the document was handed out.
    const std::string& GetVariant() const { return _variant; }

    // Lowest level first.
    RowList<ItemLevelRow> GetLevels(ItemId item) const { return _itemLevels.Get(item); }
    RowList<SkillLevelRow> GetLevels(SkillId skill) const { return _skillLevels.Get(skill); }
    RowList<BuildingUpgradeRow> GetLevels(BuildingId building) const { return _buildingLevels.Get(building); }
    const BuildingUpgradeRow* FindLevel(BuildingId building, int level) const;

    RowList<CraftingRecipeRow> GetRecipes(CrafterId crafter) const { return _recipes.Get(crafter); }
    // The first that makes it.
    const CraftingRecipeRow* FindRecipe(ItemId item) const;
    const ConsumableRow* FindConsumable(ItemId item) const;

    // Of exactly that type.
    RowList<CreatureRow> GetCreatures(EntityType type) const { return _creatures.Get(type); }
    // What a creature of that level multiplies its health and damage by.
    float GetCreatureScale(int level) const;

    std::span<const SkillId> GetSkills(SkillsPopupTab tab) const;
    // Nearest milestone first.
    RowList<RewardRoadMilestoneRow> GetRewardRoad(std::string_view road) const { return _rewardRoads.Get(road); }

private:
    template <class Key, class Row>
    class Groups
    {
    public:
        void Add(Key key, const Row& row) { _rows[key].push_back(&row); }
        template <class Number>
        void SortBy(Number Row::* number)
        {
            for (auto& [key, rows] : _rows)
                std::ranges::stable_sort(rows, {}, [number](const Row* row) { return row->*number; });
        }
        RowList<Row> Get(Key key) const
        {
            const auto* rows = _rows.Find(key);
            return rows ? RowList<Row>(*rows) : RowList<Row>();
        }

    private:
        OrderedMap<Key, std::vector<const Row*>> _rows;
    };

    static SkillsOfTabs GroupSkills(const ConfigTables& tables);
    void GroupRows();

    std::string _variant;
    Groups<ItemId, ItemLevelRow> _itemLevels;
    Groups<SkillId, SkillLevelRow> _skillLevels;
    Groups<BuildingId, BuildingUpgradeRow> _buildingLevels;
    Groups<CrafterId, CraftingRecipeRow> _recipes;
    Groups<EntityType, CreatureRow> _creatures;
    Groups<std::string_view, RewardRoadMilestoneRow> _rewardRoads;
    OrderedMap<ItemId, const CraftingRecipeRow*> _recipeOf;
    OrderedMap<ItemId, const ConsumableRow*> _consumableOf;
};
