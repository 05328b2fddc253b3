#include "engine/render/PaintedPictures.hpp"

#include "engine/platform/Files.hpp"
#include "tests/support/TemporaryFolder.hpp"

#include <gtest/gtest.h>

#include <fstream>

namespace
{
constexpr std::uint64_t CowKey = 7, HorseKey = 8;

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
            pictures.Keep(CowKey, Paint(static_cast<int>(fineness), fineness));
    }
    PaintedPictures pictures(file);
    EXPECT_EQ(pictures.FindNearest(CowKey, 20)->fineness, 32);
    EXPECT_EQ(pictures.FindNearest(CowKey, 100)->fineness, 64);
    EXPECT_EQ(pictures.FindNearest(CowKey, 16)->box, (Rect{{-1, -2}, {3, 4}}));
    EXPECT_EQ(pictures.FindNearest(CowKey, 17)->fineness, 32);
    EXPECT_FALSE(pictures.FindNearest(HorseKey, 16));
}

TEST_F(PaintedPicturesTest, ADamagedFileOnlyCostsThePainting)
{
    IsKnown(CowKey);
    IsKnown(HorseKey);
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
        EXPECT_FALSE(IsKnown(HorseKey)) << content.size();
        IsKnown(CowKey);
        EXPECT_TRUE(IsKnown(CowKey) && IsKnown(HorseKey)) << content.size();
    }
}

TEST_F(PaintedPicturesTest, WhereNothingCanBeWrittenNothingIsKept)
{
    file = folder.GetPath(); // a folder is no file
    EXPECT_FALSE(IsKnown(CowKey));
    EXPECT_FALSE(IsKnown(CowKey));
}
} // namespace
