#include "engine/ui/widgets/Button.hpp"
#include "game/contracts/Journey.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/meta/dialogs/DialogService.hpp"
#include "game/screens/dialogs/DialogPopup.hpp"
#include "tests/meta/JourneyPlayer.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/PlayedGame.hpp"
#include "tests/support/TestLog.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
// One that somebody says, with a gift, and one without a line.
ConfigTables MakeTalk()
{
    ConfigTables tables;
    tables.characters.Add({"maud", "NAME", "", "Character_Vendorlady"});
    tables.dialogLines.Add({"Hello", "HELLO", false, "maud", DialogCharacterEmotionType::Happy});
    tables.dialogLines.Add({"Ghost", "BOO", false, "nobody", DialogCharacterEmotionType::Happy});
    tables.dialogs.Add({"Gift", {"Hello", "Ghost", "Lost"}, {}, {{Currency::Coins, 25}}, "Met", 1});
    tables.dialogs.Add({"Silence", {"Ghost"}, {}, {{Currency::Coins, 5}}, "Met", 0});
    return tables;
}

struct Guest : JourneyPlayer
{
    explicit Guest(const PlayerData& record = {}) : JourneyPlayer(MakeTalk(), record)
    {
        GetScope().Get<EventManager>().TakeFor<RequestPopupEvent>(*this, [this](const RequestPopupEvent& request) {
            asked.push_back(std::any_cast<DialogPopupPayload>(request.payload).dialogId);
            open = request.hidden;
        });
        dialogs.Take(GetScope(), attention);
        dialogs.Initialize();
    }
    void Meet() { Raise(GameActionTriggeredEvent{"Met", 1}); }
    void HaveTime()
    {
        for (const Promise<>& turn : std::exchange(attention.waiting, {}))
            turn.Resolve();
    }

    TestAttention attention;
    ByHand<DialogService> dialogs;
    std::vector<std::string> asked;
    Promise<> open;
};
} // namespace

TEST(DialogTest, IsHeardOnceAndPaysAtItsEnd)
{
    ExpectLog("Nobody says anything in the dialog Silence");
    Guest player;
    player.SetCoins(0);
    player.Meet();
    player.Meet();
    EXPECT_THAT(player.asked, IsEmpty()) << "he has no ear for it yet";
    player.HaveTime();
    ASSERT_THAT(player.asked, ElementsAre("Gift"));
    EXPECT_EQ(player.dialogs.GetLines("Gift").size(), 1u) << "lines that are lost, or that nobody says, are left out";
    EXPECT_EQ(player.Coins(), 0);

    player.dialogs.Finish("Gift", true);
    player.dialogs.Finish("Gift", false);
    EXPECT_EQ(player.Coins(), 25);
    player.open.Resolve();
    player.HaveTime();
    EXPECT_EQ(player.Coins(), 30) << "one without a line pays without a word";
    player.Meet();
    player.HaveTime();
    EXPECT_THAT(player.asked, ElementsAre("Gift"));
    EXPECT_THAT(player.Record().progressionData.dialogsSeen, ElementsAre("Gift", "Silence"));
}

TEST(DialogTest, ComesAgainAfterTheGameEndedInItsMiddle)
{
    PlayerData record;
    {
        Guest player;
        player.Meet();
        player.HaveTime();
        record = player.Record();
    }
    record.progressionData.dialogsWaiting.insert(record.progressionData.dialogsWaiting.begin(), "Forgotten");
    Guest player(record);
    player.HaveTime();
    EXPECT_THAT(player.asked, ElementsAre("Gift")) << "what the balance no longer knows is dropped";
}

// The close key skips; a tap goes on, and after the last line it ends.
TEST(DialogTest, IsReadOrSkipped)
{
    PlayedGame game;
    std::vector<bool> skipped;
    auto& events = game.Get<EventManager>();
    events.Listen<DialogFinishedEvent>(game, [&](const auto& event) { skipped.push_back(event.wasSkipped); });
    auto& popups = game.Get<PopupService>();
    const auto open = [&] {
        game.Get<DialogService>().OpenDialogWhenPossible("Dialog_07");
        ASSERT_TRUE(game.Until(10, [&] { return popups.IsPopupActive(PopupId::Dialog); }));
        game.Wait(1);
    };
    open();
    popups.CloseTopmost();
    EXPECT_TRUE(game.Until(2, [&] { return !popups.IsPopupActive(); }));
    open();
    EXPECT_TRUE(game.Until(20, [&] {
        game.GetWorld().ForEach<DialogPopup>(
            [](DialogPopup& popup) { popup.GetObject().FindChild("Tap")->Get<Button>().tapped.Notify(); });
        return !popups.IsPopupActive();
    }));
    EXPECT_THAT(skipped, ElementsAre(true, false));
}
