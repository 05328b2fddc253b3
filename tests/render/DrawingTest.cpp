#include "engine/render/Display.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/Picture.hpp"
#include "engine/render/Renderer.hpp"

#include <gtest/gtest.h>

namespace
{
// A window of 64 by 64 pixels that nobody sees; one unit is one pixel.
class Drawing : public testing::Test
{
protected:
    static void Fill(std::span<Vertex> quad, const Rect& box, const Vertex& look, const AtlasPlace* place = nullptr)
    {
        constexpr Vector2 Corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
        for (int i = 0; i < 4; ++i)
        {
            quad[i] = look;
            quad[i].at = box.min + Corners[i] * box.GetSize();
            if (place)
            {
                quad[i].texture = place->At({Corners[i].x, 1 - Corners[i].y});
                quad[i].page = place->page;
            }
        }
    }
    void Add(const Rect& box, ByteColour colour)
    {
        Vertex look;
        look.texture = pages.GetWhite();
        look.colour = colour;
        Fill(list.AddQuads(1), box, look);
    }
    Bitmap Draw()
    {
        renderer.Begin({0, 0, 0, 1});
        renderer.Draw(list, Screen);
        return display.ReadPixels();
    }

    static constexpr Rect Screen{{0, 0}, {64, 64}};
    static constexpr ByteColour Red{255, 0, 0}, Green{0, 255, 0}, Blue{0, 0, 255}, Black{0, 0, 0};
    Display display{{"", 64, 64, true, false}};
    AtlasPages pages;
    Renderer renderer{display, pages};
    DrawList list;
};

TEST_F(Drawing, OrderDecidesWhatIsOnTopAndAllGoesOutInOneCall)
{
    list.SetOrder(2);
    Add({{0, 0}, {20, 20}}, Red);
    list.SetOrder(1);
    Add({{0, 0}, {40, 40}}, Green);
    Add({{30, 30}, {50, 50}}, Blue);
    const Vertex triangle[] = {
        {{50, 0}, pages.GetWhite(), Red}, {{50, 20}, pages.GetWhite(), Red}, {{64, 0}, pages.GetWhite(), Red}};
    list.AddMesh(triangle, std::array<std::uint32_t, 3>{0, 1, 2});

    const Bitmap drawn = Draw();
    EXPECT_EQ(drawn.At(10, 63 - 10), Red);
    EXPECT_EQ(drawn.At(25, 63 - 25), Green);
    EXPECT_EQ(drawn.At(35, 63 - 35), Blue);
    EXPECT_EQ(drawn.At(52, 63 - 5), Red);
    EXPECT_EQ(drawn.At(60, 63 - 60), Black);
    EXPECT_EQ(renderer.CountDrawCalls(), 1);
}
} // namespace
