#include "tests/ui/UiTest.hpp"

#include "engine/base/Clocks.hpp"

// Three stars in the middle of their rectangle, for a second, while the game stands still.
TEST_F(UiTest, ParticlesPlayOnScreens)
{
    ManualTime time;
    Clocks clocks(time);
    clocks.SetTimeScale(0);
    clocks.NextFrame();
    scope.BindExisting(clocks);
    screen.SetSize({1280, 720});
    MakeOnCanvas(R"({
        "components": { "Particles": { "effect": {
            "sprites": ["fx-star"], "bursts": [{ "count": 3 }], "speed": [0, 0], "life": [1, 1], "size": [0.5, 0.5] } } } })");
    const auto step = [&](double seconds) {
        time.Pass(seconds);
        clocks.NextFrame();
        world.StartNew();
        world.Update();
        screen.UpdateLayout();
        return screen.FillList().GetVertices();
    };

    const auto drawn = step(0.1);
    ASSERT_EQ(drawn.size(), 12u);
    const Vector2 size = sprites.Find("fx-star").GetBox().GetSize() * 64.0f; // half of its 128 pixels for one unit
    EXPECT_NEAR(drawn[2].at.x - drawn[0].at.x, size.x, 2);
    EXPECT_NEAR(drawn[2].at.y - drawn[0].at.y, size.y, 2);
    EXPECT_NEAR((drawn[2].at.x + drawn[0].at.x) / 2, 640, 4);

    for (int i = 0; i < 5; ++i)
        step(0.2);
    EXPECT_TRUE(step(0.1).empty());
    world.Clear();
}
