#include "engine/render/Sprites.hpp"
#include "engine/render/Display.hpp"
#include "engine/render/Renderer.hpp"
#include "tests/support/Colours.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace
{
std::string MakeFlag(const TemporaryFolder& folder)
{
    // It stands on its pivot, one unit wide and half a unit high; red on the left, green on the right.
    std::ofstream(folder / "flag.svg") << R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="-64 -64 128 64">
        <rect x="-64" y="-64" width="64" height="64" fill="#FF0000"/>
        <rect x="0" y="-64" width="64" height="64" fill="#00FF00"/></svg>)";
    std::ofstream(folder / "no-box.svg") << R"(<svg xmlns="http://www.w3.org/2000/svg"/>)";
    std::ofstream(folder / "no-svg.svg") << R"(a viewBox="0 0 128 128" and nothing else)";
    std::ofstream(folder / "addresses.json") << R"({ // variants
        "Turned": { "file": "flag.svg", "colours": { "FF0000": "00FF00", "00FF00": "FF0000" } } })";
    return folder.GetPath();
}

// A window of 64 by 64 pixels with the world's origin in its middle.
class SpritesTest : public testing::Test
{
protected:
    Bitmap Draw(std::string_view address, const Affine& place = Affine(), float fineness = 32)
    {
        DrawList list;
        PutSprite(list.AddQuads(1), sprites.Find(address).Show(fineness), place);
        renderer.Begin({0, 0, 0, 1});
        renderer.Draw(list, {{-1, -1}, {1, 1}});
        return display.ReadPixels();
    }

    Display display{{"", 64, 64, true, false}};
    AtlasPages pages;
    Renderer renderer{display, pages};
    TemporaryFolder drawings;
    Sprites sprites{pages, MakeFlag(drawings)};
};

TEST_F(SpritesTest, MakingAPictureLeavesTheWindowToUs)
{
    Draw("flag");
    EXPECT_TRUE(display.IsCurrent());
}

TEST_F(SpritesTest, StandsOnItsPivotInItsColours)
{
    struct Case
    {
        const char* address;
        Affine place;
        ByteColour left, right;
    };
    const Case cases[] = {{"flag", Affine(), Red, Green},
                          {"Turned", Affine(), Green, Red},
                          {"flag", Affine::From({0, 0}, 0, {-1, 1}), Green, Red}};
    for (const auto& [address, place, left, right] : cases)
    {
        const Bitmap drawn = Draw(address, place);
        // Its edges lie on whole pixels and are sharp.
        EXPECT_EQ(drawn.At(16, 31), left) << address;
        EXPECT_EQ(drawn.At(31, 16), left) << address;
        EXPECT_EQ(drawn.At(32, 16), right) << address;
        EXPECT_EQ(drawn.At(47, 31), right) << address;
        for (const auto& [x, y] : {std::pair(15, 20), {48, 20}, {31, 15}, {31, 32}})
            EXPECT_EQ(drawn.At(x, y), Black) << address << " at " << x << ", " << y;
    }
}

TEST_F(SpritesTest, WhatIsMissingOrBrokenIsSeenAndSaidOnce)
{
    for (const char* address : {"missing", "no-box", "no-svg"})
    {
        for (int i = 0; i < 2; ++i)
            EXPECT_EQ(Draw(address).At(40, 40), Violet) << address;
        EXPECT_EQ(TakeLog().size(), 1u) << address;
    }
}

TEST_F(SpritesTest, IsDrawnAsFinelyAsItIsSeen)
{
    Sprite& flag = sprites.Find("flag");
    const auto countPixels = [&](float fineness) {
        const SpriteImage& image = flag.Show(fineness);
        return (image.bottomRight.u - image.topLeft.u) * AtlasPages::PageWidth / 65536;
    };
    EXPECT_EQ(countPixels(32), 32);
    EXPECT_EQ(countPixels(24), 32) << "a little too fine is good enough";
    EXPECT_EQ(countPixels(256), 32) << "the finer one is still being made";
    sprites.Collect(true);
    EXPECT_EQ(countPixels(256), 256);
    EXPECT_EQ(countPixels(32), 32) << "both are there";

    sprites.ForgetUnused();
    EXPECT_EQ(countPixels(32), 32);
    sprites.ForgetUnused();
    EXPECT_EQ(countPixels(256), 32) << "nobody had shown the finer one";
}

TEST_F(SpritesTest, BehindACoverWhatIsNotPaintedYetIsLeftOut)
{
    Hold gaps = sprites.LeaveGaps();
    EXPECT_EQ(Draw("flag").At(20, 20), Black);
    EXPECT_TRUE(sprites.HasGaps());
    sprites.Collect(true);
    EXPECT_FALSE(sprites.HasGaps());
    EXPECT_EQ(Draw("flag").At(20, 20), Red);
    Draw("Turned");
    sprites.Collect(true);
    sprites.ForgetUnused();
    sprites.ForgetUnused();
    EXPECT_FALSE(sprites.HasGaps()) << "it is not shown any more";
    gaps.Release();
    EXPECT_EQ(Draw("Turned").At(20, 20), Green) << "without one it is painted at once";
}

TEST_F(SpritesTest, WhatIsPreparedWhileAnotherRunHasItGetsFinerToo)
{
    const TemporaryFolder folder;
    for (int run = 0; run < 2; ++run)
    {
        Sprites kept(pages, drawings.GetPath(), folder / "pictures");
        Sprite& flag = kept.Find("flag");
        kept.Prepare(flag, 0.5f);
        kept.GetPainting(flag)();
        flag.Show(256);
        kept.Collect(true);
        const SpriteImage& image = flag.Show(256);
        EXPECT_EQ((image.bottomRight.u - image.topLeft.u) * AtlasPages::PageWidth / 65536, 256) << "run " << run;
    }
}

TEST_F(SpritesTest, AKeptPictureThatIsTooFineIsNotOrderedForEver)
{
    const TemporaryFolder folder;
    const std::filesystem::path pictures = folder / "pictures";
    {
        Sprites former(pages, drawings.GetPath(), pictures);
        former.Find("flag").Show(333);
        while (std::filesystem::file_size(pictures) == 0) // another thread writes it
            std::this_thread::yield();
    }
    Sprites kept(pages, drawings.GetPath(), pictures);
    Sprite& flag = kept.Find("flag");
    int news = 0;
    for (int frame = 0; frame < 4; ++frame)
    {
        news = kept.GetNews();
        flag.Show(165);
        kept.Collect(true);
    }
    EXPECT_EQ(kept.GetNews(), news);
    EXPECT_FALSE(flag.IsComing());
}

TEST_F(SpritesTest, TheLargestDrawingsFitOnAPage)
{
    int number = 0;
    for (const char* box : {"-635.5 -712 1272 712", "-0.5 -0.5 1280 720", "-333.3 -100 1000 3", "7 9 5 901"})
    {
        const std::string name = "large-" + std::to_string(++number);
        std::ofstream(drawings / (name + ".svg"))
            << R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox=")" << box << R"("><circle r="9"/></svg>)";
        const SpriteImage& coarse = sprites.Find(name).Show(1e6f);
        const auto sizeOf = [](const SpriteImage& image) {
            return Vector2(image.bottomRight.u - image.topLeft.u, image.bottomRight.v - image.topLeft.v) / 65536.0f *
                   Vector2(AtlasPages::PageWidth, AtlasPages::PageHeight);
        };
        EXPECT_LT(sizeOf(coarse).x * sizeOf(coarse).y, 140'000) << "no frame waits for more pixels";
        sprites.Collect(true);
        const Vector2 size = sizeOf(sprites.Find(name).Show(1e6f));
        EXPECT_GT(std::max(size.x, size.y), AtlasPages::LargestPicture * 0.98f) << box;
    }
}
} // namespace
