#include "tests/ui/UiTest.hpp"

#include "engine/ui/UiText.hpp"

namespace
{
using UiLayout = UiTest;

Rect Box(float left, float bottom, float width, float height)
{
    return Rect::FromSize({left, bottom}, {width, height});
}

void ExpectBox(const Rect& box, const Rect& expected, std::string_view what)
{
    for (const auto& [a, b] : {std::pair(box.min, expected.min), std::pair(box.max, expected.max)})
        EXPECT_LT(glm::distance(a, b), 0.01f)
            << what << ": " << box.min.x << ' ' << box.min.y << ' ' << box.GetWidth() << " x " << box.GetHeight();
}

TEST_F(UiLayout, AnchorsHoldARectangleInItsParent)
{
    const struct
    {
        const char* text;
        Rect expected, inWiderParent;
    } cases[] = {
        {R"("anchors": "centre", "size": [100, 50])", Box(150, 75, 100, 50), Box(250, 75, 100, 50)},
        {R"("anchors": "top right", "pivot": [1, 1], "size": [100, 50])", Box(300, 150, 100, 50),
         Box(500, 150, 100, 50)},
        {R"("anchors": "wide bottom", "size": [-20, 30])", Box(10, -15, 380, 30), Box(10, -15, 580, 30)},
        {R"("anchors": "fill", "margins": [1, 2, 3, 4])", Box(1, 2, 396, 194), Box(1, 2, 596, 194)},
        {R"("anchors": "top right", "size": [10, 20], "margins": [0, 0, 3, 4])", Box(387, 176, 10, 20),
         Box(587, 176, 10, 20)},
        {R"("anchors": [0.25, 0, 0.5, 1], "size": [0, 0])", Box(100, 0, 100, 200), Box(150, 0, 150, 200)},
    };
    for (const auto& c : cases)
    {
        GameObject& parent = MakeOnCanvas(R"({ "components": { "RectTransform":
            { "anchors": "bottom left", "pivot": [0, 0], "size": [400, 200] } } })");
        GameObject& child = Make(std::string(R"({ "components": { "RectTransform": { )") + c.text + " } } }", &parent);
        ExpectBox(BoxOf(child), c.expected, c.text);
        parent.Get<RectTransform>().SetSize({600, 200});
        ExpectBox(BoxOf(child), c.inWiderParent, c.text);
    }
}

TEST_F(UiLayout, MovingTheObjectIsMovingItsRectangle)
{
    GameObject& parent = MakeOnCanvas(R"({ "components": { "RectTransform": { "size": [400, 200] } } })");
    GameObject& child =
        Make(R"({ "at": [-30, 5], "components": { "RectTransform": { "anchors": "right" } } })", &parent);
    auto& rect = child.Get<RectTransform>();
    EXPECT_EQ(rect.GetAnchoredPosition(), Vector2(-30, 5));

    child.SetPosition(child.GetPosition() + Vector2(10, 0));
    EXPECT_EQ(rect.GetAnchoredPosition(), Vector2(-20, 5));
    parent.Get<RectTransform>().SetSize({500, 200});
    EXPECT_EQ(child.GetLocalPosition(), Vector2(230, 5));

    rect.SetOffsets({-50, 0}, {-10, 20});
    EXPECT_EQ(rect.GetSize(), Vector2(40, 20));
    EXPECT_EQ(rect.GetOffsetMin(), Vector2(-50, 0));

    GameObject& other = MakeOnCanvas(R"({ "components": { "RectTransform": { "size": [100, 100] } } })");
    const Vector2 place = child.GetPosition();
    child.SetParent(&other, true);
    EXPECT_LT(glm::distance(child.GetPosition(), place), 0.001f);
    other.Get<RectTransform>().SetSize({120, 100});
    EXPECT_LT(glm::distance(child.GetPosition(), place + Vector2(10, 0)), 0.001f);
}

TEST_F(UiLayout, AStackGrowsWithItsTextsAndCanBeReadAtOnce)
{
    GameObject& stack = MakeOnCanvas(R"({
        "components": { "RectTransform": { "size": [120, 0], "fitsHeight": true },
                        "Stack": { "spacing": 5, "padding": [10, 3, 10, 4] } },
        "children": [ { "name": "Text", "components": { "Text": { "text": "short", "size": 20 } } },
                      { "name": "Picture", "components": { "RectTransform": { "size": [1, 40] }, "Image": {} } } ] })");
    auto& rect = stack.Get<RectTransform>();
    rect.UpdateLayout();
    EXPECT_FLOAT_EQ(rect.GetSize().y, 3 + 25 + 5 + 40 + 4);

    stack.FindChild("Text")->Get<UiText>().SetText("a text that is wrapped into lines");
    rect.UpdateLayout();
    EXPECT_FLOAT_EQ(rect.GetSize().y, 3 + 4 * 25 + 5 + 40 + 4);
    const Rect picture = BoxOf(*stack.FindChild("Picture")), all = BoxOf(stack);
    ExpectBox(picture, Box(all.min.x + 10, all.min.y + 3, 100, 40), "below the text");

    stack.FindChild("Text")->SetActive(false);
    rect.UpdateLayout();
    EXPECT_FLOAT_EQ(rect.GetSize().y, 3 + 40 + 4);

    stack.FindChild("Picture")->Destroy();
    rect.UpdateLayout();
    EXPECT_FLOAT_EQ(rect.GetSize().y, 3 + 4);
}

TEST_F(UiLayout, ARowSharesItsRoom)
{
    const struct
    {
        float width;
        std::array<float, 3> widths;
    } cases[] = {
        {400, {100, 240, 60}}, // the second takes what is left
        {200, {100, 40, 60}},
        {120, {50, 40, 30}}, // the others shrink towards their least
        {40, {0, 40, 0}},
    };
    GameObject& row = MakeOnCanvas(R"({
        "components": { "RectTransform": { "size": [400, 50] }, "Stack": { "vertical": false } },
        "children": [
            { "components": { "LayoutElement": { "leastWidth": 0, "preferredWidth": 100 } } },
            { "components": { "LayoutElement": { "leastWidth": 40, "preferredWidth": 40, "widthShare": 1 } } },
            { "components": { "LayoutElement": { "leastWidth": 0, "preferredWidth": 60 } } },
            { "components": { "RectTransform": { "standsAside": true, "size": [7, 7] } } } ] })");
    for (const auto& c : cases)
    {
        row.Get<RectTransform>().SetSize({c.width, 50});
        row.Get<RectTransform>().UpdateLayout();
        float left = BoxOf(row).min.x;
        for (int i = 0; i < 3; ++i)
        {
            ExpectBox(BoxOf(*row.GetChildren()[i]), Box(left, BoxOf(row).min.y, c.widths[i], 50), "part of a row");
            left += c.widths[i];
        }
        EXPECT_EQ(row.GetChildren()[3]->Get<RectTransform>().GetSize(), Vector2(7));
    }
}

TEST_F(UiLayout, AGridFillsRowsOrColumns)
{
    const struct
    {
        const char* grid;
        int count;
        Vector2 size, last; // of the grid, and where the last cell's lower left corner is in it
    } cases[] = {
        {R"("columns": 3)", 7, {32, 32}, {0, 0}}, {R"("rows": 2, "columnFirst": true)", 5, {32, 21}, {22, 11}},
        {R"("rows": 2)", 5, {32, 21}, {11, 0}},   {R"("columns": 2, "padding": [1, 2, 3, 4])", 2, {25, 16}, {12, 2}},
        {R"("columns": 2)", 0, {21, 0}, {}},
    };
    for (const auto& c : cases)
    {
        GameObject& grid = MakeOnCanvas(std::string(R"({ "components": { "RectTransform": { "fitsWidth": true,
            "fitsHeight": true }, "Grid": { "cell": [10, 10], "spacing": [1, 1], )") +
                                        c.grid + " } } }");
        for (int i = 0; i < c.count; ++i)
            Make(R"({ "components": { "Image": {} } })", &grid);
        grid.Get<RectTransform>().UpdateLayout();
        EXPECT_EQ(grid.Get<RectTransform>().GetSize(), c.size) << c.grid;
        if (c.count > 0)
            ExpectBox(BoxOf(*grid.GetChildren().back()), Rect::FromSize(BoxOf(grid).min + c.last, {10, 10}), c.grid);
    }
}

TEST_F(UiLayout, ACanvasKeepsItsReferenceAreaOnEveryScreen)
{
    GameObject& panel = MakeOnCanvas(R"({ "components": { "RectTransform": { "size": [1280, 720] } } })");
    GameObject& corner = Make(R"({ "components": { "RectTransform": { "anchors": "top left", "pivot": [0, 1],
        "size": [10, 10] } } })",
                              panel.GetParent());
    for (const Vector2 size : {Vector2(1280, 720), Vector2(1024, 768), Vector2(2400, 1080), Vector2(640, 360)})
    {
        screen.SetSize(size);
        const Rect box = BoxOf(panel).Grown(-0.01f);
        EXPECT_TRUE(screen.GetBox().Contains(box.min) && screen.GetBox().Contains(box.max)) << size.x;
        const float scale = panel.GetParent()->Get<Canvas>().GetScaleFactor();
        ExpectBox(BoxOf(corner), Box(0, size.y - 10 * scale, 10 * scale, 10 * scale), "corner");
    }
}
} // namespace
