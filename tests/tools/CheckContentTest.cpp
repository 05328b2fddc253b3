/*
 * Runs the content checks on damaged copies of the game's real content and looks in the report for
 * the complaint that each damage ought to cause. CheckWith builds a temporary project, puts the
 * damages into its files, hands its content folder to the checks and returns their problems as one
 * text. The first test does its damages in one go, the second one at a time. The last needs no
 * copy: it writes a small level, reads it with the game's own types and compares the validator's
 * whole answer.
 */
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
// One edit and the complaint it should bring. The file is named from the project's root, and the
// first place where the text stands is replaced. With an empty text that place is the very start,
// so the new words go in front of what is there. The fault need be no more than a part of the
// report.
struct Damage
{
    std::string file, text, instead, fault;
};

// The game's own content, with something broken in it. A file of the project that is not there is written.
std::string CheckWith(const std::vector<Damage>& damages, std::span<void (*const)(Content&)> checks)
{
    const TemporaryFolder project;
    const std::filesystem::path whole = SOURCE_FOLDER "/content", content = project / "content";
    std::filesystem::create_directory(content);
    // The link spares copying the videos on each call, but it leads to the real folder. A damage
    // must not name a file in there, as the write would land in the source tree.
    for (const auto& folder : std::filesystem::directory_iterator(whole))
        if (const auto name = folder.path().filename(); name == "video")
            std::filesystem::create_directory_symlink(folder.path(), content / name);
        else
            std::filesystem::copy(folder.path(), content / name, std::filesystem::copy_options::recursive);
    // Damages are done in order, and each reads the file as the one before left it, so several may
    // share a file. A later search text must still be found after the earlier edits.
    for (const Damage& damage : damages)
    {
        const std::filesystem::path file = project / damage.file;
        std::string text = Files::Read(file).content;
        const std::size_t at = text.find(damage.text);
        // A text that is gone, say because the content has changed, is told here by name. EXPECT
        // does not stop the function, but replace throws out_of_range at npos, so no run goes on
        // with a damage left out.
        EXPECT_NE(at, std::string::npos) << damage.file << " has no " << damage.text;
        EXPECT_FALSE(Files::Replace(file, text.replace(at, damage.text.size(), damage.instead)));
    }
    // One Content goes through the checks in the given order and gathers what they tell, so the
    // report covers the whole run and not a single check.
    Content checked(content);
    for (const auto check : checks)
        check(checked);
    return checked.GetProblems().ToText();
}
} // namespace

// All damages go in at once, so the content is copied and checked a single time. In return they
// must not hide each other: a new one has to leave the other complaints standing, also where two
// touch the same file, as in lootSettings.json.
TEST(CheckContent, NamesEveryFaultWithItsPlace)
{
    const std::vector<Damage> damages = {
        {"content/config/dialogLines.json", "DIALOG_1_LINE_1\"", "DIALOG_0\"",
         "dialogLines.json:3: Dialog_01_1.stringIdentifier: there is no \"DIALOG_0\""},
        {"content/config/lootSettings.json", "\"ItemId\": \"WolfLoot0\"", "\"ItemId\": \"WolfToe\"",
         "there is no \"WolfToe\""},
        {"content/config/lootSettings.json", "\"ItemId\": \"BearLoot0\"", "\"ItemId\": 12",
         "ItemId: 12 is the number of nothing"},
        {"content/config/currencySettings.json", "\"hardCurrencyConversion\": 120", "\"hardCurrencyConversion\": 0",
         "at least 1"},
        {"content/config/settings.json", "\"MissionDone_GatherTwigs\"", "\"MissionDone_Nothing\"",
         "main.unlockSprintTrigger: there is no \"MissionDone_Nothing\""},
        {"content/config/settings.json", "\"multiplierMinigameSegmentPercents\": [",
         "\"multiplierMinigameSegmentPercents\": [1, ", "must make 100 together"},
        {"content/config/adventureBossAreas.json", "{ \"ItemId\": \"BossWeapon2\", \"Amount\": 1 }, ", "",
         "BossWeapon2: nothing gives it"},
        {"content/config/vendors.json", "\"buyIncreasePercentage\": 50", "\"buyIncreasePercentage\": -50",
         "Nails.price: sells for more than it takes to buy or make"},
        {"content/config/biome.json", "\"Desert\":", "\"Dust\":", "Dust: has to be called Desert"},
        {"content/config/shopOffers.json", ", \"BisonCaught\"", "",
         "SuppliesPrairies.activateGameActionTriggers: never comes back from its rest"},
        {"content/config/characters.json", "\"sheriff\": {", "\"boss1\": {",
         "boss1: there is a row of that id already"},
        {"content/texts/texts.txt", "    de: Stufe {0}", "    de: Stufe",
         ".de: has other placeholders than the first language"},
        {"content/texts/texts.txt", "STR_FREE\n    en: ", "STR_FREE\n    en: All of this and much more, entirely ",
         "STR_FREE.en: takes"},
        {"content/texts/texts.txt", "    es: En la cárcel\n", "",
         "texts.txt:1: ADVENTURE_MAP_BOSS_CAPTURED: has no text in Spanish"},
        {"content/texts/texts.txt", "    en: Animals", "en: Animals", "en: Animals: is neither a key"},
        {"content/art/bush.svg", "viewBox=", "box=", "bush.svg: states no view box"},
        {"content/art/rose-bush.svg", "</svg>", "", "rose-bush.svg: ends too early"},
        {"content/config/buildingUpgradesSettings.json", "\"prefab\": \"YardPrairies_1\"", "\"prefab\": \"Yard\"",
         "prefab: there is no \"Yard\""},
        {"content/config/gameActionsSettings.json", "\"MountainsLevel\"", "\"Mountains\"",
         "levelName: there is no \"Mountains\""},
        {"content/config/playerTasks.json", "\"targetLocationMarkerId\": \"Trunk\"",
         "\"targetLocationMarkerId\": \"Drunk\"", "no scene has a marker of that name"},
        {"content/templates/creatures/outlaw.json", "\"tree\": \"outlaw\"", "\"tree\": \"inlaw\"",
         "there is no \"inlaw\""},
        {"content/templates/characters/caretakers-pair.json", "\"song\": \"caretakers\"", "\"song\": \"lullaby\"",
         "there is no \"lullaby\""},
        {"content/behaviours/lurker.json", "\"Lurk\"", "\"Lurch\"", "there is no \"Lurch\""},
        {"content/behaviours/boss-trick.json", "\"feedback\": \"hit\"", "\"feedback\": \"hurt\"",
         "there is no \"hurt\""},
        {"content/templates/creatures/BanditBoss1.json", "\"Charges\"", "\"Changes\"",
         "\"Changes\": no behaviour has such a variable"},
        {"content/animations/chase.json", "\"Weed\": {", "\"Seed\": {",
         "\"Seed\": no figure and no template has such a part"},
        {"content/art/addresses.json", "\"hat0.svg\"", "\"cat0.svg\"", "Hat0_UI: this drawing is gone"},
        {"content/art/addresses.json", "\"Deer1_UI\"", "\"Dear1_UI\"", "there is no sprite \"Deer1_UI\""},
        {"content/art/addresses.json", "\"Task_Trade\"", "\"Task_Swap\"", "there is no sprite \"Task_Trade\""},
        // Names in the code, and what nobody binds.
        {"game/Bank.cpp", "",
         "Tween Play(const Owner& owner, const NameIn<Feedbacks>& name);\n"
         "_feedbacks->Play(*this, isRich ? \"bang\" : \"hit\");\n",
         "feedback has no \"bang\""},
        {"game/Bank.cpp", "", "static constexpr SettingsFile File = \"bank\"; // \"a comment\"\n",
         "settings has no \"bank\""},
        {"game/Bank.cpp", "", "Say(\"TOAST_NO_MONEY\");\n", "texts.txt has no \"TOAST_NO_MONEY\""},
        {"game/Bank.cpp", "", "SetSprite(\"icon-bank\");\n", "nothing in content is called \"icon-bank\""},
        {"game/Bank.hpp", "",
         "\nclass Bank : public Owner\n{\n    Needed<const Vault> _vault;\n};\nscope.Bind<Bank>();\n",
         "Bank.hpp:4: Bank: nothing binds the Vault"},
        {"game/Mint.hpp", "", "\nclass Mint\n{\n    Needed<Bank> _bank;\n};\n", "Mint.hpp:2: Mint: nobody makes one"},
    };
    const std::string faults = CheckWith(damages, AllChecks);
    // Each fault is sought by itself, so one that is missing does not keep the others from being
    // looked for. Further complaints in the report do no harm.
    for (const Damage& damage : damages)
        EXPECT_NE(faults.find(damage.fault), std::string::npos) << damage.fault << " is not among\n" << faults;
}

// Each breaks the journey at another joint.
TEST(CheckContent, FindsWhereThePlayerCannotGetOn)
{
    // In the second row the first price of 4 Twigs becomes one Axe1, so CraftAxe1 asks for the
    // very axe that it makes, and the report has to say that Axe1 needs itself.
    const std::vector<Damage> damages = {
        {"content/config/entitySpawnersSettings.json", "\"Coyote_Low\", \"CoyoteBig_Low\"", "\"Cow1_Low\"",
         "HuntCoyotes: cannot be finished: Coyote cannot be met yet"},
        {"content/config/craftingRecipes.json", "{ \"ItemId\": \"Twigs\", \"Amount\": 4 }",
         "{ \"ItemId\": \"Axe1\", \"Amount\": 1 }", "CraftAxe1: cannot be finished: Axe1 needs itself"},
        {"content/config/itemSources.json", "\"lootSettings\": \"Pebbles\"", "\"lootSettings\": \"Branches\"",
         "GatherStones: cannot be finished"},
    };
    constexpr void (*Checks[])(Content&) = {CheckReferences, CheckRows, CheckJourney};
    for (const Damage& damage : damages)
    {
        // A fresh copy for each damage makes sure that the fault comes from this one and not from
        // another further along.
        const std::string faults = CheckWith({damage}, Checks);
        EXPECT_NE(faults.find(damage.fault), std::string::npos) << damage.fault << " is not among\n" << faults;
    }
}

// The level mixes faults with near misses that have to pass. The second spawner is under an
// inactive parent, the two spawn locations without id are not doubles of each other, and a marker
// without id is accepted, whereas a seller without one is not.
TEST(CheckContent, ALevelHasOneSpawnerDistinctPlacesAndNoOfferAtAPebble)
{
    const TemporaryFolder folder;
    // Places add up from parent to child: Horse at [1, 0] within Ranch at [10, 10] stands at [11,
    // 10], 3 from Pebbles at [14, 10] and about 14 from Twigs at [1, 0]. Twigs bears the same
    // numbers as Horse does within its parent, so comparing those would blame the wrong one.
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
    // Both registries have to be filled before Read, which meets the game's components by name.
    AddGameTypes(types, classes);
    const FieldContext context(classes);
    World world(types);
    Problems told;
    const auto scene = Templates(folder.GetPath(), world, types, context).Read(folder / "level.json", told);
    // Reading must go without problems, or a component that was not understood could be the reason
    // why the validator is silent.
    EXPECT_TRUE(told.IsEmpty()) << told.ToText();
    // The whole text is compared, so an extra complaint fails the test as surely as a missing one,
    // and the order of the lines counts.
    EXPECT_EQ(ValidateLevelScene(*scene, "level.json").ToText(),
              "level.json: Duplicate entry with identifier: Ranch\n"
              "level.json: More than one TargetLocationMarker with id: 'Store'\n"
              "level.json: More than one seller with id: 'Doc'\n"
              "level.json: The seller \"H\" has no id\n"
              "level.json: The offer 'Horse' stands where he gathers: 'Pebbles' is too near\n");
}
