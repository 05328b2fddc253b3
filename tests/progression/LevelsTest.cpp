#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/Hud.hpp"
#include "game/contracts/Popups.hpp"
#include "tests/meta/JourneyPlayer.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace
{
using testing::ElementsAre;

ConfigTables MakeLevels(int count)
{
    ConfigTables tables;
    for (int level = 1; level <= count; ++level)
    {
        TrailhandLevelRow row;
        row.id = std::to_string(level);
        row.order = level;
        row.experience = 10 * level;
        row.currencyRewards = {{Currency::Coins, 100 * level}};
        if (level == 2)
            row.unlockableRewards = {UnlockableId::Workbench};
        tables.trailhandLevels.Add(row);
    }
    BuildingUpgradeRow building;
    building.id = "Building";
    building.levelLock = {LevelLockType::Trailhand, 2};
    tables.buildingUpgrades.Add(building);
    return tables;
}

GainExperienceEvent Gain(std::int64_t experience)
{
    return {experience, ExperienceReason::CatchCattle};
}

std::vector<LevelUpData>& ListenToPopups(JourneyPlayer& player, std::vector<LevelUpData>& told)
{
    player.Take<RequestPopupEvent>([&](const RequestPopupEvent& event) {
        told.push_back(std::any_cast<LevelUpPopupPayload>(event.payload).levelUpData);
    });
    return told;
}
} // namespace

TEST(LevelsTest, ExperienceFillsOneLevelAfterAnother)
{
    JourneyPlayer player(MakeLevels(4));
    player.Begin();
    const IExperienceService& experience = player.Of<IExperienceService>();
    const struct
    {
        std::int64_t gain;
        int level;
        std::int64_t progress, target;
    } steps[] = {{0, 1, 0, 10}, {-5, 1, 0, 10}, {9, 1, 9, 10}, {1, 2, 0, 20}, {25, 3, 5, 30}, {1000, 4, 0, 0}};
    for (const auto& step : steps)
    {
        player.Get<EventManager>().Ask(Gain(step.gain));
        EXPECT_EQ(experience.GetLevel(), step.level) << step.gain;
        EXPECT_EQ(experience.GetProgress(), step.progress) << step.gain;
        EXPECT_EQ(experience.GetTarget(), step.target) << step.gain;
    }
    EXPECT_EQ(player.Record().progressionData.experience, 60) << "nothing counts beyond the last level";
}

// The money is there at once, whatever becomes of the popup.
TEST(LevelsTest, LevelsPayAtOnceAndAreToldTogether)
{
    JourneyPlayer player(MakeLevels(5));
    player.Begin();
    std::vector<LevelUpData> told;
    std::vector<UnlockableId> opened;
    ListenToPopups(player, told);
    player.Hear<UnlockableIdUnlockedEvent>([&](const auto& event) { opened.push_back(event.unlockableId); });
    player.Get<EventManager>().Ask(Gain(10));
    player.Get<EventManager>().Ask(Gain(50));
    EXPECT_EQ(player.Coins(), 200 + 300 + 400);
    EXPECT_TRUE(told.empty() && opened.empty());
    player.GiveTurns();
    ASSERT_EQ(told.size(), 1u);
    EXPECT_EQ(told[0].startLevel, 1);
    EXPECT_EQ(told[0].level, 4);
    EXPECT_EQ(told[0].currencyRewards.Get(Currency::Coins), 900);
    EXPECT_THAT(told[0].extraLevelUpRewards, ElementsAre(ExtraLevelUpReward::NewBuildingUpgrades));
    EXPECT_THAT(opened, ElementsAre(UnlockableId::Workbench));

    player.Get<EventManager>().Ask(Gain(40));
    player.GiveTurns();
    EXPECT_EQ(told.size(), 2u);
    EXPECT_EQ(told[1].startLevel, 4);
}

TEST(LevelsTest, LocksAskForTheHerosLevel)
{
    PlayerData record;
    record.progressionData.experience = 30;
    JourneyPlayer player(MakeLevels(5), record);
    std::vector<UnlockableId> opened;
    player.Hear<UnlockableIdUnlockedEvent>([&](const auto& event) { opened.push_back(event.unlockableId); });
    player.Begin();
    auto& levels = player.Of<LevelProgressionService>();
    const std::pair<LevelLock, bool> locks[] = {{{LevelLockType::Trailhand, 0}, true},
                                                {{LevelLockType::Trailhand, 3}, true},
                                                {{LevelLockType::Trailhand, 4}, false},
                                                {{LevelLockType::None, 0}, false}};
    for (const auto& [lock, isOpen] : locks)
        EXPECT_EQ(levels.IsUnlocked(lock), isOpen) << lock.level;
    EXPECT_TRUE(levels.IsUnlockableUnlocked(UnlockableId::Workbench));
    EXPECT_FALSE(levels.IsUnlockableUnlocked(UnlockableId::Workshop)) << "no level opens it";
    EXPECT_EQ(levels.FindUnlockableLevelLock(UnlockableId::Workbench), (LevelLock{LevelLockType::Trailhand, 2}));

    EXPECT_THAT(opened, ElementsAre(UnlockableId::Workbench)) << "nobody has shown it yet";
    levels.AddAcquiredUnlockableId(UnlockableId::Workbench);
    levels.UnlockUnlockableId(UnlockableId::Workbench);
    EXPECT_EQ(opened.size(), 1u);
}

// Another balance may have fewer levels. What the player has learned stays his.
TEST(LevelsTest, ASingleLevelKeepsTheHeroAndHisExperience)
{
    PlayerData record;
    record.progressionData.experience = 500;
    JourneyPlayer player(MakeLevels(1), record);
    player.Begin();
    player.Get<EventManager>().Ask(Gain(1000));
    EXPECT_EQ(player.Of<IExperienceService>().GetLevel(), 1);
    EXPECT_EQ(player.Of<IExperienceService>().GetTarget(), 0);
    EXPECT_EQ(player.Record().progressionData.experience, 500);
}

TEST(FeaturesTest, OpensOnceAndShowsItselfWhenThePlayerLooks)
{
    ConfigTables tables;
    GameActionRow mission;
    mission.id = "Done";
    mission.type = GameActionType::JourneyMissionCompleted;
    tables.gameActions.Add(mission);
    tables.settings.unlockSprintTrigger = "Done";
    tables.settings.sprintActive = true;
    JourneyPlayer player(std::move(tables));
    int hidden = 0;
    player.Take<HideHudRequest>([&](const HideHudRequest& request) {
        if (request.groupIds[0] == HUDGroupId::Sprint)
            request.hold = (++hidden, Hold([&] { --hidden; }));
    });
    player.Begin();
    const auto& features = player.Of<IFeatures>();
    EXPECT_EQ(hidden, 1);
    player.Of<GameActionsService>().TriggerGameAction("Done");
    player.Of<GameActionsService>().TriggerGameAction("Done");
    EXPECT_TRUE(features.IsUnlocked(Feature::Sprint));
    EXPECT_FALSE(features.IsShown(Feature::Sprint));
    {
        ConfigTables same;
        same.settings.sprintActive = true;
        JourneyPlayer restarted(std::move(same), player.Record());
        restarted.Begin();
        EXPECT_FALSE(restarted.Of<IFeatures>().IsShown(Feature::Sprint)) << "the game ended before he saw it";
        restarted.GiveTurns();
        EXPECT_TRUE(restarted.Of<IFeatures>().IsShown(Feature::Sprint));
    }
    player.GiveTurns();
    EXPECT_TRUE(features.IsShown(Feature::Sprint));
    EXPECT_EQ(hidden, 0);

    for (const bool isActive : {true, false})
    {
        ConfigTables next;
        next.settings.sprintActive = isActive;
        JourneyPlayer later(std::move(next), player.Record());
        later.Begin();
        EXPECT_EQ(later.Of<IFeatures>().IsShown(Feature::Sprint), isActive) << "for ever, unless the game has none";
    }
}
