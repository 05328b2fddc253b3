// The balance of the game: all its tables, and what is looked up in them often. Made once at the start, never changed,
// and alive as long as the game, so pointers to its rows may be kept.
//
//     const ItemRow* axe = config.items.Find(ItemId::Axe1);
//     for (const BuildingUpgradeRow* level : config.GetLevels(BuildingId::RanchHouse))
//
// Tables with an `order` or a `priority` are sorted by it, the others stand as in the document. No look-up allocates.
#pragma once

#include "game/config/ConfigTables.hpp"

#include "engine/base/OrderedMap.hpp"

#include <memory>

class Problems;

template <class Row>
using RowList = std::span<const Row* const>;

class Config : public ConfigTables
{
public:
    // Null if something is missing that the game cannot do without. Rows with a fault are left out. `problems` says
    // what and why, either way.
    static std::unique_ptr<const Config> Read(std::string_view document, std::string variant, Problems& problems);

    explicit Config(ConfigTables tables, std::string variant = "");
    Config(const Config&) = delete;
    Config& operator=(const Config&) = delete;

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
        void SortBy(Number Row::*number)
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

    void SortTables();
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
    OrderedMap<SkillsPopupTab, std::vector<SkillId>> _skills;
};
