#include "engine/text/TextLayout.hpp"
#include "engine/text/DistanceField.hpp"
#include "engine/text/Fonts.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
class TextLayoutTest : public testing::Test
{
protected:
    void Arrange(std::string_view text, const TextFormat& format, Vector2 room)
    {
        layout.SetText(text, font);
        layout.Arrange(format, room);
    }
    // The box around all that would be drawn.
    Rect GetDrawn(const TextPaint& paint = {})
    {
        std::vector<Vertex> quads;
        layout.Draw(paint, pages, quads);
        Rect drawn{Vector2(1e9f), Vector2(-1e9f)};
        for (const Vertex& vertex : quads)
            drawn = drawn.Joined({vertex.at, vertex.at});
        return drawn;
    }
    std::size_t CountDrawn(const TextPaint& paint)
    {
        std::vector<Vertex> quads;
        layout.Draw(paint, pages, quads);
        return quads.size() / 4;
    }

    Fonts fonts;
    Font& font = fonts.Get(Fonts::Texts);
    AtlasPages pages;
    TextLayout layout;
    static constexpr float Line = 25; // of this font, at size 20
};

TEST_F(TextLayoutTest, BreaksLinesWhereTheLanguageAllowsIt)
{
    struct Case
    {
        const char* text;
        float width;
        std::size_t lines;
    };
    const Case cases[] = {
        {"", 100, 0},
        {"one line", 500, 1},
        {"first\nsecond\n\nfourth\n", 500, 4},
        {"several words that wrap", 100, 3},
        {"Indivisible", 10, 1},
        {"level 2", 10, 1},                                        // a number at the end is never alone
        {"12\u00A0450 coins", 70, 2},                              // a no-break space holds
        {"<color=red>halfcoloured</color>words stay whole", 1, 3}, // so do words in two inks
        {"\u4E00\u4E8C\u4E09", 20, 3},
    };
    for (const Case& c : cases)
    {
        Arrange(c.text, {}, {c.width, 100});
        EXPECT_EQ(layout.CountLines(), c.lines) << c.text;
        EXPECT_NEAR(layout.GetBox().GetSize().y, Line * static_cast<float>(c.lines), 0.01f) << c.text;
        EXPECT_NEAR(layout.Measure({}, c.width).y, layout.GetBox().GetSize().y, 0.01f) << c.text;
    }
}

TEST_F(TextLayoutTest, FitsExactlyTheRoomItAskedFor)
{
    for (const char* text : {"Felling Axe", "Ready to craft, dear rancher", "410 / 500"})
        for (float size = 10; size < 50; size += 1.7f)
        {
            TextFormat format{size};
            layout.SetText(text, font);
            layout.Arrange(format, layout.Measure(format));
            EXPECT_EQ(layout.CountLines(), 1u) << text << size;
        }
}

TEST_F(TextLayoutTest, ShrinksUntilItFitsButNotBelowTheSmallestSize)
{
    const TextFormat format{30, 12};
    Arrange("A longer title", format, {1000, 100});
    EXPECT_EQ(layout.GetFontSize(), 30);

    Arrange("A longer title", format, {120, 40});
    EXPECT_GT(layout.GetFontSize(), 12);
    EXPECT_LT(layout.GetFontSize(), 30);
    EXPECT_LE(layout.GetBox().GetSize().x, 120.1f);
    EXPECT_LE(layout.GetBox().GetSize().y, 40.1f);

    Arrange("A longer title", format, {10, 10});
    EXPECT_EQ(layout.GetFontSize(), 12);
}

TEST_F(TextLayoutTest, AlignsInItsRoom)
{
    const Vector2 room{200, 100};
    const float rim = 20 * Font::FieldReach / Font::FieldSize; // clear, around each letter
    const auto drawn = [&](TextAlign align, TextPlace place) {
        Arrange("H", {20, 0, 1, align, place}, room);
        const Rect letters = GetDrawn().Grown(-rim), box = layout.GetBox().Grown(1);
        EXPECT_TRUE(box.Contains(letters.min) && box.Contains(letters.max));
        return letters;
    };
    EXPECT_NEAR(drawn(TextAlign::Left, TextPlace::Top).min.x, 0, 3);
    EXPECT_NEAR(drawn(TextAlign::Right, TextPlace::Top).max.x, 200, 3);
    const Rect middle = drawn(TextAlign::Centre, TextPlace::Middle);
    EXPECT_NEAR(middle.GetCentre().x, 100, 0.5f);
    EXPECT_NEAR(middle.GetCentre().y, 50, 0.5f);
    EXPECT_NEAR(drawn(TextAlign::Left, TextPlace::Bottom).min.y, font.GetDescent() * 20, 1);
}

TEST_F(TextLayoutTest, TypesItselfCharacterByCharacterInItsPlace)
{
    Arrange("\u00C4 <color=red>ox</color> <sprite=\"Coins\" index=0>!", {}, {500, 30});
    EXPECT_EQ(layout.CountCharacters(), 7u);
    const std::size_t letters[] = {0, 1, 1, 2, 3, 3, 3, 4};
    for (std::size_t i = 0; i < std::size(letters); ++i)
    {
        TextPaint paint;
        paint.characters = i;
        EXPECT_EQ(CountDrawn(paint), letters[i]) << i;
        EXPECT_EQ(layout.GetPictures(paint).size(), i > 5 ? 1u : 0u) << i;
    }
    EXPECT_EQ(layout.GetPictures({})[0].name, "Coins");
}

TEST(Fonts, AMissingFontIsSaidOnceAndAnotherStandsIn)
{
    Fonts fonts;
    Font& stranger = fonts.Get("Nowhere Bold");
    EXPECT_EQ(&stranger, &fonts.Get(Fonts::Texts));
    EXPECT_EQ(&stranger, &fonts.Get("Nowhere Bold"));
    EXPECT_EQ(TakeLog().size(), 1u);

    Font none("nowhere.ttf"); // if even that one is missing, texts are invisible and the game goes on
    TextLayout layout;
    layout.SetText("a text", none);
    layout.Arrange({}, {100, 100});
    AtlasPages pages;
    std::vector<Vertex> quads;
    layout.Draw({}, pages, quads);
    EXPECT_TRUE(quads.empty());
}

TEST(DistanceField, TellsHowFarTheEdgeIs)
{
    Contours ring; // 16 by 16, with a hole of 4 by 4 that turns the other way
    ring.Begin({0, 0});
    for (const Vector2 corner : {Vector2(0, 16), Vector2(16, 16), Vector2(16, 0), Vector2(0, 0)})
        ring.LineTo(corner);
    ring.Begin({6, 6});
    for (const Vector2 corner : {Vector2(10, 6), Vector2(10, 10), Vector2(6, 10), Vector2(6, 6)})
        ring.LineTo(corner);
    const auto field = DistanceField::From(ring, {-4, -4}, 24, 24, 4);
    const auto at = [&](int x, int y) {
        return field.pixels[(23 - (y + 4)) * 24 + x + 4];
    };
    const float perPixel = 127.0f / 4;
    EXPECT_NEAR(at(0, 8), DistanceField::Edge + 0.5f * perPixel, 1);
    EXPECT_NEAR(at(2, 8), DistanceField::Edge + 2.5f * perPixel, 1);
    EXPECT_NEAR(at(-1, 8), DistanceField::Edge - 0.5f * perPixel, 1);
    EXPECT_NEAR(at(8, 8), DistanceField::Edge - 1.5f * perPixel, 1);
    EXPECT_NEAR(at(-3, -3), DistanceField::Edge - 3.5355f * perPixel, 1);
    EXPECT_LE(at(-4, 18), 1);
}
} // namespace
