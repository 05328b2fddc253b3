#include "game/config/Config.hpp"
#include "engine/base/Json.hpp"
#include "game/config/ConfigTables.hpp"
#include "game/config/RowName.hpp"

#include <gtest/gtest.h>

#include <map>

namespace
{
using Tables = std::map<std::string, std::string, std::less<>>;

// A document with all tables, empty but for those given.
std::string Document(const Tables& given, std::string_view without = "")
{
    Tables tables{{"settings", R"({"main": {"entityLevelScaling": [1, 1.5, 2]}})"},
                  {"trailhandSettings", R"({"main": {}})"}};
    for (const auto& [key, rows] : given)
        tables[key] = rows;
    std::string text;
    for (const TableType& type : GetTableTypes())
    {
        const auto table = tables.find(type.key);
        if (type.key != without)
            text += (text.empty() ? "{\"" : ",\"") + std::string(type.key) +
                    "\":" + (table == tables.end() ? "{}" : table->second);
    }
    return text + "}";
}

std::unique_ptr<const Config> Read(const Tables& tables)
{
    Problems problems;
    auto config = Config::Read(Document(tables), "Spring", problems);
    EXPECT_EQ(problems.ToText(), "");
    return config;
}

template <class Rows>
std::string Ids(const Rows& rows)
{
    std::string ids;
    for (const auto& row : rows)
        if constexpr (std::is_pointer_v<std::remove_cvref_t<decltype(row)>>)
            ids += row->id + " ";
        else
            ids += row.id + " ";
    return ids;
}

TEST(Config, FindsRowsByIdAndByWhatTheyAreAbout)
{
    const auto config =
        Read({{"itemSettings",
               R"({"Axe": {"itemId": "axe1", "upgrades": ["B", "gone", "A"]}, "Pick": {"itemId": "Pick1"}})"},
              {"upgradeableItemSettings", R"({"A": {"level": 0}, "B": {"level": 1}})"}});
    ASSERT_TRUE(config);
    EXPECT_EQ(config->GetVariant(), "Spring");
    EXPECT_EQ(config->items.Find("Axe"), config->items.Find(ItemId::Axe1));
    EXPECT_EQ(config->items.Find("axe"), nullptr);
    EXPECT_EQ(config->items.Find(ItemId::Axe2), nullptr);
    EXPECT_EQ(Ids(config->GetLevels(ItemId::Axe1)), "A B ");
    EXPECT_TRUE(config->GetLevels(ItemId::Pick1).empty());
    EXPECT_EQ(config->GetCreatureScale(1), 1.5f);
    EXPECT_EQ(config->GetCreatureScale(7), 2);
}

TEST(Config, SortsAndGroupsOnce)
{
    const auto config = Read(
        {{"trailhandLevel", R"({"c": {"order": 3}, "a": {"order": 1}, "b": {"order": 1}})"},
         {"craftersSettings", R"({"x": {"crafterId": "Workbench", "craftingRecipeCategories": ["Saw", "Loom"]}})"},
         {"craftingRecipes",
          R"({"late": {"order": 2, "crafterCategory": "Saw"}, "other": {"order": 1, "crafterCategory": "Forge"},
                                                      "soon": {"order": 1, "crafterCategory": "Loom", "itemId": "Thread"}})"},
         {"skillsLevelsSettings",
          R"({"1": {"order": 2, "skillsPopupTab": "Cold", "skillId": "GunOil"}, "2": {"order": 1, "skillId": "GunOil"},
                                                           "3": {"order": 3, "skillsPopupTab": "Cold", "skillId": "DryWood"}})"},
         {"nonPlayerEntitySettings", R"({"w": {"entityType": "Predator"}, "b": {"entityType": "Enemy"}})"}});
    ASSERT_TRUE(config);
    EXPECT_EQ(Ids(config->trailhandLevels), "a b c ");
    EXPECT_EQ(Ids(config->GetRecipes(CrafterId::Workbench)), "soon late ");
    EXPECT_EQ(config->FindRecipe(ItemId::Thread)->id, "soon");
    EXPECT_EQ(Ids(config->GetLevels(SkillId::GunOil)), "2 1 ");
    const auto skills = config->GetSkills(SkillsPopupTab::Cold);
    EXPECT_EQ(std::vector(skills.begin(), skills.end()), (std::vector{SkillId::GunOil, SkillId::DryWood}));
    EXPECT_TRUE(config->GetSkills(SkillsPopupTab::None).empty());
    EXPECT_EQ(Ids(config->GetCreatures(EntityType::Enemy)), "b ");
    EXPECT_TRUE(config->GetCreatures(EntityType::Predator | EntityType::Enemy).empty());
}

TEST(Config, LeavesFaultyRowsOut)
{
    const Tables tables{{"costs", R"({"good": {"currency": "coins", "amount": 5}, "unknown": {"currency": "Shells"},
                                      "kind": {"amount": "five"}, "good": {"amount": 9}})"},
                        {"chests", R"({"short": {"currencyReward": 10}})"}};
    Problems problems("balance");
    const auto config = Config::Read(Document(tables), "", problems);
    ASSERT_TRUE(config);
    EXPECT_EQ(Ids(config->costs), "good ");
    EXPECT_EQ(config->costs.Find("good")->amount, 5);
    EXPECT_TRUE(config->chests.empty());
    std::string paths;
    for (const Problem& problem : problems)
        paths += problem.path + " ";
    EXPECT_EQ(paths, "chests.short.currencyReward costs.unknown.currency costs.kind.amount costs.good ");
}

// As servers write a column that a row has no use for.
std::string WriteZero(const ValueType& type)
{
    switch (type.kind)
    {
    case ValueKind::Bool:
        return "false";
    case ValueKind::Text:
        return "\"\"";
    case ValueKind::List:
        return "[]";
    case ValueKind::Record:
    {
        std::string text;
        for (const Field& field : type.As<RecordType>().fields())
            text += (text.empty() ? "\"" : ",\"") + std::string(field.key) + "\":" + WriteZero(*field.type);
        return "{" + text + "}";
    }
    default:
        return "0";
    }
}

// One row that is refused costs the player all of a server's balance.
TEST(Config, TakesRowsThatLeaveMuchOpen)
{
    Tables tables;
    for (const TableType& type : GetTableTypes())
        tables[std::string(type.key)] = "{\"main\": " + WriteZero(*type.row) + "}";
    EXPECT_TRUE(Read(tables));

    EXPECT_TRUE(Read({{"entityPopulationData", R"({"a": {"maxPerSpawner": -1}, "b": {"maxPerSpawner": 999}})"},
                      {"popResourcesSettings", R"({"a": {"trailhandLevelMax": -1}})"},
                      {"shopOffers", R"({"a": {"priority": -1}})"},
                      {"dailyTaskSettings", R"({"a": {"maxXpLevel": -1}})"},
                      {"dailyTaskRewardRoadMilestoneSettings", R"({"a": {"maxXpLevel": -1}})"},
                      {"consumableSettings", R"({"a": {"health": -1}})"}}));
}

TEST(Config, RefusesADocumentThatLacksSomething)
{
    for (const auto& [document, reason] :
         {std::pair(Document({}, "chests"), "the table chests is missing"),
          std::pair(Document({{"settings", "{}"}}), "the table settings has no row \"main\""),
          std::pair(Document({{"trailhandSettings", R"({"main": {"healthMax": "many"}})"}}), "must be a number"),
          std::pair(std::string("{"), "key in quotes"), std::pair(std::string("[]"), "is missing")})
    {
        Problems problems;
        EXPECT_FALSE(Config::Read(document, "", problems));
        EXPECT_NE(problems.ToText().find(reason), std::string::npos) << problems.ToText();
    }
}

// The recipe that a player pinned to the screen is saved as it was.
TEST(Config, RowsLiveOnInSavedRecords)
{
    const auto config =
        Read({{"itemSettings",
               R"({"Axe": {"itemId": "Axe1", "price": {"Currency": "Coins", "Amount": 7}, "upgrades": ["A"]}})"}});
    const std::string saved = ToJson(config->items[0], Dialect::Record);
    EXPECT_NE(saved.find(R"("id":"Axe","itemId":735163)"), std::string::npos) << saved;
    EXPECT_NE(saved.find(R"("price":{"Currency":160078,"Amount":7,"IsValid":true})"), std::string::npos) << saved;

    ItemRow back;
    Problems problems;
    EXPECT_TRUE(FromJson(saved, back, problems)) << problems.ToText();
    EXPECT_EQ(ToJson(back, Dialect::Record), saved);
}

struct Den
{
    RowName<"chests"> chest;
    static void Describe(Fields<Den>& fields) { fields.Add<&Den::chest>("chest"); }
};

TEST(Config, FieldsMayNameRowsAndOnlyThoseThereAre)
{
    const auto config = Read({{"chests", R"({"Locked": {}})"}});
    NamedRows named;
    FieldContext context;
    context.Set(*config);
    context.Set(named);
    Den den;
    Problems problems("den.json");
    EXPECT_TRUE(FromJson(R"({"chest": "Locked"})", den, problems, context));
    EXPECT_EQ(den.chest.id, "Locked");
    EXPECT_TRUE(named.rows.contains({"chests", "Locked"}));
    EXPECT_FALSE(FromJson(R"({"chest": "Open"})", den, problems, context));
    EXPECT_EQ(problems.ToText(), "den.json:1: chest: there is no \"Open\" in chests\n");
    EXPECT_TRUE(FromJson(R"({"chest": "Open"})", den, problems)) << "the running game has no time for this";
}
} // namespace
