#include "game/contracts/Journey.hpp"
#include "game/meta/journey/HintTutorialService.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace
{
class FirstSteps : public Owner
{
public:
    FirstSteps()
    {
        auto& events = game.Get<EventManager>();
        events.Listen<HintTutorialStepCompletedEvent>(*this, [this](const auto& event) {
            said.push_back("done " + std::string(NameOf(event.hintTutorialStep)));
        });
        events.Listen<HintTutorialCurrentStepChangedEvent>(
            *this, [this](const auto& event) { said.push_back("now " + std::string(NameOf(event.hintTutorialStep))); });
    }
    void Catch() { game.Get<EventManager>().Raise(CaughtCattleEvent{NonPlayerEntityId::Turkey1, BiomeId::Prairies}); }
    void Deliver(NonPlayerEntityId kind, int amount)
    {
        game.Get<EventManager>().Raise(CattleCollectedEvent{BiomeId::Prairies, kind, 0, amount});
    }
    std::string Text() { return game.Get<HintTutorialService>().GetCurrentStepText(); }

    PlayedGame game;
    std::vector<std::string> said;
};
} // namespace

TEST(HintTutorialTest, RopesOneThenBringsFiveHomeAndTheMissionsBegin)
{
    FirstSteps player;
    player.Deliver(NonPlayerEntityId::Cow1, 1);
    player.Catch();
    player.Catch();
    EXPECT_TRUE(player.said.empty()) << "all who hear of the catch still see the first step";
    player.game.NextFrame();
    EXPECT_THAT(player.said, testing::ElementsAre("done CatchFirstCattle", "now CatchMoreCattle"));
    EXPECT_EQ(player.Text(), "Bring 4 home to your yard");
    player.Deliver(NonPlayerEntityId::Cow1, 2);
    EXPECT_EQ(player.Text(), "Bring 2 home to your yard");
    EXPECT_FALSE(player.game.Get<PlayerJourneyService>().GetCurrentJourneyMission());

    // Two kinds in one delivery are one step.
    player.said.clear();
    player.Deliver(NonPlayerEntityId::Turkey1, 2);
    player.Deliver(NonPlayerEntityId::Cow1, 1);
    player.game.NextFrame();
    player.game.NextFrame();
    EXPECT_THAT(player.said, testing::ElementsAre("done CatchMoreCattle", "now Complete"));
    EXPECT_EQ(player.Text(), "");
    EXPECT_TRUE(player.game.Get<PlayerJourneyService>().GetCurrentJourneyMission());
}

TEST(HintTutorialTest, AStepThatIsSkippedSaysThatItIsDone)
{
    FirstSteps player;
    player.Deliver(NonPlayerEntityId::Turkey1, 6);
    player.Catch();
    player.game.NextFrame();
    EXPECT_THAT(player.said, testing::ElementsAre("done CatchFirstCattle", "done CatchMoreCattle", "now Complete"));
}
