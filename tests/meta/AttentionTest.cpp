#include "engine/scene/Templates.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/creatures/HostileEntity.hpp"
#include "game/creatures/NonPlayerEntitySensor.hpp"
#include "game/hero/gathering/TrailhandGatherController.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/screens/ConfirmationPopup.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

TEST(AttentionTest, TurnsComeOneByOneWhenThePlayerIsFree)
{
    PlayedGame game;
    game.Wait(1);
    auto& events = game.Get<EventManager>();
    auto& attention = game.Get<IPlayerAttention>();
    Hold block = BlockInput(events, InputType::Player, "a test");
    const Promise<> second = attention.GetTurn(Attention::NewFeature),
                    first = attention.GetTurn(Attention::Dialog, 0.2f);
    first.Then(game, [&] { events.Ask(OpenPopup(ConfirmationPopupPayload{"Really?", "Yes"})); }).IgnoreErrors();
    game.Wait(0.5f);
    EXPECT_FALSE(first.IsResolved());
    block.Release();
    game.Wait(0.5f);
    EXPECT_TRUE(first.IsResolved());
    EXPECT_FALSE(second.IsResolved()) << "a popup is open";
    game.Get<PopupService>().CloseTopmost();
    EXPECT_TRUE(game.Until(1, [&] { return second.IsResolved(); }));
}

TEST(AttentionTest, NobodyTalksInAFight)
{
    PlayedGame game;
    game.Wait(1);
    auto& wolf = game.Add<PredatorEntity>(NonPlayerEntityId::Wolf, {3, 0});
    ASSERT_TRUE(game.Until(5, [&] { return wolf.GetSensor().HasTarget(); }));
    const Promise<> talk = game.Get<IPlayerAttention>().GetTurn(Attention::Dialog);
    game.Wait(1);
    EXPECT_FALSE(talk.IsResolved());
    wolf.Kill(nullptr);
    game.Wait(0.1f);
    EXPECT_TRUE(talk.IsResolved());
}

TEST(AttentionTest, OffersWaitUntilTheCattleIsHome)
{
    PlayedGame game;
    game.Wait(1);
    const CattleEntity& turkey = game.Add<CattleEntity>(NonPlayerEntityId::Turkey1, {2, 0});
    ASSERT_TRUE(game.Until(10, [&] { return turkey.IsAttached(); }));
    auto& attention = game.Get<IPlayerAttention>();
    const Promise<> offer = attention.GetTurn(Attention::Offer);
    game.Wait(3);
    EXPECT_FALSE(offer.IsResolved());
    const Promise<> talk = attention.GetTurn(Attention::Dialog);
    EXPECT_TRUE(game.Until(3, [&] { return talk.IsResolved(); })) << "who is more urgent does not wait behind it";
    game.GetHero()->GetLasso().DetachAll();
    EXPECT_TRUE(game.Until(3, [&] { return offer.IsResolved(); }));
}

// Coins in the air are seen to the end, unless there are always some.
TEST(AttentionTest, WaitsUntilWhatWasPaidIsInThePurse)
{
    PlayedGame game;
    game.Wait(1);
    const auto pay = [&] {
        game.Get<EventManager>().Ask(GetCurrencyRewardEvent{.currencyAmount = {Currency::Coins, 20}});
    };
    auto& attention = game.Get<IPlayerAttention>();
    pay();
    const Promise<> talk = attention.GetTurn(Attention::Dialog);
    game.Wait(0.5f);
    EXPECT_FALSE(talk.IsResolved());
    EXPECT_TRUE(game.Until(2, [&] { return talk.IsResolved(); }));
    const Promise<> next = attention.GetTurn(Attention::Dialog);
    for (int i = 0; i < 15; ++i, game.Wait(0.2f))
        pay();
    EXPECT_TRUE(next.IsResolved());
}

TEST(AttentionTest, HeFinishesWhatHeGathersFirst)
{
    PlayedGame game;
    game.Get<Templates>().Create(TemplateName("place-Pebbles"), nullptr, game.GetHero()->GetPosition());
    const auto& work = game.GetHero()->GetObject().Get<TrailhandGatherController>();
    ASSERT_TRUE(game.Until(5, [&] { return !work.IsIdle(); }));
    const Promise<> talk = game.Get<IPlayerAttention>().GetTurn(Attention::Dialog);
    ASSERT_TRUE(game.Until(5, [&] { return work.IsIdle() || talk.IsResolved(); }));
    EXPECT_FALSE(talk.IsResolved());
    EXPECT_TRUE(game.Until(4, [&] { return talk.IsResolved(); }));
}
