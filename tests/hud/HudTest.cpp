#include "game/hud/HudElement.hpp"

#include "engine/scene/Templates.hpp"
#include "tests/support/PlayedGame.hpp"

#include <gtest/gtest.h>

// Pieces that come while their group is hidden, such as those of a level, wait for the last who hides it.
TEST(HudTest, APieceShowsWhileNobodyHidesIt)
{
    PlayedGame game;
    auto& events = game.Get<EventManager>();
    Hold film = HideHud(events, {HUDGroupId::HUD});
    Hold popup = HideHud(events, {HUDGroupId::HUD, HUDGroupId::Shop});
    const GameObject& hud = game.Get<Templates>().Create("hud");
    const auto& piece = *hud.FindInChildren<HudElement>();
    EXPECT_FALSE(piece.IsShown());
    film.Release();
    EXPECT_FALSE(piece.IsShown());
    popup.Release();
    EXPECT_TRUE(piece.IsShown());

    // One word too many does not outweigh the next reason.
    events.Raise(RemoveHideHUDGroupReasonEvent{{HUDGroupId::HUD}, false});
    popup = HideHud(events, {HUDGroupId::HUD});
    EXPECT_FALSE(piece.IsShown());
}
