#include "engine/platform/Files.hpp"
#include "engine/render/Display.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/Picture.hpp"
#include "engine/render/Renderer.hpp"
#include "tests/support/TemporaryFolder.hpp"

#include <gtest/gtest.h>

#include <fstream>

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
    Bitmap Draw(const Daylight& light = {})
    {
        renderer.Begin({0, 0, 0, 1});
        renderer.Draw(list, Screen, light);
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

TEST_F(Drawing, AListHasAnotherSealOnceItLooksDifferent)
{
    const auto fill = [&](int order, ByteColour colour, const std::optional<Rect>& clip) {
        list.Clear();
        Add({{0, 0}, {20, 20}}, Red);
        list.SetOrder(static_cast<std::uint64_t>(order));
        list.SetClip(clip);
        Add({{0, 0}, {40, 40}}, colour);
        return list.MakeSeal();
    };
    const auto seal = fill(1, Green, std::nullopt);
    EXPECT_TRUE(seal);
    EXPECT_EQ(fill(1, Green, std::nullopt), seal);
    EXPECT_NE(fill(2, Green, std::nullopt), seal);
    EXPECT_NE(fill(1, Blue, std::nullopt), seal);
    EXPECT_NE(fill(1, Green, Screen), seal);
    const Material material;
    list.SetMaterial(&material);
    EXPECT_FALSE(list.MakeSeal()) << "its picture may be another one by now";
}

TEST_F(Drawing, ClipCutsOffWhatFollowsIt)
{
    list.SetClip(Rect{{10, 10}, {20, 20}});
    Add({{0, 0}, {64, 64}}, Red);
    list.SetClip(std::nullopt);
    Add({{30, 30}, {40, 40}}, Green);

    const Bitmap drawn = Draw();
    for (const auto& [x, y, colour] :
         {std::tuple(10, 10, Red), {19, 19, Red}, {9, 15, Black}, {20, 15, Black}, {15, 20, Black}, {35, 35, Green}})
        EXPECT_EQ(drawn.At(x, 63 - y), colour) << x << ", " << y;
}

TEST_F(Drawing, WhatIsHiddenIsLeftOutAndNothingBesideIt)
{
    Add(Screen, Red);
    list.SetClip(Rect{{0, 0}, {32, 64}});
    Add(Screen, Green);
    renderer.Begin({0, 0, 0, 1});
    renderer.SetHidden({{9.5f, 20}, {50, 44.5f}});
    renderer.Draw(list, Screen);
    const Bitmap drawn = display.ReadPixels();
    for (int y = 0; y < 64; ++y)
        for (int x = 0; x < 64; ++x)
            ASSERT_EQ(drawn.At(x, 63 - y), x >= 10 && x < 50 && y >= 20 && y < 44 ? Black
                                           : x < 32                               ? Green
                                                                                  : Red)
                << x << ", " << y;
}

TEST_F(Drawing, EffectsChangeThePicturesColours)
{
    const auto place = pages.Add(Bitmap(8, 8, {200, 100, 0}));
    struct Case
    {
        const char* name;
        ByteColour colour, effect, expected;
    };
    const Case cases[] = {{"plain", {}, {0, 0, 0, 0}, {200, 100, 0}},
                          {"half seen", {255, 255, 255, 128}, {0, 0, 0, 0}, {100, 50, 0}},
                          {"tinted", {255, 0, 255}, {0, 0, 0, 0}, {200, 0, 0}},
                          {"flashing", {}, {0, 0, 80, 0}, {200, 100, 80}},
                          {"grey", {}, {0, 0, 0, 255}, {119, 119, 119}},
                          {"grey, then tinted", {0, 0, 255}, {0, 0, 0, 255}, {0, 0, 119}}};
    for (const auto& [name, colour, effect, expected] : cases)
    {
        list.Clear();
        Vertex look;
        look.colour = colour;
        look.effect = effect;
        Fill(list.AddQuads(1), Screen, look, &*place);
        const ByteColour drawn = Draw().At(32, 32);
        EXPECT_NEAR(drawn.r, expected.r, 1) << name;
        EXPECT_NEAR(drawn.g, expected.g, 1) << name;
        EXPECT_NEAR(drawn.b, expected.b, 1) << name;
    }
}

TEST_F(Drawing, TheSunColoursAllOfItAndTheTintOnlyItsCorners)
{
    Add(Screen, {200, 200, 200});
    const Bitmap drawn = Draw({.sun = {1, 0.5f, 0}, .edgeTint = {0, 0, 1, 1}});
    EXPECT_EQ(drawn.At(32, 32), (ByteColour{200, 100, 0}));
    EXPECT_GT(drawn.At(0, 0).b, 230);
    EXPECT_LT(drawn.At(0, 0).r, 20);
}

TEST_F(Drawing, GlyphsAreSharpHoweverLargeTheyAre)
{
    Bitmap field(8, 8);
    for (int y = 0; y < 8; ++y)
        for (int x = 0; x < 8; ++x)
            field.At(x, y) = {0, 0, 0, static_cast<std::uint8_t>(x * 32 + 16)}; // 128 lies in the middle
    const auto place = pages.Add(field);
    Vertex look;
    look.colour = Red;
    look.edge = 128;
    look.fieldReach = ToHalf(64);
    Fill(list.AddQuads(1), Screen, look, &*place);

    const Bitmap drawn = Draw();
    EXPECT_EQ(drawn.At(29, 32), Black);
    EXPECT_EQ(drawn.At(34, 32), Red);
}

TEST_F(Drawing, PicturesAreDrawnOnAndShownUpright)
{
    Picture picture(32, 32);
    Add({{0, 0}, {64, 32}}, Red);
    Add({{0, 32}, {64, 64}}, Blue);
    renderer.BeginOn(picture);
    renderer.Draw(list, Screen);

    list.Clear();
    Material material;
    material.picture = &picture;
    list.SetMaterial(&material);
    AtlasPlace whole{0, 0, 0, AtlasPages::PageWidth, AtlasPages::PageHeight};
    Fill(list.AddQuads(1), {{16, 16}, {48, 48}}, Vertex(), &whole);
    const Bitmap drawn = Draw();
    EXPECT_EQ(drawn.At(32, 63 - 20), Red);
    EXPECT_EQ(drawn.At(32, 63 - 44), Blue);
    EXPECT_EQ(drawn.At(10, 32), Black);
}

TEST_F(Drawing, CompiledShadersAreKeptAndMistrusted)
{
    const TemporaryFolder folder;
    const auto file = folder / "pages.shader";
    const auto drawWith = [&] {
        AtlasPages otherPages;
        Renderer other{display, otherPages, folder};
        Add(Screen, Red);
        other.Begin({0, 0, 0, 1});
        other.Draw(list, Screen);
        return display.ReadPixels().At(32, 32);
    };
    EXPECT_EQ(drawWith(), Red);
    const std::string kept = Files::Read(file).content;
    ASSERT_FALSE(kept.empty()) << "this driver does not give its programs away";
    EXPECT_EQ(drawWith(), Red);
    EXPECT_EQ(Files::Read(file).content, kept);

    for (const std::string& broken : {kept.substr(0, kept.size() / 2), "another driver\n" + kept, std::string()})
    {
        std::ofstream(file) << broken;
        EXPECT_EQ(drawWith(), Red);
        EXPECT_EQ(Files::Read(file).content, kept) << "it is made anew";
    }
}
} // namespace
