#include "tools/check-content/LevelSceneValidator.hpp"
#include "tools/check-content/Topics.hpp"

#include "engine/base/Text.hpp"
#include "engine/platform/Files.hpp"
#include "engine/scene/Templates.hpp"
#include "game/app/GameTypes.hpp"
#include "tests/support/TemporaryFolder.hpp"

#include <gtest/gtest.h>

namespace
{
struct Damage
{
    std::string file, text, instead, fault;
};

// The game's own content, with something broken in it.
std::string CheckWith(const std::vector<Damage>& damages)
{
    const TemporaryFolder folder;
    const std::filesystem::path content = SOURCE_FOLDER "/content";
    std::filesystem::copy(content / "config", folder / "config");
    std::filesystem::copy(content / "texts", folder / "texts", std::filesystem::copy_options::recursive);
    std::filesystem::copy(content / "art", folder / "art");
    for (const Damage& damage : damages)
    {
        const std::string whole = Files::Read(folder / damage.file).content;
        const std::size_t at = whole.find(damage.text);
        EXPECT_NE(at, std::string::npos) << damage.file << " has no " << damage.text;
        EXPECT_FALSE(
            Files::Replace(folder / damage.file, std::string(whole).replace(at, damage.text.size(), damage.instead)));
    }
    Content checked(folder.GetPath());
    for (const auto check : {CheckReferences, CheckRows, CheckJourney, CheckTexts, CheckArt})
        check(checked);
    return checked.GetProblems().ToText();
}
} // namespace

TEST(CheckContent, NamesEveryFaultWithItsPlace)
{
    const std::vector<Damage> damages = {
        {"config/dialogLines.json", "DIALOG_1_LINE_1\"", "DIALOG_0\"",
         "dialogLines.json:3: Dialog_01_1.stringIdentifier: there is no \"DIALOG_0\""},
        {"config/lootSettings.json", "\"ItemId\": \"WolfLoot0\"", "\"ItemId\": \"WolfToe\"", "there is no \"WolfToe\""},
        {"config/lootSettings.json", "\"ItemId\": \"BearLoot0\"", "\"ItemId\": 12",
         "ItemId: 12 is the number of nothing"},
        {"config/currencySettings.json", "\"hardCurrencyConversion\": 120", "\"hardCurrencyConversion\": 0",
         "at least 1"},
        {"config/settings.json", "\"MissionDone_GatherTwigs\"", "\"MissionDone_Nothing\"",
         "main.unlockSprintTrigger: there is no \"MissionDone_Nothing\""},
        {"config/settings.json", "\"multiplierMinigameSegmentPercents\": [",
         "\"multiplierMinigameSegmentPercents\": [1, ", "must make 100 together"},
        {"config/adventureBossAreas.json", "{ \"ItemId\": \"BossWeapon2\", \"Amount\": 1 }, ", "",
         "BossWeapon2: nothing gives it"},
        {"config/vendors.json", "\"buyIncreasePercentage\": 50", "\"buyIncreasePercentage\": -50",
         "Nails.price: sells for more than it takes to buy or make"},
        {"config/biome.json", "\"Desert\":", "\"Dust\":", "Dust: has to be called Desert"},
        {"config/shopOffers.json", ", \"BisonCaught\"", "",
         "SuppliesPrairies.activateGameActionTriggers: never comes back from its rest"},
        {"config/characters.json", "\"sheriff\": {", "\"boss1\": {", "boss1: there is a row of that id already"},
        {"texts/texts.txt", "    de: Stufe {0}", "    de: Stufe",
         ".de: has other placeholders than the first language"},
        {"texts/texts.txt", "STR_FREE\n    en: ", "STR_FREE\n    en: All of this and much more, entirely ",
         "STR_FREE.en: takes"},
        {"texts/texts.txt", "    es: En la cárcel\n", "",
         "texts.txt:1: ADVENTURE_MAP_BOSS_CAPTURED: has no text in Spanish"},
        {"texts/texts.txt", "    en: Animals", "en: Animals", "en: Animals: is neither a key"},
        {"art/bush.svg", "viewBox=", "box=", "bush.svg: states no view box"},
        {"art/rose-bush.svg", "</svg>", "", "rose-bush.svg: ends too early"},
    };
    const std::string faults = CheckWith(damages);
    for (const Damage& damage : damages)
        EXPECT_NE(faults.find(damage.fault), std::string::npos) << damage.fault << " is not among\n" << faults;
}

// Each breaks the journey at another joint.
TEST(CheckContent, FindsWhereThePlayerCannotGetOn)
{
    const std::vector<Damage> damages = {
        {"config/entitySpawnersSettings.json", "\"Coyote_Low\", \"CoyoteBig_Low\"", "\"Cow1_Low\"",
         "HuntCoyotes: cannot be finished: Coyote cannot be met yet"},
        {"config/craftingRecipes.json", "{ \"ItemId\": \"Twigs\", \"Amount\": 4 }",
         "{ \"ItemId\": \"Axe1\", \"Amount\": 1 }", "CraftAxe1: cannot be finished: Axe1 needs itself"},
        {"config/itemSources.json", "\"lootSettings\": \"Pebbles\"", "\"lootSettings\": \"Branches\"",
         "GatherStones: cannot be finished"},
    };
    for (const Damage& damage : damages)
    {
        const std::string faults = CheckWith({damage});
        EXPECT_NE(faults.find(damage.fault), std::string::npos) << damage.fault << " is not among\n" << faults;
    }
}

TEST(CheckContent, ALevelHasOneSpawnerDistinctPlacesAndNoOfferAtAPebble)
{
    const TemporaryFolder folder;
    ASSERT_FALSE(Files::Replace(folder / "level.json", R"({ "children": [
        { "name": "Spawner", "components": { "TrailhandSpawner": {} } },
        { "name": "Spare", "active": false, "children": [ { "name": "Spawner",
          "components": { "TrailhandSpawner": {} } } ] },
        { "name": "Unnamed", "components": { "TrailhandSpawnLocation": {}, "TrailhandSpawnLocation too": {} } },
        { "name": "A", "components": { "TrailhandSpawnLocation": { "id": "Ranch" } } },
        { "name": "B", "components": { "TrailhandSpawnLocation": { "id": "Ranch" } } },
        { "name": "C", "components": { "TargetLocationMarker": { "id": "Store" } } },
        { "name": "D", "components": { "TargetLocationMarker": { "id": "Store" } } },
        { "name": "E", "components": { "TargetLocationMarker": {} } },
        { "name": "F", "components": { "SnakeOilSellerSpawner": { "seller": "Doc" } } },
        { "name": "G", "components": { "SnakeOilSellerSpawner": { "seller": "Doc" } } },
        { "name": "H", "components": { "SnakeOilSellerSpawner": {} } },
        { "name": "Ranch", "at": [10, 10], "children": [
            { "name": "Horse", "at": [1, 0], "components": { "OfferSpot": { "figure": "." } } } ] },
        { "name": "Pebbles", "at": [14, 10], "components": { "ItemSourceSpawner": { "sources": [ { "source": "Rock" } ] } } },
        { "name": "Twigs", "at": [1, 0], "components": { "ItemSourceSpawner": { "sources": [ { "source": "Rock" } ] } } } ] })"));
    ComponentTypes types;
    ClassRegistry classes;
    AddGameTypes(types, classes);
    const FieldContext context(classes);
    World world(types);
    Problems told;
    const auto scene = Templates(folder.GetPath(), world, types, context).Read(folder / "level.json", told);
    EXPECT_TRUE(told.IsEmpty()) << told.ToText();
    EXPECT_EQ(ValidateLevelScene(*scene, "level.json").ToText(),
              "level.json: Duplicate entry with identifier: Ranch\n"
              "level.json: More than one TargetLocationMarker with id: 'Store'\n"
              "level.json: More than one seller with id: 'Doc'\n"
              "level.json: The seller \"H\" has no id\n"
              "level.json: The offer 'Horse' stands where he gathers: 'Pebbles' is too near\n");
}
