/*
 * Plays short scenes in a running game and looks at what the display over the world does with
 * them: pieces that hide, health bars, pinned recipes, arrows and toasts. Each test builds its own
 * PlayedGame, so nothing is carried from one to the next. A test takes its services from the game
 * with Get, causes something through an event, a service or damage, and lets game time pass where
 * the effect needs it. Then it finds the pieces by type or by the names of their children, so a
 * renamed child in a template breaks the test as surely as changed behaviour.
 */
#include "game/hud/HudElement.hpp"
#include "game/hud/belongings/EquipmentUIButton.hpp"

#include "engine/scene/Templates.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/SpecialLevels.hpp"
#include "game/contracts/Toasts.hpp"
#include "game/core/time/CountdownTimer.hpp"
#include "game/creatures/HostileEntity.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/hero/Meals.hpp"
#include "game/hud/HealthUI.hpp"
#include "game/hud/HudJoystick.hpp"
#include "game/hud/HudService.hpp"
#include "game/hud/LandMoneyDisplay.hpp"
#include "game/hud/Toast.hpp"
#include "game/hud/journey/RecipeDisplayGameplayUI.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/playerdata/items/ItemUseService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

// Pieces that come while their group is hidden, such as those of a level, wait for the last who hides it.
TEST(HudTest, APieceShowsWhileNobodyHidesIt)
{
    PlayedGame game;
    auto& events = game.Get<EventManager>();
    // Two holds overlap on HUD, and both are taken before the template is created. Releasing film
    // still leaves popup's hold, so the piece may appear at the third question and not at the
    // second.
    Hold film = HideHud(events, {HUDGroupId::HUD});
    Hold popup = HideHud(events, {HUDGroupId::HUD, HUDGroupId::Shop});
    const GameObject& hud = game.Get<Templates>().Create("hud");
    const auto& piece = *hud.FindInChildren<HudElement>();
    EXPECT_FALSE(piece.IsShown());
    film.Release();
    EXPECT_FALSE(piece.IsShown());
    popup.Release();
    EXPECT_TRUE(piece.IsShown());
}

TEST(HudTest, TheShopLeavesTheScreenForAFight)
{
    PlayedGame game;
    const auto& hud = game.Get<HudService>();
    game.Wait(1);
    auto& wolf = game.Add<PredatorEntity>(NonPlayerEntityId::Wolf, {3, 0});
    EXPECT_TRUE(game.Until(5, [&] { return hud.IsHidden(HUDGroupId::ShopOfferShortcuts); }));
    // Only the offers make room; the hero still needs his buttons for the fight.
    EXPECT_FALSE(hud.IsHidden(HUDGroupId::PlayerActionButtons));
    wolf.Kill(nullptr);
    game.Wait(1);
    EXPECT_TRUE(hud.IsHidden(HUDGroupId::ShopOfferShortcuts)) << "there may be another one";
    // The shortcuts are still hidden one second after the kill and have three more to return, so
    // the delay must lie between one and about four seconds.
    EXPECT_TRUE(game.Until(3, [&] { return !hud.IsHidden(HUDGroupId::ShopOfferShortcuts); }));
}

TEST(HudTest, APinnedRecipeTellsWhenAllIsThere)
{
    PlayedGame game;
    // Waits a moment for the sheets to follow the items, then adds 1 for each sheet whose "Ready"
    // child is switched on. Without any sheet the sum is 0 and the answer is false.
    const auto isReady = [&] {
        game.Wait(0.1f);
        int ready = 0;
        game.GetWorld().ForEach<RecipeDisplayGameplayUI>(
            [&](RecipeDisplayGameplayUI& sheet) { ready += sheet.GetObject().FindChild("Ready")->IsActiveSelf(); });
        return ready > 0;
    };
    auto& items = game.Get<ItemsService>();
    game.Get<RecipeGameplayUIService>().Pin({.itemId = ItemId::Axe1});
    items.Give({ItemId::Twigs, 4}, ItemTransactionReason::None, false);
    EXPECT_FALSE(isReady());
    // Twigs alone do not complete the axe; the three stones are what tips it.
    items.Give({ItemId::Stone, 3}, ItemTransactionReason::None, false);
    EXPECT_TRUE(isReady());
    game.Get<RecipeGameplayUIService>().Pin({.itemId = ItemId::Bow1});
    // The sum runs over all sheets, so this also fails if the axe's finished sheet is left beside
    // the bow's.
    EXPECT_FALSE(isReady());
}

// Who rides from one bush to the next looks at what is still missing.
TEST(HudTest, ThePinnedRecipeStaysWhileHeRides)
{
    PlayedGame game;
    game.Wait(2);
    game.Get<RecipeGameplayUIService>().Pin({.itemId = ItemId::Axe1});
    game.Hold(Key::D, 4);
    // Shows that the ride does hide something. Otherwise the recipe could be visible merely
    // because nothing had been hidden yet.
    EXPECT_TRUE(game.Get<HudService>().IsHidden(HUDGroupId::DisturbingHUD));
    game.GetWorld().ForEach<RecipeDisplayGameplayUI>(
        [](const RecipeDisplayGameplayUI& sheet) { EXPECT_TRUE(sheet.GetObject().Get<HudElement>().IsShown()); });
}

// The right half belongs to the buttons, and to the sprint.
TEST(HudTest, TheStickTakesTheLeftHalfOfTheScreen)
{
    PlayedGame game;
    const GameObject& hud = game.Get<Templates>().Create("hud");
    const auto& stick = hud.FindInChildren<HudJoystick>()->GetObject().Get<RectTransform>();
    const Vector2 screen = game.Get<UiScreen>().GetSize();
    // The two points lie just on either side of the middle: on a screen 1000 wide, x = 490 belongs
    // to the stick and x = 510 does not. The first is also close to the end of the height, so the
    // area has to reach that far.
    EXPECT_TRUE(stick.Contains(screen * Vector2(0.49f, 0.99f)));
    EXPECT_FALSE(stick.Contains(screen * Vector2(0.51f, 0.5f)));
}

TEST(HudTest, ABossHasHisBarAtTheTop)
{
    PlayedGame game;
    const GameObject& hud = game.Get<Templates>().Create("hud-boss");
    auto& boss = game.Add<NonPlayerEntity>(NonPlayerEntityId::BanditBoss2, {6, 0});
    game.Wait(0.2f);
    CountdownTimer timer;
    auto& events = game.Get<EventManager>();
    // The event carries the boss himself, and from him come the name, the health and the face that
    // are checked below.
    events.Raise(BossLevelStartedEvent{timer, 10, &boss});
    const GameObject& look = *hud.FindChild("Look");
    EXPECT_TRUE(look.IsActive());
    EXPECT_EQ(look.FindChild("Sign")->FindChild("Text")->Get<UiText>().GetText(), "Hattie Bramble");
    // Takes three quarters: of 400 points 300 go and 100 stay, which is a part of 0.25. The
    // tolerance leaves room for rounding.
    boss.ProcessDamage(boss.GetSettings().healthMax * 3 / 4, nullptr);
    game.Wait(1);
    EXPECT_NEAR(look.FindChild("Health")->Get<ProgressBar>().GetPart(), 0.25f, 0.01f);
    EXPECT_EQ(look.FindChild("Portrait")->FindChild("Face")->Get<UiImage>().GetSprite(), "Character_Boss2_Angry");
    // The body runs once for each small bar in the world, so a single one is enough to fail, and
    // none passes.
    game.GetWorld().ForEach<HealthUI>([](HealthUI&) { ADD_FAILURE() << "he has another one over his head"; });
    // The level is reported as finished from inside the boss's death. The bar therefore has to
    // vanish before ProcessDamage returns, as no time passes before the last check.
    boss.killed.Listen(game, [&] {
        events.Raise(BossLevelFinishedEvent{BiomeId::Mountains, SpecialAreaLevelResult::EnemiesDefeated});
    });
    // The full health is more than the quarter he has left, so this blow surely kills.
    boss.ProcessDamage(boss.GetSettings().healthMax, nullptr);
    EXPECT_FALSE(look.IsActive());
}

TEST(HudTest, TheHurtHaveABarUntilTheyAreWellOrDead)
{
    PlayedGame game;
    const auto countBars = [&] {
        int count = 0;
        game.GetWorld().ForEach<HealthUI>([&](HealthUI&) { ++count; });
        return count;
    };
    auto& first = game.Add<NonPlayerEntity>(NonPlayerEntityId::Bison1, {3, 0});
    auto& second = game.Add<NonPlayerEntity>(NonPlayerEntityId::Bison1, {-3, 0});
    game.Wait(0.2f);
    // The first bison is hit twice, so three blows must still give two bars: a second blow uses
    // the bar that is there.
    for (NonPlayerEntity* hurt : {&first, &first, &second})
        hurt->ProcessDamage(1, nullptr);
    game.Wait(1);
    EXPECT_EQ(countBars(), 2);

    // Heals more than the two points lost. One of the two bars is gone after 0.1 seconds and the
    // other within the next second, so the count passes through 1 on its way to 0.
    first.ProcessHeal(10, TrailhandHealReason::Environment, nullptr);
    second.Kill(nullptr);
    game.Wait(0.1f);
    EXPECT_EQ(countBars(), 1);
    game.Wait(1);
    EXPECT_EQ(countBars(), 0);

    first.ProcessDamage(1, nullptr);
    game.Wait(0.1f);
    EXPECT_EQ(countBars(), 1);
    // Fills the health without ProcessHeal. The bar must notice this way of getting well too, not
    // just a heal.
    first.GetHealth().ResetHealth(first.GetHealth().GetMaxHealth());
    game.Wait(1);
    EXPECT_EQ(countBars(), 0) << "whom the hero meets again is well";
}

// An arrow points at food while he is badly hurt. He may as well eat it out of the open saddlebag.
TEST(HudTest, WhoEatsWhenHeIsHurtHasLearnedIt)
{
    PlayedGame game;
    // A reference into the player's data, so the later checks see the change; a copy would stay
    // false.
    const bool& hasLearned = game.Get<IPlayerDataService>().GetPlayerData().progressionData.wasMeatSteakIntroduced;
    // Names a place and not the steaks themselves: after the move below, Steaks no longer leads to
    // them.
    constexpr ItemSlot Steaks{ItemContainerType::Saddlebag, 0};
    game.Get<ItemsService>().Give({ItemId::MeatSteak, 4}, ItemTransactionReason::None, false);
    game.Wait(2); // the pocket slides in
    const ItemInfo steak = game.Get<ItemsService>().GetInfo(ItemId::MeatSteak);
    const auto canEnjoy = [&](const ItemInfo& food) {
        return CanEnjoy(food, game.GetHero(), game.Get<IPlayerJourney>()).IsOk();
    };
    EXPECT_FALSE(canEnjoy(steak)) << "nothing is eaten for nothing";
    // Whiskey is accepted in full health, so the refusal above concerns the steak and not eating
    // as such.
    EXPECT_TRUE(canEnjoy(game.Get<ItemsService>().GetInfo(ItemId::Whiskey)));
    // A refused meal must not count as the lesson learned.
    game.Get<ItemUseService>().Consume(Steaks);
    EXPECT_FALSE(hasLearned);

    // Leaves one point: of 100 he loses 99, and is badly hurt but alive.
    game.GetHero()->ProcessDamage(game.GetHero()->GetHealth().GetCurrentHealth() - 1, nullptr);
    game.Wait(0.1f);
    EXPECT_TRUE(canEnjoy(steak));
    game.Get<ItemUseService>().Consume(Steaks);
    EXPECT_TRUE(hasLearned);

    game.Wait(1);
    // Takes away the need, so that below the mission alone can be the reason to eat.
    game.GetHero()->ProcessHeal(1000, TrailhandHealReason::Environment, nullptr);
    EXPECT_FALSE(canEnjoy(steak));
    game.Get<PlayerJourneyService>().AssignJourneyMissionWithId("EatSomething");
    EXPECT_TRUE(canEnjoy(steak)) << "his mission is to eat";

    // Out of the pocket, the steaks are found by the arrow over the bag.
    const auto bags = game.GetWorld().FindScene(SceneNames::GameplayCommon)->FindAll<EquipmentUIButton>(Search::All);
    // Stops here when there is no button, since front() of an empty list is undefined.
    ASSERT_EQ(bags.size(), 1u);
    const GameObject* const arrow = bags.front()->GetObject().FindChild("Arrow");
    ASSERT_TRUE(arrow);
    game.Wait(1);
    EXPECT_FALSE(arrow->IsActive());
    constexpr ItemSlot Below{ItemContainerType::Saddlebag, 5};
    // The steak could be eaten before the move as well; what switches the arrow on is that it now
    // lies deeper in the bag.
    game.Get<ItemsService>().Move(Steaks, Below);
    game.Wait(1);
    EXPECT_TRUE(arrow->IsActive());
    game.Get<ItemUseService>().Consume(Below);
    game.Wait(0.1f);
    EXPECT_FALSE(canEnjoy(steak)) << "the other one is kept: his mission is done";
    game.Wait(0.6f);
    EXPECT_FALSE(arrow->IsActive());
}

// In the Prairies only coins stand on the display.
TEST(HudTest, MoneyOfAnotherLandHasAPlaceToFlyToForAMoment)
{
    PlayedGame game;
    // Looks anew each time and also finds a display that is switched off, which is its state at
    // the start. Gives nullptr when there is none.
    const auto find = [&] {
        const auto purses =
            game.GetWorld().FindScene(SceneNames::GameplayCommon)->FindAll<LandMoneyDisplay>(Search::All);
        return purses.empty() ? nullptr : purses.front();
    };
    game.Wait(1);
    ASSERT_TRUE(find());
    EXPECT_FALSE(find()->GetObject().IsActive());
    game.Get<EventManager>().Ask(GetCurrencyRewardEvent{
        .currencyAmount = {Currency::Special2, 12}, .collectPosition = game.GetHero()->GetPosition(), .why = {}});
    game.Wait(0.5f);
    EXPECT_TRUE(find()->GetObject().IsActive());
    EXPECT_EQ(find()->GetCurrency(), Currency::Special2);
    // The display has to be up after half a second and gone again ten seconds later.
    game.Wait(10);
    EXPECT_FALSE(find()->GetObject().IsActive());
}

// A felled tree gives its wood piece by piece.
TEST(HudTest, WhatIsPickedUpPieceByPieceIsCountedInOneLine)
{
    PlayedGame game;
    const auto pickUp = [&](const std::string& thing, int amount) {
        game.Get<EventManager>().Ask(
            TrailhandInfoToastRequestEvent{.text = thing, .position = InfoToastPosition::Bottom, .amount = amount});
        game.Wait(0.6f); // without the others, the line would be gone before the last comes
    };
    pickUp("Wood", 1);
    pickUp("Wood", 2);
    pickUp("Wood", 1);
    pickUp("Stone", 1);
    // Two kinds of cattle and no wait between them: both give the same words and so share a line.
    for (const NonPlayerEntityId kind : {NonPlayerEntityId::Cow2, NonPlayerEntityId::Cow3}) // come home together
        game.Get<EventManager>().Raise(CattleCollectedEvent{BiomeId::Prairies, kind, 0, 1});
    std::vector<std::string> lines;
    game.GetWorld().ForEach<Toast>([&](const Toast& toast) {
        // Toasts that are over may still be in the world, switched off; they are not lines the
        // player sees.
        if (toast.GetObject().IsActive())
            lines.push_back(toast.GetObject().FindInChildren<UiText>()->GetText());
    });
    std::ranges::sort(lines);
    // Wood is 1 + 2 + 1 = 4, and the two animals count 2. A single stone stands without a number.
    // Sorting has made the order of the toasts in the world irrelevant.
    EXPECT_EQ(lines, (std::vector<std::string>{"New animal (2)", "Stone", "Wood (4)"}));
}

TEST(HudTest, WordsOverTheHeroLeaveEachOtherRoomAndEndWithTheirPlace)
{
    PlayedGame game;
    auto& events = game.Get<EventManager>();
    const auto findHeights = [&] {
        std::vector<float> heights;
        game.GetWorld().ForEach<Toast>([&](const Toast& toast) {
            if (toast.GetObject().IsActive())
                heights.push_back(toast.GetObject().GetPosition().y);
        });
        // Lowest first, so that the difference between neighbours is the gap between two lines.
        std::ranges::sort(heights);
        return heights;
    };
    events.Ask(TrailhandInfoToastRequestEvent{"Two at once!"});
    events.Ask(TrailhandInfoToastRequestEvent{"New"});
    events.Ask(GetCurrencyRewardEvent{
        .currencyAmount = {Currency::Coins, 12}, .collectPosition = game.GetHero()->GetPosition(), .why = {}});
    game.Wait(0.3f);
    const std::vector<float> heights = findHeights();
    ASSERT_EQ(heights.size(), 3u);
    // Starts at the second line, as each is compared with the one below it: heights of 2.0, 2.5
    // and 3.0 would pass with gaps of 0.5.
    for (std::size_t i = 1; i < heights.size(); ++i)
        EXPECT_GT(heights[i] - heights[i - 1], 0.4f) << "a line is as high";
    // The words belong to the place he leaves, so none may be left once the start level has come.
    game.Get<LevelLoadingService>().LoadStartLevel().IgnoreErrors();
    game.Wait(1.5f);
    EXPECT_TRUE(findHeights().empty());
}
