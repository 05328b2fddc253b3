#include "engine/paths/PathFinder.hpp"
#include "engine/scene/Templates.hpp"
#include "game/actors/WorldItem.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/Items.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/hud/journey/TrailhandCompassArrow.hpp"
#include "game/levels/PredatorCaveService.hpp"
#include "game/levels/spawners/GroupSpawner.hpp"
#include "game/meta/guidance/LocationMarkerService.hpp"
#include "game/meta/guidance/NearestTarget.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"
#include "game/world/places/PredatorCavePlaces.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

TEST(GuidanceTest, TheNearestThatCanBeReachedAndWorkedComesFirst)
{
    PlayedGame game;
    const auto at = [&](float x) {
        GameObject& object = game.GetWorld().Create("a rock");
        object.SetPosition({x, 0});
        return &object;
    };
    GameObject *const tooHard = at(2), *const behindGate = at(4), *const good = at(-7);
    PathGrid ways({{-10, -5}, {10, 5}}, 0.5f);
    ways.Block(Rect{{3, -5}, {3.5f, 5}});
    EXPECT_EQ(FindNearestTarget({{tooHard, false}, {behindGate}, {good}}, {0, 0}, ways), good);
    EXPECT_EQ(FindNearestTarget({{behindGate}, {tooHard, false}}, {0, 0}, ways), tooHard) << "better than nothing";
    EXPECT_EQ(FindNearestTarget({{good}, {.object = tooHard, .isLastResort = true}}, {0, 0}, ways), good)
        << "nobody leaves a land before his work there is done";
    EXPECT_EQ(FindNearestTarget({{behindGate}, {.object = tooHard, .isLastResort = true}}, {0, 0}, ways), tooHard);
    EXPECT_EQ(FindNearestTarget({}, {0, 0}, ways), nullptr);

    // He stays on his way to one thing while he passes others.
    const PathGrid plain({{-50, -5}, {50, 5}}, 0.5f);
    GameObject *const left = at(-25), *const right = at(23);
    EXPECT_EQ(FindNearestTarget({{left}, {right}}, {0, 0}, plain), right);
    EXPECT_EQ(FindNearestTarget({{left}, {right}}, {0, 0}, plain, left), left);
    EXPECT_EQ(FindNearestTarget({{left}, {right}}, {10, 0}, plain, left), right) << "clearly nearer";
    EXPECT_EQ(FindNearestTarget({{tooHard}, {good}}, {0, 0}, plain, good), good) << "he sees both from here";
}

namespace
{
GameObject* FindDirection(const PlayedGame& game)
{
    const TargetLocationMarkerPtr& marker = game.Get<LocationMarkerService>().GetCurrentDirectionMarker().GetValue();
    return marker ? marker->target.Get() : nullptr;
}

// Within a moment: the compass looks round once a second.
bool IsLedTo(PlayedGame& game, const std::string& place)
{
    return game.Until(3, [&] { return FindDirection(game) && FindDirection(game)->GetName() == place; });
}
} // namespace

// What nothing that grows holds for certain, its carriers may have; who is rare, comes where his like live; and for
// other lands one leaves by the stagecoach.
TEST(GuidanceTest, EveryMissionLeadsSomewhere)
{
    PlayedGame game;
    PlayerData& record = game.Get<IPlayerDataService>().GetPlayerData();
    record.hintTutorialData.currentHintTutorialStep = HintTutorialStep::Complete;
    for (const auto& [mission, place] : {std::pair("GatherMapScraps", "Bandit"), std::pair("HuntGreatLynx", "Lynx"),
                                         std::pair("CatchDeer", "Stagecoach"), std::pair("BeatHattie", "Stagecoach"),
                                         std::pair("HuntDesert", "Stagecoach"), std::pair("EatSomething", "Wolf"),
                                         std::pair("OpenChestsDesert", "Chest"), std::pair("ReachLevel6", "Turkey")})
    {
        game.Get<PlayerJourneyService>().AssignJourneyMissionWithId(mission);
        game.Wait(0.1f);
        ASSERT_TRUE(FindDirection(game)) << mission;
        EXPECT_TRUE(FindDirection(game)->GetName().starts_with(place)) << mission << FindDirection(game)->GetName();
    }

    // Only riders have dynamite. Once the last has fallen, the next comes in place of one who walks.
    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("GatherDynamitePrairies");
    for (const Ref<Entity>& foe : game.Get<GameplayManagementService>().GetPredatorAndEnemyEntities())
        if (foe && static_cast<NonPlayerEntity&>(*foe).GetId() == NonPlayerEntityId::BanditHorse1)
            foe->GetObject().Destroy();
    game.Wait(1.5f);
    ASSERT_TRUE(FindDirection(game));
    EXPECT_EQ(FindDirection(game)->GetName(), "BanditSolo1");

    // The heaviest bison only comes when there is room in its herd.
    for (const Ref<Entity>& cattle : game.Get<GameplayManagementService>().GetCattleEntities())
        if (cattle && static_cast<NonPlayerEntity&>(*cattle).GetId() == NonPlayerEntityId::Bison3)
            cattle->GetObject().Destroy();
    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("CatchBison3");
    game.Wait(1.5f);
    ASSERT_TRUE(FindDirection(game));
    EXPECT_EQ(FindDirection(game)->GetName(), "Bison2");
}

// The river bank, or the woods, lead there as well as the road.
TEST(GuidanceTest, WhoeverStandsWhereAMissionLedHimHasFoundIt)
{
    PlayedGame game;
    game.Get<IPlayerDataService>().GetPlayerData().hintTutorialData.currentHintTutorialStep =
        HintTutorialStep::Complete;
    const auto& journey = game.Get<PlayerJourneyService>();
    for (const char* const mission :
         {"FindBridgePrairiesMid", "ReachOutpostPrairies", "FindBridgePrairiesHigh", "FindCampPrairies"})
    {
        game.Get<PlayerJourneyService>().AssignJourneyMissionWithId(mission);
        game.Wait(0.1f);
        ASSERT_TRUE(FindDirection(game)) << mission;
        game.GetHero()->GetObject().SetPosition(FindDirection(game)->GetPosition());
        EXPECT_TRUE(game.Until(1, [&] { return journey.GetCurrentPlayerTaskInfo()->IsComplete(); })) << mission;
    }
}

// A bridge takes planks and stone blocks, which the caretakers make of wood and stone.
TEST(GuidanceTest, WhatIsToBeBuiltLeadsToItsMaterialFirst)
{
    PlayedGame game;
    PlayerData& record = game.Get<IPlayerDataService>().GetPlayerData();
    record.hintTutorialData.currentHintTutorialStep = HintTutorialStep::Complete;
    record.buildingsData.buildingsLevel[BuildingId::WorkStationSaw] = 1;
    game.Get<EventManager>().Raise(BuildingUpgradedEvent{BuildingId::WorkStationSaw, 1});
    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("RepairBridgePrairiesMid");
    const auto isLedTo = [&](const std::string& place) {
        return game.Until(3, [&] { return FindDirection(game) && FindDirection(game)->GetName().starts_with(place); });
    };
    const auto give = [&](ItemId item, int amount) {
        game.Get<ItemsService>().Give({item, amount}, ItemTransactionReason::None, false);
    };
    give(ItemId::StoneBlock, 3);
    EXPECT_TRUE(isLedTo("Source_TreePrairies")) << FindDirection(game)->GetName();
    give(ItemId::Wood, 12);
    EXPECT_TRUE(isLedTo("Caretakers")) << FindDirection(game)->GetName();
    give(ItemId::WoodPlank_Prairies, 6);
    EXPECT_TRUE(isLedTo("Cow1")) << "he lacks the coins";
    game.Get<IPlayerCurrencyService>().Change({Currency::Coins, 1000}, {});
    EXPECT_TRUE(isLedTo("BridgePrairiesMid")) << FindDirection(game)->GetName();
}

TEST(GuidanceTest, WhoHasNoRoomIsLedToHisTrunk)
{
    PlayedGame game;
    PlayerData& record = game.Get<IPlayerDataService>().GetPlayerData();
    record.hintTutorialData.currentHintTutorialStep = HintTutorialStep::Complete;
    auto& items = game.Get<ItemsService>();
    constexpr ItemContainerType Saddlebag[] = {ItemContainerType::Saddlebag};
    EXPECT_GT(items.Add({ItemId::MeatSteak, 1000}, Saddlebag, ItemTransactionReason::None, false), 0);
    for (const char* const mission : {"TradePelts", "TradeMountains", "RepairBridgePrairiesMid", "GatherWood"})
    {
        game.Get<PlayerJourneyService>().AssignJourneyMissionWithId(mission);
        EXPECT_TRUE(IsLedTo(game, "Trunk")) << mission;
    }
    const std::vector<ItemStack> trunk = record.inventoryData.trunkItemStacks;
    constexpr ItemContainerType Trunk[] = {ItemContainerType::Trunk};
    EXPECT_GT(items.Add({ItemId::MeatSteak, 10000}, Trunk, ItemTransactionReason::None, false), 0);
    game.Wait(1.2f);
    EXPECT_TRUE(IsLedTo(game, "Trunk")) << "the store is behind its gate";
    record.progressionData.isTownGateOpen = true;
    EXPECT_TRUE(IsLedTo(game, "GeneralStore")) << "where he can sell something";
    record.inventoryData.trunkItemStacks = trunk;
    items.Transfer({ItemContainerType::Saddlebag, 0}, ItemContainerType::Trunk);
    EXPECT_TRUE(IsLedTo(game, "Source_TreePrairies"));

    // With a last place for wood, he is not kept beside stone that has none.
    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("BuildSawmill");
    EXPECT_EQ(items.Add({ItemId::Wood, 1}, Saddlebag, ItemTransactionReason::None, false), 0);
    game.Get<EventManager>().Ask(
        SpawnItemEvent{.itemId = ItemId::Stone, .position = game.GetHero()->GetPosition() + Vector2(5, 0)});
    game.Wait(1.2f);
    EXPECT_TRUE(IsLedTo(game, "Source_TreePrairies")) << FindDirection(game)->GetName();
}

TEST(GuidanceTest, WhoHasNoRoomInAnotherLandIsLedToTheTrunkThere)
{
    for (const char* const level : {"MountainsLevel", "DesertLevel", "JungleLevel"})
    {
        PlayedGame game(level);
        game.Get<IPlayerDataService>().GetPlayerData().hintTutorialData.currentHintTutorialStep =
            HintTutorialStep::Complete;
        constexpr ItemContainerType Saddlebag[] = {ItemContainerType::Saddlebag};
        auto& items = game.Get<ItemsService>();
        EXPECT_GT(items.Add({ItemId::MeatSteak, 1000}, Saddlebag, ItemTransactionReason::None, false), 0);
        game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("GatherMapsMountains");
        game.Wait(1.2f);
        ASSERT_TRUE(FindDirection(game)) << level;
        EXPECT_EQ(FindDirection(game)->GetName(), "Trunk") << level;
    }
}

// Planks are made at home, but of pines, which grow in the mountains only; and only what lives there has such tails.
TEST(GuidanceTest, MaterialOfOtherLandsLeadsToTheStagecoach)
{
    PlayedGame game;
    PlayerData& record = game.Get<IPlayerDataService>().GetPlayerData();
    record.hintTutorialData.currentHintTutorialStep = HintTutorialStep::Complete;
    record.buildingsData.buildingsLevel[BuildingId::WorkStationSaw] = 2;
    game.Get<EventManager>().Ask(GainExperienceEvent{10'000'000, ExperienceReason::Cheat});
    game.Get<EventManager>().Raise(BuildingUpgradedEvent{BuildingId::WorkStationSaw, 2});
    for (const ItemAmount& item : {ItemAmount{ItemId::IronIngot, 20}, {ItemId::Leather_Epic, 6}, {ItemId::Bullet1, 30}})
        game.Get<ItemsService>().Give({item.itemId, item.amount}, ItemTransactionReason::None, false);
    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("CraftWeapon4");
    EXPECT_TRUE(IsLedTo(game, "Stagecoach"));

    for (const ItemAmount& item : {ItemAmount{ItemId::WoolFabric_Epic, 8}, {ItemId::Rune1, 1}})
        game.Get<ItemsService>().Give({item.itemId, item.amount}, ItemTransactionReason::None, false);
    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("CraftHat6");
    EXPECT_TRUE(IsLedTo(game, "Stagecoach"));
    game.Get<ItemsService>().Give({ItemId::Tail_Epic, 6}, ItemTransactionReason::None, false);
    EXPECT_TRUE(IsLedTo(game, "Blacksmith"));
}

// He is to better his gear, and has chosen a hat.
TEST(GuidanceTest, WhoBettersHisGearIsLedToWhatHisPinnedRecipeLacks)
{
    PlayedGame game;
    PlayerData& record = game.Get<IPlayerDataService>().GetPlayerData();
    record.hintTutorialData.currentHintTutorialStep = HintTutorialStep::Complete;
    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("GearScoreMa");
    EXPECT_TRUE(IsLedTo(game, "Blacksmith"));
    game.Get<ItemsService>().Give({ItemId::Leather_Common, 4}, ItemTransactionReason::None, false);
    game.Get<RecipeGameplayUIService>().Pin({.itemId = ItemId::Hat2});
    EXPECT_TRUE(IsLedTo(game, "Turkey1"));
    game.Get<ItemsService>().Give({ItemId::Feather_Common, 8}, ItemTransactionReason::None, false);
    EXPECT_TRUE(IsLedTo(game, "Blacksmith"));
}

// The ninth level of the house costs silver stars, which only the cattle of the mountains brings.
TEST(GuidanceTest, WhoLacksTheMoneyOfAnotherLandIsLedThere)
{
    PlayedGame game;
    PlayerData& record = game.Get<IPlayerDataService>().GetPlayerData();
    record.hintTutorialData.currentHintTutorialStep = HintTutorialStep::Complete;
    record.buildingsData.buildingsLevel[BuildingId::RanchHouse] = 8;
    for (const ItemAmount& item : game.Get<const Config>().FindLevel(BuildingId::RanchHouse, 8)->upgradeIngredients)
        game.Get<ItemsService>().Give({item.itemId, item.amount}, ItemTransactionReason::None, false);
    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("UpgradeRanch9");
    EXPECT_TRUE(IsLedTo(game, "Stagecoach"));
    game.Get<IPlayerCurrencyService>().Change({Currency::Special, 3000}, {});
    EXPECT_TRUE(IsLedTo(game, "RanchHouse"));
}

// There are cows of both kinds to bring home, and his first lasso holds only the weaker. Wood that lies about is nearer
// than a tree.
TEST(GuidanceTest, NobodyIsLedToWhatHisLassoCannotHoldNorPastWhatLiesThere)
{
    PlayedGame game;
    game.Get<IPlayerDataService>().GetPlayerData().hintTutorialData.currentHintTutorialStep =
        HintTutorialStep::Complete;
    const auto& strong = game.Add<CattleEntity>(NonPlayerEntityId::Cow2, {5, 0});
    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("DeliverCows");
    game.Wait(1.2f);
    ASSERT_TRUE(FindDirection(game));
    EXPECT_NE(FindDirection(game), &strong.GetObject());
    EXPECT_EQ(FindDirection(game)->GetName(), "Cow1");

    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("GatherWood");
    game.Get<EventManager>().Ask(
        SpawnItemEvent{.itemId = ItemId::Wood, .position = game.GetHero()->GetPosition() + Vector2(5, 0)});
    game.Wait(1.2f);
    ASSERT_TRUE(FindDirection(game));
    EXPECT_TRUE(FindDirection(game)->Find<WorldItem>());
}

// In the town, the first sign asks for a fang that takes a much stronger hunter.
TEST(GuidanceTest, WhoIsToTradeIsLedToHisPreyThenToWhoWantsIt)
{
    PlayedGame game;
    game.Get<IPlayerDataService>().GetPlayerData().hintTutorialData.currentHintTutorialStep =
        HintTutorialStep::Complete;
    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("TradePelts");
    game.Wait(0.1f);
    ASSERT_TRUE(FindDirection(game));
    EXPECT_EQ(FindDirection(game)->GetName(), "Wolf"); // coyotes only come to those who can shoot

    game.Get<ItemsService>().Give({ItemId::CoyoteLoot0, 1}, ItemTransactionReason::None, false);
    EXPECT_TRUE(game.Until(3, [&] { return FindDirection(game)->GetParent()->GetName() == "Tramper for CoyoteLoot0"; }))
        << FindDirection(game)->GetPath();
}

// Puma pelts are bought beyond the ravine, whose bridge is still to be repaired; bighorns live on this side.
TEST(GuidanceTest, NobodyIsLedToBuyersBeyondARavine)
{
    PlayedGame game("MountainsLevel");
    game.Get<IPlayerDataService>().GetPlayerData().hintTutorialData.currentHintTutorialStep =
        HintTutorialStep::Complete;
    game.Get<ItemsService>().Give({ItemId::PumaLoot0, 1}, ItemTransactionReason::None, false);
    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("TradeMountains");
    game.Wait(1);
    ASSERT_TRUE(FindDirection(game));
    EXPECT_EQ(FindDirection(game)->GetName(), "BigHorn1");
}

// The great snakes on this side have fallen; those beyond the gully are out of reach until its bridge is repaired.
TEST(GuidanceTest, NobodyIsLedToPreyBeyondARavine)
{
    PlayedGame game("DesertLevel");
    game.Get<IPlayerDataService>().GetPlayerData().hintTutorialData.currentHintTutorialStep =
        HintTutorialStep::Complete;
    const auto isInReach = [&](const GameObject& object) {
        return game.Get<PathFinder>().GetGrid().AreConnected(game.GetHero()->GetPosition(), object.GetPosition());
    };
    for (const Ref<Entity>& foe : game.Get<GameplayManagementService>().GetPredatorAndEnemyEntities())
        if (foe && static_cast<NonPlayerEntity&>(*foe).GetId() == NonPlayerEntityId::SnakeBig &&
            isInReach(foe->GetObject()))
            foe->GetObject().Destroy();
    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("HuntGreatSnake");
    game.Wait(0.1f);
    ASSERT_TRUE(FindDirection(game));
    EXPECT_EQ(FindDirection(game)->GetName(), "Snake");
    EXPECT_TRUE(isInReach(*FindDirection(game)));
}

// First steps: a turkey, and the yard once all that are still wanted are on the rope.
TEST(GuidanceTest, TheCompassLeadsToATurkeyAndThenHome)
{
    PlayedGame game;
    const auto target = [&] {
        return FindDirection(game);
    };
    game.Wait(1.2f);
    ASSERT_TRUE(target());
    EXPECT_TRUE(target()->Find<CattleEntity>());

    game.Get<IPlayerDataService>().GetPlayerData().hintTutorialData.deliveredCattleCount = 4;
    const CattleEntity& turkey = game.Add<CattleEntity>(NonPlayerEntityId::Turkey1, {1.5f, 0});
    ASSERT_TRUE(game.Until(15, [&] { return turkey.IsAttached(); }));
    game.Wait(1.2f);
    ASSERT_TRUE(target());
    EXPECT_EQ(target()->GetName(), "Delivery");
}

// Whoever has won a cave still has to find its chest, and then the way out.
TEST(GuidanceTest, ACaveLeadsToItsBeastsThenToItsChestThenOut)
{
    PlayedGame game("PrairiesPredatorCaveArea1");
    game.Get<IPlayerDataService>().GetPlayerData().hintTutorialData.currentHintTutorialStep =
        HintTutorialStep::Complete;
    const auto isLedTo = [&](const auto& isIt) {
        return game.Until(6, [&] {
            const GameObject* const target = FindDirection(game);
            return target && isIt(*target);
        });
    };
    EXPECT_TRUE(isLedTo([](const GameObject& target) { return target.Find<NonPlayerEntity>() != nullptr; }));
    EXPECT_TRUE(game.Until(60, [&] {
        for (const Ref<Entity>& beast : game.Get<GameplayManagementService>().GetPredatorAndEnemyEntities())
            if (beast && beast->IsAlive())
                beast->Kill(game.GetHero());
        return game.GetWorld().FindScene("PrairiesPredatorCaveArea1")->FindAll<GroupSpawner>().back()->IsCleared();
    }));
    EXPECT_TRUE(
        isLedTo([](const GameObject& target) { return target.Find<PredatorCaveChestController>() != nullptr; }));
    game.Get<PredatorCaveService>().OnChestOpened();
    EXPECT_TRUE(isLedTo([](const GameObject& target) { return target.Find<PredatorCaveExit>() != nullptr; }));
}

// Nobody is sent against a wall.
TEST(GuidanceTest, TheCompassPointsAlongTheWay)
{
    PlayedGame game;
    game.Get<IPlayerDataService>().GetPlayerData().hintTutorialData.currentHintTutorialStep =
        HintTutorialStep::Complete;
    game.GetHero()->GetObject().SetPosition({0, 0});
    PathGrid field({{-20, -20}, {20, 20}}, 0.5f);
    field.Block(Rect{{5, -10}, {6, 20}}); // open in the south only
    game.Get<PathFinder>().SetGrid(field);
    const auto marker = std::make_shared<TargetLocationMarkerData>(
        TargetLocationMarkerData{.showDirection = true, .target = &game.AddObject("Deer", {12, 6})});
    const Hold shown = game.Get<LocationMarkerService>().AddTargetLocationMarker(marker);
    game.Wait(3);
    const auto& arrow = *game.GetHero()->GetObject().FindInChildren<TrailhandCompassArrow>();
    EXPECT_TRUE(arrow.IsVisible());
    EXPECT_NEAR(std::remainder(arrow.GetObject().GetRotation(), 360.0f), -63, 8);
    game.GetHero()->GetObject().SetPosition({8, -9});
    game.Wait(3);
    EXPECT_NEAR(std::remainder(arrow.GetObject().GetRotation(), 360.0f), 75, 8) << "straight on from here";
    game.GetHero()->GetObject().SetPosition({5.1f, 6}); // so close to the wall that no way begins here
    game.Wait(3);
    EXPECT_NEAR(std::remainder(arrow.GetObject().GetRotation(), 360.0f), -98, 8) << "off the wall, and along it";
    game.GetHero()->GetObject().SetPosition({9.8f, 0});
    game.Wait(1);
    field.Block(Rect{{8, -1}, {10, 1}}); // what he has paid for is built where he stands
    game.Get<PathFinder>().SetGrid(field);
    game.Wait(3);
    EXPECT_NEAR(std::remainder(arrow.GetObject().GetRotation(), 360.0f), -10, 8) << "out of it, where there is room";
}

// Both ways round a wall are about as long: it shows the one that he takes.
TEST(GuidanceTest, TheCompassGoesByWhereHeRides)
{
    PlayedGame game;
    game.Get<IPlayerDataService>().GetPlayerData().hintTutorialData.currentHintTutorialStep =
        HintTutorialStep::Complete;
    PathGrid field({{-20, -20}, {20, 20}}, 0.5f);
    field.Block(Rect{{5, -5}, {6, 5}});
    game.Get<PathFinder>().SetGrid(field);
    const auto marker = std::make_shared<TargetLocationMarkerData>(
        TargetLocationMarkerData{.showDirection = true, .target = &game.AddObject("Deer", {12, 0})});
    const Hold shown = game.Get<LocationMarkerService>().AddTargetLocationMarker(marker);
    const auto& arrow = *game.GetHero()->GetObject().FindInChildren<TrailhandCompassArrow>();
    for (const float y : {-2.0f, 2.0f})
    {
        game.GetHero()->GetObject().SetPosition({0, y});
        game.Wait(2);
        EXPECT_GT(std::remainder(arrow.GetObject().GetRotation(), 360.0f) * y, 0) << y;
    }
}

// The next tree stands close to the last one, but there is a shorter way to it.
TEST(GuidanceTest, AnotherThingHasAWayOfItsOwn)
{
    PlayedGame game;
    game.Get<IPlayerDataService>().GetPlayerData().hintTutorialData.currentHintTutorialStep =
        HintTutorialStep::Complete;
    game.GetHero()->GetObject().SetPosition({0, 0});
    PathGrid field({{-20, -20}, {20, 20}}, 0.5f);
    field.Block(Rect{{5, -10}, {6, 10}});
    game.Get<PathFinder>().SetGrid(field);
    const auto marker = std::make_shared<TargetLocationMarkerData>(
        TargetLocationMarkerData{.showDirection = true, .target = &game.AddObject("Tree", {8, -3})});
    const Hold shown = game.Get<LocationMarkerService>().AddTargetLocationMarker(marker);
    const auto& arrow = *game.GetHero()->GetObject().FindInChildren<TrailhandCompassArrow>();
    game.Wait(2);
    EXPECT_LT(std::remainder(arrow.GetObject().GetRotation(), 360.0f), -45);
    marker->target = &game.AddObject("Next tree", {8, 2.5f});
    game.Wait(2);
    EXPECT_GT(std::remainder(arrow.GetObject().GetRotation(), 360.0f), 45);
}
