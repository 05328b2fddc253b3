#include "engine/render/PaintedPictures.hpp"

#include "engine/platform/Files.hpp"
#include "tests/support/TemporaryFolder.hpp"

#include <gtest/gtest.h>

#include <fstream>

namespace
{
constexpr std::uint64_t Cow = 7, Horse = 8;

PaintedPicture Paint(int side, float fineness)
{
    const auto bitmap = std::make_shared<Bitmap>(side, side, ByteColour(200, 100, 50));
    bitmap->At(1, 2) = {1, 2, 3, 4};
    return {bitmap, {{-1, -2}, {3, 4}}, fineness};
}

class PaintedPicturesTest : public testing::Test
{
protected:
    // As one run of the game does it: what is missing is painted and kept.
    bool IsKnown(std::uint64_t drawing)
    {
        PaintedPictures pictures(file);
        const auto found = pictures.FindNearest(drawing, 32);
        if (!found)
            pictures.Keep(drawing, Paint(40, 32));
        else
            EXPECT_EQ(found->bitmap->pixels, Paint(40, 32).bitmap->pixels);
        return found.has_value();
    }

    TemporaryFolder folder;
    std::filesystem::path file = folder.GetPath() / "pictures";
};

TEST_F(PaintedPicturesTest, TheNextRunFindsTheClosestOne)
{
    {
        PaintedPictures pictures(file);
        for (const float fineness : {16.0f, 64.0f, 32.0f})
            pictures.Keep(Cow, Paint(static_cast<int>(fineness), fineness));
    }
    PaintedPictures pictures(file);
    EXPECT_EQ(pictures.FindNearest(Cow, 20)->fineness, 32);
    EXPECT_EQ(pictures.FindNearest(Cow, 100)->fineness, 64);
    EXPECT_EQ(pictures.FindNearest(Cow, 16)->box, (Rect{{-1, -2}, {3, 4}}));
    EXPECT_EQ(pictures.FindNearest(Cow, 17)->fineness, 32);
    EXPECT_FALSE(pictures.FindNearest(Horse, 16));
}

TEST_F(PaintedPicturesTest, ADamagedFileOnlyCostsThePainting)
{
    IsKnown(Cow);
    IsKnown(Horse);
    const std::string whole = Files::Read(file).content;
    const auto damaged = [&](std::size_t at) {
        std::string text = whole;
        text[at] ^= 1;
        return text;
    };
    for (const std::string& content : {std::string(), std::string("no pictures"), whole.substr(0, whole.size() / 4),
                                       whole.substr(0, whole.size() - 1), damaged(0), damaged(whole.size() - 1)})
    {
        std::ofstream(file, std::ios::binary) << content;
        EXPECT_FALSE(IsKnown(Horse)) << content.size();
        IsKnown(Cow);
        EXPECT_TRUE(IsKnown(Cow) && IsKnown(Horse)) << content.size();
    }
}

TEST_F(PaintedPicturesTest, WhereNothingCanBeWrittenNothingIsKept)
{
    file = folder.GetPath(); // a folder is no file
    EXPECT_FALSE(IsKnown(Cow));
    EXPECT_FALSE(IsKnown(Cow));
}
} // namespace
