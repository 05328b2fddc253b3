#include "game/actors/ManualInteractable.hpp"
#include "game/contracts/PaymentPopups.hpp"
#include "game/contracts/Popups.hpp"
#include "game/progression/StatusEffectsService.hpp"
#include "game/world/places/BonfireTimeLimitedByAd.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

// In the snow he gets colder and colder, except beside a fire that somebody has lit.
TEST(Bonfire, ThawsHimWhileItBurns)
{
    PlayedGame game("MountainsLevel");
    auto& fire = *game.GetWorld().FindScene("MountainsLevel")->FindAll<BonfireTimeLimitedByAd>().front();
    const auto& cold = game.Get<StatusEffectsService>().GetInfo(StatusEffect::Frostbite).GetCurrentValue();
    game.GetHero()->GetObject().SetPosition(fire.GetTrackedPosition() - Vector2(0, 1));
    game.Get<StatusEffectsService>().ChangeStatusEffectValue(StatusEffect::Frostbite, 50);
    game.Wait(2);
    EXPECT_GT(cold.GetValue(), 50);

    AdOrCurrencyPopupPayload offer;
    game.Get<EventManager>().Listen<RequestPopupEvent>(game, [&](const RequestPopupEvent& request) {
        offer = std::any_cast<const AdOrCurrencyPopupPayload&>(request.payload);
    });
    fire.GetObject().FindInChildren<ManualInteractable>()->used.Notify();
    ASSERT_TRUE(offer.take(CostType::Free).IsOk());
    EXPECT_TRUE(game.Until(30, [&] { return cold.GetValue() == 0; }));
    EXPECT_TRUE(game.Until(600, [&] { return cold.GetValue() > 0; })); // it has burnt down
}
