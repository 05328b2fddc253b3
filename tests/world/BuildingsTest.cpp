#include "engine/paths/PathFinder.hpp"
#include "engine/scene/Scene.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/Payment.hpp"
#include "game/contracts/Popups.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/input/InputService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/progression/buildings/BuildingsService.hpp"
#include "game/world/buildings/UpgradeableBuilding.hpp"
#include "tests/support/PlayedGame.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
struct Buildings : testing::Test
{
    PlayedGame game;
    BuildingsService& buildings = game.Get<BuildingsService>();
    PlayerData& record = game.Get<IPlayerDataService>().GetPlayerData();
    const InputService& input = game.Get<InputService>();

    Buildings() { record.progressionData.experience = 100'000'000; }

    UpgradeableBuilding& Find(BuildingId id) const
    {
        for (UpgradeableBuilding* each : game.Get<GameplayManagementService>()
                                             .GetCurrentGameLevel()
                                             ->GetObject()
                                             .GetScene()
                                             .FindAll<UpgradeableBuilding>())
            if (each->GetBuildingId() == id)
                return *each;
        throw std::runtime_error("It does not stand in the level.");
    }
    void GiveWhatItTakes(BuildingId building) const
    {
        game.Get<RewardService>().Give(buildings.CanUpgrade(building).missing, {});
    }
    bool IsWayOpen(Vector2 from, Vector2 to) const { return game.Get<PathFinder>().GetGrid().AreConnected(from, to); }
};
} // namespace

TEST_F(Buildings, ABridgeThatIsRepairedOpensTheWayAndLetsGoOfTheInput)
{
    const UpgradeableBuilding& bridge = Find(BuildingId::AreaBarrierPrairiesMid);
    const Vector2 here = bridge.GetObject().GetPosition() - Vector2(6, 0), there = here + Vector2(12, 0);
    EXPECT_FALSE(IsWayOpen(here, there));
    EXPECT_FALSE(buildings.Upgrade(bridge.GetBuildingId()).IsOk()) << "it costs something";

    GiveWhatItTakes(bridge.GetBuildingId());
    EXPECT_TRUE(buildings.Upgrade(bridge.GetBuildingId()).IsOk());
    EXPECT_FALSE(input.IsUiInputEnabled());
    EXPECT_TRUE(game.Until(3, [&] { return IsWayOpen(here, there); }));
    EXPECT_TRUE(game.Until(3, [&] { return input.IsUiInputEnabled(); }));
}

TEST_F(Buildings, ALookThatCannotBeShownLeavesTheOldOneAndTheInputFree)
{
    ExpectLog("YardPrairies stays as it was");
    const UpgradeableBuilding& yard = Find(BuildingId::YardPrairies);
    const GameObject* const look = yard.GetLook();
    const auto& level = *game.Get<IConfigService>().GetConfig().FindLevel(BuildingId::YardPrairies, 2);
    const_cast<BuildingUpgradeRow&>(level).prefab = "no-such-look"; // from a balance newer than this version
    GiveWhatItTakes(yard.GetBuildingId());
    EXPECT_TRUE(buildings.Upgrade(yard.GetBuildingId()).IsOk());
    EXPECT_TRUE(game.Until(3, [&] { return input.IsUiInputEnabled(); }));
    EXPECT_EQ(yard.GetLook(), look);
}

TEST_F(Buildings, AWindowStaysOpenOnlyForWhatEarns)
{
    for (const BuildingId building : {BuildingId::YardPrairies, BuildingId::WorkStationSaw})
    {
        const RequestPopupEvent request = OpenPopup(BuildingUpgradePopupPayload{building, &Find(building).GetObject()});
        game.Get<EventManager>().Ask(request);
        game.Wait(0.5f);
        EXPECT_TRUE(game.Get<PopupService>().IsPopupActive());
        GiveWhatItTakes(building);
        EXPECT_TRUE(buildings.Upgrade(building).IsOk());
        game.Wait(1);
        EXPECT_EQ(game.Get<PopupService>().IsPopupActive(), building == BuildingId::YardPrairies);
        game.GetWorld().ForEach<BasePopup>([](BasePopup& popup) { popup.Hide(); });
        game.Wait(1);
    }
}

TEST_F(Buildings, AGateOpensByItselfOnceThePlayerHasSeenIt)
{
    const BuildingId gate = BuildingId::GatePrairies1_1;
    EXPECT_EQ(buildings.GetBuildingLevel(gate), 0);
    game.Get<EventManager>().Raise(ProgressionLevelUpEvent{});
    EXPECT_TRUE(game.Until(60, [&] { return buildings.GetBuildingLevel(gate) == 1; }));
    EXPECT_FALSE(buildings.IsUnlockToBeShown(gate));
}

TEST_F(Buildings, ItsLastLevelIsNoNews)
{
    const BuildingId sawmill = BuildingId::WorkStationSaw;
    while (!buildings.IsBuildingInMaxLevel(sawmill))
    {
        GiveWhatItTakes(sawmill);
        ASSERT_TRUE(buildings.Upgrade(sawmill).IsOk());
        EXPECT_EQ(buildings.IsTheBuildingUpgradeNew(sawmill), !buildings.IsBuildingInMaxLevel(sawmill));
        buildings.MarkBuildingUpgradeAsSeen({sawmill});
    }
}
