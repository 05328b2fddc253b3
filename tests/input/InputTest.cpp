/*
 * Drives the input by hand, frame by frame, and checks what touches and named actions make of it.
 * Touches and keys are handed to Input at any time, NextFrame turns them into what the current
 * frame sees, and InputActions::Update works out the actions from that. The fixture's Frame does
 * both steps, Phases just the first. Further down, SDL events take the place of the direct calls,
 * and the last test checks how many refreshes a picture is shown for.
 */
#include "engine/input/InputActions.hpp"

#include "engine/base/Problems.hpp"
#include "engine/input/SystemEvents.hpp"
#include "engine/render/Display.hpp"
#include "engine/render/Window.hpp"

#include <SDL2/SDL_events.h>
#include <gtest/gtest.h>

#include <thread>

namespace
{
// Plain numbers, so that a failed comparison of two lists prints something readable.
constexpr int Began = static_cast<int>(TouchPhase::Began), InProgress = static_cast<int>(TouchPhase::InProgress),
              Ended = static_cast<int>(TouchPhase::Ended);

struct InputTest : testing::Test
{
    // Must stand before actions, which is built from it: members are made in the order of their
    // declaration.
    Input input;
    InputActions actions{input};

    void SetUp() override
    {
        Problems problems;
        // E is bound in both sets on purpose; one of the tests depends on a press that two actions
        // could claim.
        actions.Read(R"({ "Popup": { "Close": { "keys": ["E"] } },
                          "Player": { "Move": { "up": ["W", "Up"], "down": ["S"], "left": ["A"], "right": ["D"] },
                                      "Interact": { "keys": ["E"] } } })",
                     problems);
        ASSERT_EQ(problems.ToText(), "");
    }
    void Frame()
    {
        // NextFrame goes first, so that the actions follow the keys of this frame and not of the
        // last.
        input.NextFrame();
        actions.Update();
    }
    std::vector<int> Phases()
    {
        input.NextFrame();
        std::vector<int> phases;
        for (const Touch& touch : input.GetTouches())
            phases.push_back(static_cast<int>(touch.phase));
        return phases;
    }
};
using Seen = std::vector<int>;
} // namespace

TEST_F(InputTest, ATouchKeepsItsIdAndIsSeenToBeginAndToEndHoweverShortItWas)
{
    input.BeginTouch(7, {10, 20});
    input.BeginTouch(Input::Mouse, {1, 1});
    input.MoveTouch(7, {15, 20});
    input.EndTouch(7);
    input.BeginTouch(7, {50, 50}); // the same finger, but another touch
    // Five calls came before this frame, yet it shows just the two beginnings, at their first
    // positions. The move and the end of finger 7 follow in the next frame, and its second touch
    // waits until the first is reported as ended.
    EXPECT_EQ(Phases(), (Seen{Began, Began}));
    const TouchId first = input.GetTouches()[0].id, mouse = input.GetTouches()[1].id;
    EXPECT_EQ(input.FindTouch(first)->position, Vector2(10, 20));
    EXPECT_EQ(Phases(), (Seen{Ended, InProgress, Began}));
    EXPECT_EQ(input.FindTouch(first)->moved, Vector2(5, 0));
    EXPECT_EQ(Phases(), (Seen{InProgress, InProgress}));
    EXPECT_EQ(input.FindTouch(first), nullptr);
    EXPECT_EQ(input.GetTouches()[0].id, mouse);

    input.BeginTouch(8, {0, 0});
    input.LetGo();
    input.BeginTouch(9, {0, 0});
    // Touch 8 is let go before any frame has seen it and does not appear. The mouse and the second
    // touch of finger 7 end, and 9 begins untouched by the LetGo before it.
    EXPECT_EQ(Phases(), (Seen{Ended, Ended, Began}));
    EXPECT_TRUE(input.GetTouches()[0].isCancelled);
}

TEST_F(InputTest, FourKeysGiveOneDirection)
{
    InputAction& move = actions.GetSet("Player").GetAction("Move");
    int performed = 0;
    const Owner owner;
    move.performed.Listen(owner, [&] { ++performed; });
    input.PressKey(Key::W);
    Frame();
    EXPECT_FALSE(move.IsPressed());
    actions.GetSet("Player").SetEnabled(true);
    Frame();
    EXPECT_EQ(move.GetVector(), Vector2(0, 1)); // held since before
    input.PressKey(Key::D);
    Frame();
    // Up and right together give (1, 1), which is shortened to length 1: 1 / √2 = 0.7071.
    EXPECT_NEAR(move.GetVector().x, 0.7071, 1e-3);
    input.PressKey(Key::A);
    Frame();
    // Nothing changes in this second frame, so it must not count as performed. The three times are
    // (0, 1), the diagonal, and (0, 1) again when A and D cancel out.
    Frame();
    EXPECT_EQ(move.GetVector(), Vector2(0, 1));
    EXPECT_EQ(performed, 3);
    move.SetEnabled(false);
    // Its own switch works at once, without a frame in between.
    EXPECT_FALSE(move.IsPressed());
    actions.GetSet("Player").SetEnabled(false);
    actions.GetSet("Player").SetEnabled(true);
    Frame();
    EXPECT_FALSE(move.IsPressed()); // its own switch is still off
}

TEST_F(InputTest, OnePressDoesOneThing)
{
    InputAction& close = actions.GetSet("Popup").GetAction("Close");
    InputAction& interact = actions.GetSet("Player").GetAction("Interact");
    std::string done;
    const Owner owner;
    interact.performed.Listen(owner, [&] { done += "interact "; });
    interact.ended.Listen(owner, [&] { done += "end "; });
    // Swaps the sets in the middle of an update, while E is still new. Interact is bound to the
    // same key and must not take this press as well.
    close.performed.Listen(owner, [&] {
        done += "close ";
        actions.GetSet("Popup").SetEnabled(false);
        actions.GetSet("Player").SetEnabled(true);
    });
    actions.GetSet("Popup").SetEnabled(true);
    const auto press = [&] {
        input.PressKey(Key::E);
        // Released before any frame has passed, and the press must still be noticed.
        input.ReleaseKey(Key::E);
    };
    press();
    for (int i = 0; i < 3; ++i)
        Frame();
    EXPECT_EQ(done, "close ");
    press();
    Frame();
    EXPECT_EQ(done, "close interact ");
    Frame();
    EXPECT_EQ(done, "close interact end ");

    // What a text field has taken is for no action; a button on the screen stands for the key.
    press();
    // Frame is taken apart here because Take has to fall between the two steps: after the key has
    // arrived and before the actions read it.
    input.NextFrame();
    input.Take(Key::E);
    actions.Update();
    Frame();
    EXPECT_EQ(done, "close interact end ");
    interact.SetHeld(true);
    Frame();
    EXPECT_TRUE(interact.IsPressed());
}

TEST_F(InputTest, TheWindowSystemReportsInItsOwnUnits)
{
    Display::Settings settings;
    settings.isHidden = true;
    settings.width = 400;
    settings.height = 300;
    Display display(settings);
    // Throws out what the new window itself has reported, so that the test's own events are the
    // only ones.
    SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    const auto push = [](SDL_EventType type, auto fill) {
        // Starts as zeros, so that fill sets only what matters. SDL_PushEvent copies the event,
        // which may therefore be a local.
        SDL_Event event{};
        event.type = type;
        fill(event);
        SDL_PushEvent(&event);
    };
    push(SDL_KEYDOWN, [](SDL_Event& event) {
        event.key.state = SDL_PRESSED;
        event.key.keysym.scancode = SDL_SCANCODE_W;
    });
    push(SDL_MOUSEBUTTONDOWN,
         [](SDL_Event& event) { event.button = {SDL_MOUSEBUTTONDOWN, 0, 0, 0, 1, 1, 1, 0, 10, 20}; });
    push(SDL_FINGERDOWN, [](SDL_Event& event) {
        event.tfinger.x = 0.5f;
        event.tfinger.y = 0.25f;
    });
    std::vector<ApplicationNotice> notices;
    const auto tell = [&](ApplicationNotice notice) {
        notices.push_back(notice);
    };
    TakeSystemEvents(input, display, tell);
    Frame();
    EXPECT_TRUE(input.WasPressed(Key::W));
    ASSERT_EQ(input.GetTouches().size(), 2u);
    // SDL counts y from the top, and fingers in fractions of the window. The mouse comes to 300 -
    // 20 = 280; the finger to 0.5 * 400 = 200 and 300 - 0.25 * 300 = 225.
    EXPECT_EQ(input.GetTouches()[0].position, Vector2(10, 280));
    EXPECT_EQ(input.GetTouches()[1].position, Vector2(200, 225));

    push(SDL_WINDOWEVENT, [](SDL_Event& event) { event.window.event = SDL_WINDOWEVENT_FOCUS_LOST; });
    TakeSystemEvents(input, display, tell);
    Frame();
    EXPECT_EQ(notices, std::vector{ApplicationNotice::FocusLost});

    // Nobody sees a window that is away: there is no next frame until it is back.
    notices.clear();
    const auto pushWindow = [&](SDL_WindowEventID what) {
        push(SDL_WINDOWEVENT, [&](SDL_Event& event) { event.window.event = static_cast<std::uint8_t>(what); });
    };
    pushWindow(SDL_WINDOWEVENT_MINIMIZED);
    // TakeSystemEvents does not return while the window is minimized, so the restoring has to come
    // from another thread. If that thread is quicker, both events are already queued and the
    // notices are the same.
    std::thread player([&] { pushWindow(SDL_WINDOWEVENT_RESTORED); });
    TakeSystemEvents(input, display, tell);
    player.join();
    EXPECT_EQ(notices, (std::vector{ApplicationNotice::Pause, ApplicationNotice::Resume}));
}

TEST(Displays, ShowEachPictureForAsManyRefreshes)
{
    // At 240, four refreshes give 60 pictures a second, and at 165, two give 82.5. 100 is not
    // halved, while 119 already is, to 59.5.
    for (const auto& [rate, refreshes] :
         {std::pair(50, 1), {59, 1}, {60, 1}, {75, 1}, {90, 1}, {100, 1}, {119, 2}, {144, 2}, {165, 2}, {240, 4}})
        EXPECT_EQ(Window::GetRefreshesPerPicture(rate), refreshes) << rate;
}
