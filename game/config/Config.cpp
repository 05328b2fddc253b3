#include "game/config/Config.hpp"

#include "engine/base/JsonReader.hpp"
#include "game/config/ConfigTables.hpp"

namespace
{
std::unique_ptr<const ConfigTables> Sort(ConfigTables tables)
{
    tables.trailhandLevels.SortBy(&TrailhandLevelRow::order);
    tables.skillLevels.SortBy(&SkillLevelRow::order);
    tables.horses.SortBy(&HorseRow::order);
    tables.craftingRecipes.SortBy(&CraftingRecipeRow::order);
    tables.journeyMissions.SortBy(&JourneyMissionRow::order);
    tables.offers.SortBy(&OfferRow::order);
    tables.currencyPacks.SortBy(&CurrencyPackRow::order);
    tables.shopOffers.SortBy(&ShopOfferRow::priority);
    return std::make_unique<const ConfigTables>(std::move(tables));
}
} // namespace

std::unique_ptr<const Config> Config::Read(std::string_view document, std::string variant, Problems& problems)
{
    const auto json = JsonDocument::Parse(document, problems);
    if (!json)
        return nullptr;

    ConfigTables tables;
    const FieldContext context;
    JsonReader reader(*json, problems, context);
    bool isComplete = true;
    for (const TableType& type : GetTableTypes())
        if (const JsonValue table = json->GetRoot().Find(type.key))
            type.read(tables, table, reader);
        else
        {
            problems.Fail("the table " + std::string(type.key) + " is missing");
            isComplete = false;
        }
    for (const auto& [key, id] :
         {std::pair("settings", &tables.settings.id), std::pair("trailhandSettings", &tables.trailhandSettings.id)})
        if (id->empty())
        {
            problems.Fail("the table " + std::string(key) + " has no row \"main\" that can be used");
            isComplete = false;
        }
    return isComplete ? std::make_unique<const Config>(std::move(tables), std::move(variant)) : nullptr;
}

#define TAKE_TABLE(Row, name, key) name(_tables->name),
#define TAKE_SETTINGS(Settings, name) name(_tables->settings),
Config::Config(ConfigTables tables, std::string variant)
    : _skills(GroupSkills(tables)), _tables(Sort(std::move(tables))),
      BALANCE_TABLES(TAKE_TABLE) BALANCE_SETTINGS(TAKE_SETTINGS) trailhandSettings(_tables->trailhandSettings),
      _variant(std::move(variant))
{
    GroupRows();
}
#undef TAKE_TABLE
#undef TAKE_SETTINGS

Config::~Config() = default;

Config::SkillsOfTabs Config::GroupSkills(const ConfigTables& tables)
{
    SkillsOfTabs tabs;
    for (const SkillLevelRow& level : tables.skillLevels)
        if (auto& skills = tabs[level.skillsPopupTab]; std::ranges::find(skills, level.skillId) == skills.end())
            skills.push_back(level.skillId);
    return tabs;
}

void Config::GroupRows()
{
    for (const ItemRow& item : items)
        for (const std::string& id : item.upgrades)
            if (const ItemLevelRow* level = itemLevels.Find(id))
                _itemLevels.Add(item.itemId, *level);
    _itemLevels.SortBy(&ItemLevelRow::level);
    for (const SkillLevelRow& level : skillLevels)
        _skillLevels.Add(level.skillId, level);
    for (const BuildingUpgradeRow& level : buildingUpgrades)
        _buildingLevels.Add(level.buildingId, level);
    _skillLevels.SortBy(&SkillLevelRow::skillLevel);
    _buildingLevels.SortBy(&BuildingUpgradeRow::buildingLevel);
    for (const CreatureRow& creature : creatures)
        _creatures.Add(creature.entityType, creature);
    for (const RewardRoadMilestoneRow& milestone : rewardRoadMilestones)
        _rewardRoads.Add(milestone.rewardRoadId, milestone);
    _rewardRoads.SortBy(&RewardRoadMilestoneRow::progressPoint);

    for (const CraftingRecipeRow& recipe : craftingRecipes)
    {
        for (const CrafterRow& crafter : crafters)
            if (std::ranges::count(crafter.craftingRecipeCategories, recipe.crafterCategory))
                _recipes.Add(crafter.crafterId, recipe);
        if (!_recipeOf.Contains(recipe.itemId))
            _recipeOf[recipe.itemId] = &recipe;
    }
    for (const ConsumableRow& consumable : consumables)
        for (const ItemId item : consumable.itemIds)
            if (!_consumableOf.Contains(item))
                _consumableOf[item] = &consumable;
}

const BuildingUpgradeRow* Config::FindLevel(BuildingId building, int level) const
{
    for (const BuildingUpgradeRow* row : GetLevels(building))
        if (row->buildingLevel == level)
            return row;
    return nullptr;
}

const CraftingRecipeRow* Config::FindRecipe(ItemId item) const
{
    return _recipeOf.Get(item);
}

const ConsumableRow* Config::FindConsumable(ItemId item) const
{
    return _consumableOf.Get(item);
}

float Config::GetCreatureScale(int level) const
{
    const auto& scales = worldSettings.entityLevelScaling;
    return scales.empty() ? 1 : scales[static_cast<std::size_t>(std::clamp(level, 0, int(scales.size()) - 1))];
}

std::span<const SkillId> Config::GetSkills(SkillsPopupTab tab) const
{
    const auto* skills = tab == SkillsPopupTab::None ? nullptr : _skills.Find(tab);
    return skills ? std::span<const SkillId>(*skills) : std::span<const SkillId>();
}
