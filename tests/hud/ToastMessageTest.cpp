/*
 * Checks the line in which the game speaks to the player: how long a message stands, how the next
 * replaces it, where it stands beside a window, and the lasting notice that nothing is saved.
 * FindToast searches the roots of the common scene by path and throws if nothing is there. The
 * tests keep the object it returns and read it after each event, since it is switched on and off.
 */
#include "engine/scene/World.hpp"
#include "engine/ui/UiText.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/core/popups/PopupService.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

namespace
{
GameObject& FindToast(const PlayedGame& game, const char* path = "Safe/Line/Toast")
{
    for (GameObject* const root : game.GetWorld().FindScene(SceneNames::GameCommon)->GetRoots())
        if (GameObject* const toast = root->FindChild(path))
            return *toast;
    throw std::runtime_error("There is no line for messages.");
}
} // namespace

TEST(ToastMessageTest, GoesByItselfAndMakesWayForTheNext)
{
    PlayedGame game;
    auto& events = game.Get<EventManager>();
    GameObject& toast = FindToast(game);
    EXPECT_FALSE(toast.IsActive());
    events.Ask(ShowToastMessageEvent{"TOAST_TRUNK_FULL"});
    game.Wait(2.4f);
    EXPECT_TRUE(toast.IsActive());
    events.Ask(ShowToastMessageEvent{"", 1, "Anything"});
    EXPECT_EQ(toast.FindChild("Text")->Get<UiText>().GetText(), "Anything");
    // By now 3.9 seconds have passed since the first message but 1.5 since the second, which has
    // to go between 1.5 and 1.8.
    game.Wait(1.5f);
    EXPECT_TRUE(toast.IsActive()) << "the first one's end does not count for it";
    game.Wait(0.3f);
    EXPECT_FALSE(toast.IsActive());
}

TEST(ToastMessageTest, StandsAboveTheBagsAsSoonAsAWindowGoes)
{
    PlayedGame game;
    auto& events = game.Get<EventManager>();
    const GameObject& toast = FindToast(game);
    const auto findHeight = [&] {
        events.Ask(ShowToastMessageEvent{"TOAST_TRUNK_FULL"});
        return toast.GetPosition().y;
    };
    const float free = findHeight();
    events.Ask(OpenPopup(NotebookPopupPayload{}));
    game.Wait(2);
    EXPECT_LT(findHeight(), free);
    game.Get<PopupService>().CloseTopmost();
    // No time passes after the closing, so the height must be right at the next request and not a
    // frame later.
    EXPECT_EQ(findHeight(), free);
}

TEST(ToastMessageTest, ThatNothingIsSavedStandsThereUntilItIs)
{
    PlayedGame game;
    auto& events = game.Get<EventManager>();
    const GameObject& notice = FindToast(game, "Safe/Unsaved/Plate");
    events.Raise(PlayerDataNotSavedEvent{"the disk is full"});
    // Far longer than an ordinary message stands.
    game.Wait(30);
    EXPECT_TRUE(notice.IsActive());
    events.Raise(PlayerDataSavedAgainEvent());
    EXPECT_FALSE(notice.IsActive());
}
