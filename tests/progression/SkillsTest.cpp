#include "game/progression/SkillsService.hpp"

#include "game/config/IConfigService.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/meta/GameActionsService.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/progression/StatsService.hpp"
#include "game/progression/TrailhandService.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

namespace
{
struct Skills : testing::Test
{
    PlayedGame game;
    SkillsService& skills = game.Get<SkillsService>();
    StatsService& stats = game.Get<StatsService>();
    EventManager& events = game.Get<EventManager>();

    void Pay(std::int64_t coins) { game.Get<IPlayerCurrencyService>().Change({Currency::Coins, coins}, {}); }
    std::int64_t GetCoins() { return game.Get<IPlayerCurrencyService>().GetAmount(Currency::Coins); }
    void Trigger(std::string FeatureSettings::* trigger)
    {
        game.Get<GameActionsService>().TriggerGameAction(game.Get<IConfigService>().GetConfig().featureSettings.*
                                                         trigger);
    }
};
} // namespace

TEST_F(Skills, ALevelIsPaidOnceAndCountsOnce)
{
    Pay(90 - GetCoins());
    const SkillLevelRow& next = *skills.FindLevel(SkillId::Lassoing, 2);
    EXPECT_TRUE(skills.LevelUp(SkillId::Lassoing).IsOk());
    EXPECT_EQ(GetCoins(), 0);
    EXPECT_EQ(skills.GetCurrentLevel(SkillId::Lassoing), 2);
    EXPECT_EQ(stats.Get(TrailhandStatId::LassoingSpeed), next.statModifier.modifier);
    Trigger(&FeatureSettings::unlockTrailhandSkillsTrigger); // announces all that are open, this one too
    EXPECT_EQ(stats.Get(TrailhandStatId::LassoingSpeed), next.statModifier.modifier);
    EXPECT_TRUE(skills.LevelUp(SkillId::Lassoing).Is(RefusalReason::TooExpensive));

    Pay(10'000'000);
    while (skills.LevelUp(SkillId::Lassoing).IsOk())
        ;
    EXPECT_EQ(skills.GetCurrentLevel(SkillId::Lassoing), skills.GetMaxLevel(SkillId::Lassoing));
    EXPECT_TRUE(skills.CanLevelUp(SkillId::Lassoing).Is(RefusalReason::TopLevel));

    // Bought where the balance had more levels.
    int& level = game.Get<IPlayerDataService>().GetPlayerData().progressionData.skillsLevels[SkillId::Lassoing];
    const int higher = level += 5;
    skills.Initialize();
    EXPECT_EQ(skills.GetCurrentLevel(SkillId::Lassoing), skills.GetMaxLevel(SkillId::Lassoing));
    EXPECT_TRUE(skills.CanLevelUp(SkillId::Lassoing).Is(RefusalReason::TopLevel));
    EXPECT_EQ(level, higher) << "they are his";
}

TEST_F(Skills, SeveralHeroLevelsAtOnceAnnounceTheSkillsOfEach)
{
    std::vector<SkillId> locked;
    for (const SkillId skill : skills.GetSkills(SkillsPopupTab::Trailhand))
        if (!skills.IsUnlocked(skill))
            locked.push_back(skill);
    ASSERT_GT(locked.size(), 1u);
    EXPECT_TRUE(skills.CanLevelUp(locked.front()).Is(RefusalReason::Locked));
    events.Ask(GainExperienceEvent{10'000'000, ExperienceReason::Cheat});
    for (const SkillId skill : locked)
        EXPECT_TRUE(skills.IsNew(skill)) << NameOf(skill);
    skills.ClearNew(SkillsPopupTab::Trailhand);
    EXPECT_FALSE(skills.IsAnyNew());
}

TEST_F(Skills, ATabOpensWithItsMissionAndIsNewUntilLookedAt)
{
    EXPECT_FALSE(skills.IsTabActive(SkillsPopupTab::Cold));
    Trigger(&FeatureSettings::unlockColdSkillsTrigger);
    EXPECT_TRUE(skills.IsTabActive(SkillsPopupTab::Cold));
    EXPECT_TRUE(skills.IsAnyNew(SkillsPopupTab::Cold));
    skills.ClearNew(SkillsPopupTab::Cold);
    EXPECT_FALSE(skills.IsAnyNew(SkillsPopupTab::Cold));
}

TEST_F(Skills, WhatAHorseGivesGoesWithIt)
{
    auto& hero = game.Get<TrailhandService>();
    const float range = stats.Get(TrailhandStatId::LassoRange);
    hero.SetHorse(HorseId::Unicorn);
    EXPECT_GT(stats.Get(TrailhandStatId::LassoRange), range);
    hero.SetHorse(HorseId::BaseHorse);
    EXPECT_EQ(stats.Get(TrailhandStatId::LassoRange), range);
}
