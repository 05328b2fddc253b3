#include "game/progression/StatsService.hpp"

#include "game/config/Config.hpp"
#include "game/config/IConfigService.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/Items.hpp"
#include "game/progression/StatusEffectsService.hpp"
#include "game/progression/TrailhandService.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

namespace
{
struct Stats : testing::Test
{
    PlayedGame game;
    StatsService& stats = game.Get<StatsService>();

    void Set(StatSource source, std::vector<StatModifier> modifiers)
    {
        stats.SetModifiers(source, modifiers, StatChangeReason::Default);
    }
};
} // namespace

TEST_F(Stats, WhatASourceStatesReplacesWhatItHadStated)
{
    using enum TrailhandStatId;
    const StatSource skill{StatSource::Skill, 1};
    const float speed = stats.GetSpeed();
    Set(skill, {{Speed, 1}, {Speed, 10, TrailhandStatAction::Mult}});
    Set({StatSource::Skill, 2}, {{Speed, 20, TrailhandStatAction::Mult}});
    EXPECT_FLOAT_EQ(stats.GetSpeed(), (speed + 1) * 1.3f);
    Set(skill, {{CraftingSpeed, 25}, {MuleSaddlebagCapacity, 2.5f}});
    EXPECT_FLOAT_EQ(stats.GetSpeed(), speed * 1.2f);
    EXPECT_FLOAT_EQ(stats.GetCraftingSpeedMultiplier(), 0.75f);
    EXPECT_EQ(stats.GetMuleSaddlebagCapacity(), 2);
    Set(skill, {});
    EXPECT_EQ(stats.GetCraftingSpeedMultiplier(), 1);
    Set(skill, {{StaminaConsumption, 125}});
    EXPECT_EQ(stats.GetStaminaConsumptionMultiplier(), 0) << "a sprint gives no breath";
}

TEST_F(Stats, TheColdTellsAboveItsThresholdAndABlanketTakesTheEdgeOffIt)
{
    auto& effects = game.Get<StatusEffectsService>();
    const float threshold = effects.GetInfo(StatusEffect::Frostbite).GetThreshold().GetValue();
    effects.ChangeStatusEffectValue(StatusEffect::Frostbite, threshold);
    EXPECT_FALSE(effects.IsStatusEffectOverThreshold(StatusEffect::Frostbite));
    effects.ChangeStatusEffectValue(StatusEffect::Frostbite, 1);
    const float cold = stats.Get(TrailhandStatId::TotalSpeedMultiplier);
    EXPECT_LT(cold, 0);
    Set({StatSource::Skill, 1}, {{TrailhandStatId::HorseBlanket, 30}});
    EXPECT_FLOAT_EQ(stats.Get(TrailhandStatId::TotalSpeedMultiplier), cold * 0.7f);
    Set({StatSource::Skill, 2}, {{TrailhandStatId::ColdResistance, 10}}); // the threshold rises above the value
    EXPECT_EQ(stats.Get(TrailhandStatId::TotalSpeedMultiplier), 0);
}

TEST_F(Stats, AMealStrengthensForItsTimeAndASecondOneNoMore)
{
    const float before = stats.Get(TrailhandStatId::GatheringSpeed);
    const auto drink = [&] {
        game.Get<EventManager>().Raise(ItemConsumedEvent{ItemId::Milk});
    };
    const auto lasts =
        static_cast<float>(game.Get<IConfigService>().GetConfig().FindConsumable(ItemId::Milk)->duration.seconds);
    drink();
    const float strong = stats.Get(TrailhandStatId::GatheringSpeed);
    EXPECT_GT(strong, before);
    game.Wait(lasts - 5);
    drink();
    EXPECT_EQ(stats.Get(TrailhandStatId::GatheringSpeed), strong);
    game.Wait(lasts - 5);
    EXPECT_EQ(stats.Get(TrailhandStatId::GatheringSpeed), strong) << "its time begins again";
    game.Wait(7);
    EXPECT_EQ(stats.Get(TrailhandStatId::GatheringSpeed), before);
    drink();
    EXPECT_EQ(stats.Get(TrailhandStatId::GatheringSpeed), strong);
}

TEST_F(Stats, AHorseIsSoldOnceToWhomItTrusts)
{
    auto& hero = game.Get<TrailhandService>();
    auto& money = game.Get<IPlayerCurrencyService>();
    const HorseRow& horse = *game.Get<IConfigService>().GetConfig().horses.Find(HorseId::Unicorn);
    ASSERT_GT(horse.upgradePrice.amount, 0);
    money.Change(horse.upgradePrice.Times(2), {});
    EXPECT_TRUE(hero.BuyHorse(horse.horseId).Is(RefusalReason::Locked));
    game.Get<EventManager>().Ask(GainExperienceEvent{10'000'000, ExperienceReason::Cheat});
    const std::int64_t before = money.GetAmount(horse.upgradePrice.currency); // levels pay, too
    EXPECT_TRUE(hero.BuyHorse(horse.horseId).IsOk());
    EXPECT_TRUE(hero.CanBuyHorse(horse.horseId).Is(RefusalReason::NotForSale)) << "he has it";
    EXPECT_TRUE(hero.IsHorseBought(horse.horseId));
    EXPECT_EQ(money.GetAmount(horse.upgradePrice.currency), before - horse.upgradePrice.amount);
}

TEST_F(Stats, ALentHorseIsTakenBackToTheOneBeforeIt)
{
    auto& hero = game.Get<TrailhandService>();
    ASSERT_EQ(hero.GetCurrentHorseId(), HorseId::BaseHorse);
    for (int i = 0; i < 2; ++i) // a second video only lengthens it
    {
        ASSERT_TRUE(hero.TryShowPremiumHorseTrialVideoAd());
        game.Wait(31); // until it is over
        EXPECT_EQ(hero.GetCurrentHorseId(), HorseId::HellStallion);
    }
    game.Wait(hero.GetPremiumHorseTrialDuration() + 1);
    EXPECT_EQ(hero.GetCurrentHorseId(), HorseId::BaseHorse);
    EXPECT_FALSE(hero.IsPremiumHorseTrialRunning());
}
