#include "tests/support/PlayedGame.hpp"
#include "tests/support/TestLog.hpp"

#include "game/actors/ManualInteractable.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/contracts/Camera.hpp"
#include "game/contracts/Interaction.hpp"
#include "game/contracts/Toasts.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/creatures/HostileEntity.hpp"
#include "game/hero/ITrailhandTrigger.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/hud/maps/MapUI.hpp"
#include "game/input/InputService.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/Commands.hpp"
#include "game/levels/camera/GameplayCamera.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/world/zones/TrailhandZones.hpp"

#include <gtest/gtest.h>

namespace
{
Vector2 GetCameraPlace(PlayedGame& game)
{
    Vector2 place{0};
    game.GetWorld().ForEach<GameplayCamera>([&](GameplayCamera& camera) { place = camera.GetObject().GetPosition(); });
    return place;
}

class TestChest : public Component, public IAutomaticInteractable
{
public:
    bool CanInteract() const override { return canInteract; }
    Vector2 GetInteractionDisplayPosition() const override { return GetObject().GetPosition(); }
    void Interact(TrailhandEntity&) override { ++opened; }

    bool canInteract = true;
    int opened = 0;
};
} // namespace

// Cattle that is caught behind a fence is pulled through: the rider goes on.
TEST(RideTest, NothingOnTheRopeHoldsTheHeroBack)
{
    PlayedGame game;
    auto& turkey = game.Add<CattleEntity>(NonPlayerEntityId::Turkey1, {0, -2});
    ASSERT_TRUE(game.Until(5, [&] { return turkey.IsAttached(); }));
    game.Wait(0.2f); // time hesitates at a catch
    GameObject& fence = game.AddObject("Fence", {1.5f, -2});
    fence.SetLayer(PhysicsLayers::Obstacles);
    fence.Add<BoxCollider>().SetSize({0.2f, 6});
    game.GetHero()->GetObject().SetPosition(fence.GetPosition() + Vector2(0.8f, 0));

    const float before = game.GetHero()->GetPosition().x;
    game.Hold(Key::D, 1);
    EXPECT_GT(game.GetHero()->GetPosition().x, before + 0.85f * game.GetHero()->GetCurrentSpeed());
    game.Wait(1);
    EXPECT_LT(glm::distance(turkey.GetPosition(), game.GetHero()->GetPosition()), 3.2f);
}

// A barrel in his way costs the rider a moment; a wall stops him where he is.
TEST(RideTest, TheHeroGoesRoundWhatIsSmall)
{
    struct
    {
        const char* what;
        Vector2 size;
        float apart; // two of them
        bool isPassed;
    } const cases[] = {{"barrel", {0.8f, 0.8f}, 0, true},
                       {"end of a fence", {0.2f, 1.6f}, 0, true},
                       {"two crates with a notch between them", {0.8f, 0.8f}, 1.3f, true},
                       {"wall", {0.2f, 9}, 0, false}};
    for (const auto& each : cases)
    {
        PlayedGame game;
        game.GetHero()->GetObject().SetPosition({24, -5.5f});
        game.Wait(0.1f);
        GameObject& thing = game.AddObject(each.what, {1.5f, 0.05f});
        thing.SetLayer(PhysicsLayers::Obstacles);
        for (const float side : {-0.5f, 0.5f})
        {
            auto& box = thing.Add<BoxCollider>();
            box.SetSize(each.size);
            box.SetOffset({0, side * each.apart});
        }
        const Vector2 before = game.GetHero()->GetPosition();
        game.Hold(Key::D, 1.2f);
        const Vector2 after = game.GetHero()->GetPosition();
        EXPECT_EQ(after.x > thing.GetPosition().x + 1, each.isPassed) << each.what;
        EXPECT_LT(std::abs(after.y - before.y), each.isPassed ? 1.8f : 0.05f) << each.what;
    }
}

// The edge of a wood always seems to end a little farther on: whoever rides at it is not carried along all of it.
TEST(RideTest, TheEdgeOfAWoodDoesNotCarryTheHeroAway)
{
    PlayedGame game;
    game.GetHero()->GetObject().SetPosition({24, -5.5f});
    game.Wait(0.1f);
    GameObject& wood = game.AddObject("Wood", {1.5f, 0});
    wood.SetLayer(PhysicsLayers::Obstacles);
    for (int i = -25; i <= 25; ++i)
    {
        auto& box = wood.Add<BoxCollider>();
        box.SetSize({6, 0.5f});
        box.SetOffset({3 + 0.1f * static_cast<float>(i), 0.5f * static_cast<float>(i)});
    }
    const Vector2 before = game.GetHero()->GetPosition();
    game.Hold(Key::D, 2.5f);
    EXPECT_LT(std::abs(game.GetHero()->GetPosition().y - before.y), 3);
}

// A hedge is thin: what lies behind it is no way past the barrel before it.
TEST(RideTest, AlongAHedgeTheHeroIsNotTurnedBack)
{
    PlayedGame game;
    game.GetHero()->GetObject().SetPosition({24, -5.5f});
    game.Wait(0.1f);
    for (const auto& [size, at] : {std::pair(Vector2(30, 0.3f), Vector2(0, 0.7f)), {{0.8f, 0.6f}, {1.4f, 0.3f}}})
    {
        GameObject& thing = game.AddObject("Hedge", at);
        thing.SetLayer(PhysicsLayers::Obstacles);
        thing.Add<BoxCollider>().SetSize(size);
    }
    const Vector2 before = game.GetHero()->GetPosition();
    game.Get<Input>().PressKey(Key::W);
    game.Hold(Key::D, 2);
    EXPECT_GT(game.GetHero()->GetPosition().x, before.x);
}

// An animal that falls while the lasso flies is missed, and no stronger lasso is recommended for it.
TEST(RideTest, OnlyTheStrongAskForAStrongerLasso)
{
    struct
    {
        NonPlayerEntityId animal;
        bool dies;
        int toasts;
    } const cases[] = {{NonPlayerEntityId::Turkey1, true, 0}, {NonPlayerEntityId::Bison1, false, 1}};
    for (const auto& each : cases)
    {
        PlayedGame game;
        int toasts = 0;
        game.Get<EventManager>().Listen<TrailhandInfoToastRequestEvent>(game, [&](const auto&) { ++toasts; });
        auto& animal = game.Add<CattleEntity>(each.animal, {0, -2});
        const auto& lasso = *game.GetHero()->GetObject().FindInChildren<TrailhandLassoController>(Search::All);
        ASSERT_TRUE(game.Until(20, [&] { return lasso.IsBlocking(); })) << NameOf(each.animal);
        if (each.dies)
            animal.ProcessDamage(10000, nullptr);
        game.Wait(0.9f);
        EXPECT_FALSE(animal.IsAttached()) << NameOf(each.animal);
        EXPECT_EQ(toasts, each.toasts) << NameOf(each.animal);
    }
}

TEST(RideTest, WhoHasNoLassoIsToldOnceForEachHerd)
{
    PlayedGame game;
    game.Get<EquipmentService>().Unequip(ItemSpecificType::Lasso, {ItemContainerType::Saddlebag, 0});
    int toasts = 0;
    game.Get<EventManager>().Listen<TrailhandInfoToastRequestEvent>(game, [&](const auto&) { ++toasts; });
    game.Add<CattleEntity>(NonPlayerEntityId::Turkey1, {0, -2});
    game.Wait(0.2f);
    game.Add<CattleEntity>(NonPlayerEntityId::Turkey1, {1, -2});
    game.Wait(1);
    EXPECT_EQ(toasts, 1);
}

TEST(RideTest, TheDeadComeBackAndLetGo)
{
    PlayedGame game;
    auto& turkey = game.Add<CattleEntity>(NonPlayerEntityId::Turkey1, {0, -2});
    ASSERT_TRUE(game.Until(5, [&] { return turkey.IsAttached(); }));
    const Ref<TrailhandEntity> dead(game.GetHero());
    dead->ProcessDamage(10000, nullptr);
    EXPECT_FALSE(turkey.IsAttached());

    auto& popups = game.Get<PopupService>();
    ASSERT_TRUE(game.Until(5, [&] { return popups.IsPopupActive(PopupId::DeadScreen); }));
    game.Wait(1);
    EXPECT_TRUE(game.Get<InputService>().IsUiInputEnabled());
    popups.CloseTopmost();
    ASSERT_TRUE(
        game.Until(10, [&] { return game.GetHero() && !dead && game.Get<InputService>().IsPlayerInputEnabled(); }));
    EXPECT_EQ(game.GetHero()->GetHealth().GetCurrentHealth(), game.GetHero()->GetHealth().GetMaxHealth());
}

// Nor is anybody left on a rope that nobody holds.
TEST(RideTest, WhoGoesWhileTheLassoFliesCatchesNobody)
{
    for (const bool dies : {true, false})
    {
        PlayedGame game;
        auto& turkey = game.Add<CattleEntity>(NonPlayerEntityId::Turkey1, {0, -2});
        ASSERT_TRUE(game.Until(20, [&] { return game.GetHero()->GetLasso().IsBlocking(); }));
        if (dies)
            game.GetHero()->ProcessDamage(10000, nullptr);
        else
            game.Get<CommandController>()
                .FastTravel(TrailhandSpawnLocationId::Ranch, LevelLoadReason::FastTravelMap)
                .IgnoreErrors();
        game.Wait(0.8f);
        EXPECT_FALSE(turkey.IsAttached()) << dies;
    }
}

// Two errands at once: the second waits, and the player acts again only when the camera is back with him.
TEST(RideTest, TheCameraDoesItsErrandsOneAfterAnother)
{
    PlayedGame game;
    auto& events = game.Get<EventManager>();
    const auto& inputs = game.Get<InputService>();
    GameObject& gate = game.AddObject("Gate", {12, 0});
    GameObject& well = game.AddObject("Well", {-12, 0});
    std::string story;
    const auto note = [&](const char* word) {
        return [&story, word] {
            story += word;
        };
    };
    // One whose place is gone before its turn comes holds up nobody.
    Ref<GameObject> gone(&game.AddObject("Lamp", {6, 0}));
    gone->Destroy();
    game.NextFrame();
    events.Ask(SetCameraTargetEvent{.target = gone, .blocksPlayerInput = true, .arrived = note("gone ")});
    EXPECT_TRUE(game.Until(2, [&] { return std::exchange(story, "") == "gone "; }));
    EXPECT_TRUE(inputs.IsPlayerInputEnabled());

    events.Ask(SetCameraTargetEvent{.target = &gate, .blocksPlayerInput = true, .arrived = note("gate ")});
    events.Ask(SetCameraTargetEvent{.target = &well, .blocksPlayerInput = true, .arrived = note("well ")});
    game.Wait(3);
    EXPECT_EQ(story, "gate ");
    EXPECT_NEAR(GetCameraPlace(game).x, gate.GetPosition().x, 0.1f);

    // Who takes back his own errand does not end that of another.
    events.Ask(RemoveCameraTargetEvent{.target = &gate, .left = note("left ")});
    game.Wait(3);
    EXPECT_EQ(story, "gate left well ");
    EXPECT_FALSE(inputs.IsPlayerInputEnabled());

    gone = &well;
    well.Destroy();
    game.Wait(0.1f);
    events.Ask(RemoveCameraTargetEvent{.target = gone});
    EXPECT_TRUE(game.Until(3, [&] { return inputs.IsPlayerInputEnabled(); }));
    EXPECT_NEAR(GetCameraPlace(game).x, game.GetHero()->GetPosition().x, 0.5f);

    const Promise<> over = game.Get<CommandController>().ShowByCamera({.target = &gate}, 0.5f, note("opens"));
    EXPECT_TRUE(game.Until(5, [&] { return over.IsResolved(); }));
    EXPECT_EQ(story, "gate left well opens");

    // A journey ends an errand, and nobody waits for ever.
    const Promise<> cut = game.Get<CommandController>().ShowByCamera({.target = &gate}, 60, nullptr);
    cut.IgnoreErrors();
    game.Wait(0.1f);
    game.Get<LevelLoadingService>().LoadLevel({.level = "PrairiesLevel"}).IgnoreErrors();
    game.Wait(8);
    EXPECT_TRUE(inputs.IsPlayerInputEnabled());
    EXPECT_NEAR(GetCameraPlace(game).x, game.GetHero()->GetPosition().x, 0.5f);
}

TEST(RideTest, TheCameraLooksWhereHisHuntersAre)
{
    PlayedGame game;
    game.Wait(1);
    const auto getLean = [&] {
        return GetCameraPlace(game).x - game.GetHero()->GetPosition().x;
    };
    EXPECT_NEAR(getLean(), 0, 0.1f);
    game.Add<PredatorEntity>(NonPlayerEntityId::Wolf, {-5, 0});
    EXPECT_TRUE(game.Until(5, [&] { return getLean() < -0.4f; }));
}

TEST(RideTest, InADuelBothAreInView)
{
    PlayedGame game;
    GameObject& foe = game.AddObject("Foe", {0, 0});
    const Vector2 hero{30, -6}; // away from the ranch, which has a view of its own
    game.GetHero()->GetObject().SetPosition(hero);
    game.Wait(0.5f);
    const Hold duel = ZoomCamera(game.Get<EventManager>(), "a duel", {1, {0, 0}, &foe});
    for (const Vector2 away : {Vector2(8, 0), Vector2(-3, 4), Vector2(0, -7)})
    {
        foe.SetPosition(hero + away);
        game.Wait(5);
        const Vector2 middle = GetCameraPlace(game);
        for (const Vector2 place : {hero, hero + away})
        {
            EXPECT_LT(std::abs(place.x - middle.x), 7) << away.x;
            EXPECT_LT(std::abs(place.y - middle.y), 5) << away.y;
        }
    }
}

// Taken back before the camera got there, the second errand does not swallow the answer that the first waits for.
TEST(RideTest, WhoSentTheCameraHearsOfItsEnd)
{
    PlayedGame game;
    auto& events = game.Get<EventManager>();
    GameObject& gate = game.AddObject("Gate", {6, 0});
    GameObject& well = game.AddObject("Well", {-12, 0});
    int gateLeft = 0, wellLeft = 0;
    game.Get<CheatState>().shouldSpeedUpAnimations = false;
    events.Ask(SetCameraTargetEvent{.target = &gate});
    events.Ask(SetCameraTargetEvent{.target = &well, .blocksPlayerInput = true});
    game.Wait(2);
    events.Ask(RemoveCameraTargetEvent{.target = &gate, .left = [&] {
                                           ++gateLeft;
                                       }});
    game.Wait(0.3f);
    EXPECT_EQ(gateLeft, 0);
    events.Ask(RemoveCameraTargetEvent{.target = &well, .left = [&] {
                                           ++wellLeft;
                                       }});
    game.Wait(3);
    EXPECT_EQ(gateLeft, 1);
    EXPECT_EQ(wellLeft, 1);
    EXPECT_TRUE(game.Get<InputService>().IsPlayerInputEnabled());
}

// Of two places he stands at, the nearer one; nothing while he cannot act, and again afterwards.
TEST(RideTest, TheHeroIsOfferedWhatIsThere)
{
    int offered = 0, used = 0;
    PlayedGame game;
    game.Wait(1);
    auto& events = game.Get<EventManager>();
    events.Listen<ShowManualInteractableEvent>(game, [&](const ShowManualInteractableEvent&) { ++offered; });
    events.Listen<HideManualInteractableEvent>(game, [&](const HideManualInteractableEvent&) { offered = 0; });
    const auto addPlace = [&](float x) -> ManualInteractable& {
        GameObject& place = game.AddObject("Place", {x, 0});
        place.SetLayer(PhysicsLayers::TrailhandInteractionTriggers);
        auto& circle = place.Add<CircleCollider>();
        circle.SetTrigger(true);
        circle.SetRadius(1);
        return place.Add<ManualInteractable>();
    };
    ManualInteractable& first = addPlace(0.5f);
    game.Wait(0.1f);
    ManualInteractable& second = addPlace(-0.1f);
    game.Wait(0.1f);
    first.used.Listen(game, [&] { used += 1; });
    second.used.Listen(game, [&] { used += 10; });
    EXPECT_EQ(offered, 2);
    game.Hold(Key::E, 0.1f);
    EXPECT_EQ(used, 10);

    {
        const Hold block = BlockInput(events, InputType::Player, "a test");
        game.Wait(0.1f);
        EXPECT_EQ(offered, 0);
    }
    second.canInteract = false;
    game.Wait(0.1f);
    EXPECT_EQ(offered, 1);
    game.Hold(Key::E, 0.1f);
    EXPECT_EQ(used, 11);
}

TEST(RideTest, WhoStaysWithAChestOpensItOnce)
{
    PlayedGame game;
    game.AddType<TestChest>("TestChest");
    GameObject& place = game.AddObject("Chest", {0, 0});
    place.SetLayer(PhysicsLayers::TrailhandInteractionTriggers);
    auto& circle = place.Add<CircleCollider>();
    circle.SetTrigger(true);
    circle.SetRadius(1);
    auto& chest = place.Add<TestChest>();

    const Vector2 here = place.GetPosition();
    game.Wait(0.3f);
    place.SetPosition(here + Vector2(20, 0)); // too early: the time begins anew
    game.Wait(0.3f);
    place.SetPosition(here);
    game.Wait(0.3f);
    EXPECT_EQ(chest.opened, 0);
    GameObject& stump = game.AddObject("Empty chest", {0, 0}); // he comes upon it meanwhile
    stump.SetLayer(PhysicsLayers::TrailhandInteractionTriggers);
    stump.Add<CircleCollider>().SetTrigger(true);
    stump.Add<TestChest>().canInteract = false;
    game.Wait(2);
    EXPECT_EQ(chest.opened, 1);
}

// Several on one place all count, for as long as he is inside.
TEST(RideTest, ZonesHoldTheHeroWhileHeIsInside)
{
    PlayedGame game;
    GameObject& place = game.AddObject("Porch", {30, -6}); // the ranch has a view of its own
    place.SetLayer(PhysicsLayers::Triggers);
    auto& circle = place.Add<CircleCollider>();
    circle.SetTrigger(true);
    circle.SetRadius(1.5f);
    place.Add<ForceWalkZone>();
    place.Add<TrailhandZoomTrigger>();
    const auto getView = [&] {
        float height = 0;
        game.GetWorld().ForEach<GameplayCamera>(
            [&](GameplayCamera& camera) { height = camera.GetObject().Get<Camera>().height; });
        return height;
    };
    game.GetHero()->GetObject().SetPosition(place.GetPosition() - Vector2(3, 0));
    game.Wait(3);
    const float before = getView();
    EXPECT_TRUE(game.GetHero()->GetState().IsUsingHorse());
    game.GetHero()->GetObject().SetPosition(place.GetPosition());
    game.Wait(3);
    EXPECT_FALSE(game.GetHero()->GetState().IsUsingHorse());
    EXPECT_NEAR(getView(), 1.5f * before, 0.5f);
    game.GetHero()->GetObject().SetPosition(place.GetPosition() - Vector2(3, 0));
    game.Wait(3);
    EXPECT_TRUE(game.GetHero()->GetState().IsUsingHorse());
    EXPECT_NEAR(getView(), before, 0.5f);

    // Also if he does not ride out of them.
    game.GetHero()->GetObject().SetPosition(place.GetPosition());
    game.Wait(1);
    const Promise<> home =
        game.Get<CommandController>().FastTravel(TrailhandSpawnLocationId::Ranch, LevelLoadReason::FastTravelMap);
    ASSERT_TRUE(game.Until(20, [&] { return home.IsResolved(); }));
    game.GetHero()->GetObject().SetPosition(place.GetPosition() - Vector2(3, 0));
    game.Wait(3);
    EXPECT_NEAR(getView(), before, 0.5f);
}

// Whatever goes wrong on the way, the player ends in a level that he can play.
TEST(RideTest, AJourneyEndsWhereOneCanPlay)
{
    ExpectLog("There is no scene \"NoSuchLevel\"");
    ExpectLog("of the level's parts did not get ready");
    PlayedGame game;
    const auto isPlaying = [&] {
        return game.GetHero() && game.GetHero()->IsInPlay() && game.Get<InputService>().IsPlayerInputEnabled() &&
               game.Get<InputService>().IsUiInputEnabled();
    };
    const Promise<> lost = game.Get<LevelLoadingService>().LoadLevel({.level = "NoSuchLevel"});
    lost.IgnoreErrors();
    const Promise<> second = game.Get<LevelLoadingService>().LoadLevel({.level = "PrairiesLevel"});
    second.IgnoreErrors();
    EXPECT_TRUE(second.IsRejected());
    ASSERT_TRUE(game.Until(20, [&] { return lost.IsSettled(); }));
    EXPECT_TRUE(lost.IsRejected());
    EXPECT_TRUE(isPlaying());

    // Within the same level only the hero moves. On the way nobody can hurt him.
    EXPECT_TRUE(game.Get<AdventureService>().IsFastTravelLocationUnlocked(TrailhandSpawnLocationId::Ranch));
    const Vector2 ranch = game.GetHero()->GetPosition();
    const Ref<GameObject> stump(&game.AddObject("Stump", {5, 0}));
    game.GetHero()->GetObject().SetPosition(ranch + Vector2(20, -5));
    const Promise<> home =
        game.Get<CommandController>().FastTravel(TrailhandSpawnLocationId::Ranch, LevelLoadReason::FastTravelMap);
    game.Wait(0.5f);
    game.GetHero()->ProcessDamage(10000, nullptr);
    ASSERT_TRUE(game.Until(20, [&] { return home.IsResolved(); }));
    EXPECT_TRUE(isPlaying());
    EXPECT_LT(glm::distance(game.GetHero()->GetPosition(), ranch), 1);
    EXPECT_TRUE(stump);

    // Into a cave, where no wind blows, with a part that never gets ready.
    const GameObject* const wind = game.GetWorld().FindScene(SceneNames::GameplayCommon)->Find("Camera/WindLines");
    ASSERT_NE(wind, nullptr);
    EXPECT_TRUE(wind->IsActive());
    auto& levels = game.Get<LevelLoadingService>();
    const Promise<> cave =
        levels.LoadLevel({.level = "PrairiesPredatorCaveArea1", .type = GameLevelType::PredatorCaveArea});
    Hold unfinished;
    ASSERT_TRUE(game.Until(5, [&] { return static_cast<bool>(unfinished = levels.RegisterLevelDependency()); }));
    ASSERT_TRUE(game.Until(30, [&] { return cave.IsResolved(); }));
    EXPECT_TRUE(isPlaying());
    EXPECT_FALSE(wind->IsActive());
}

TEST(RideTest, TheMapKnowsWhereHeWasBeforeTheCoach)
{
    PlayedGame game;
    Ref<MapUI> map;
    game.GetWorld().ForEach<MapUI>([&](MapUI& each) { map = &each; });
    const Vector2 ranch = game.GetHero()->GetPosition();
    const Promise<> ride = game.Get<CommandController>().FastTravel(TrailhandSpawnLocationId::RanchGeneralStore,
                                                                    LevelLoadReason::FastTravelMap);
    ASSERT_TRUE(game.Until(20, [&] { return ride.IsResolved(); }));
    ASSERT_GT(glm::distance(game.GetHero()->GetPosition(), ranch), 20);
    map->Open();
    ASSERT_TRUE(game.Until(1, [&] { return map->IsOpen(); }));
    EXPECT_TRUE(map->GetFog().IsClear(ranch));
}

// The camera goes to him as he falls, and does not call the hunters back to the hero.
TEST(RideTest, AFallenBossHasNobodyWhoHuntsForHim)
{
    PlayedGame game("PrairiesBossArea");
    Ref<NonPlayerEntity> boss;
    game.GetWorld().ForEach<NonPlayerEntity>([&](NonPlayerEntity& outlaw) {
        if (outlaw.GetId() == NonPlayerEntityId::BanditBoss1)
            boss = &outlaw;
    });
    EXPECT_FALSE(game.GetHero()->IsDetectable()) << "he is still being introduced";
    ASSERT_TRUE(game.Until(10, [&] { return game.GetHero()->IsDetectable(); }));
    boss->Kill(game.GetHero());
    game.Wait(0.5f);
    EXPECT_FALSE(game.GetHero()->IsDetectable());
}
