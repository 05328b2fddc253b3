/*
 * Checks what the UI hands over for drawing, read back as vertices, indices and batches and
 * measured by area, place, colour and texture. Draw lays out the screen and fills its list with
 * the help of what is kept between frames, while DrawAfresh marks that as stale first, so that the
 * two can be compared. Canvases in the world go into lists apart from the screen's. The last test
 * has a window made ready before it is shown.
 */
#include "tests/ui/UiTest.hpp"

#include "engine/ui/Backstage.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"
#include "tests/support/MainThread.hpp"

#include <random>

namespace
{
class UiDrawing : public UiTest
{
protected:
    // Holds copies, since the next FillList may change the screen's list while an earlier Picture
    // is still to be compared.
    struct Picture
    {
        std::vector<Vertex> vertices;
        std::vector<std::uint32_t> indices;
        std::vector<DrawList::Batch> batches;
    };
    Picture Draw()
    {
        screen.UpdateLayout();
        DrawList& list = screen.FillList();
        // WriteIndices writes through a bare pointer, so the room has to be there beforehand.
        std::vector<std::uint32_t> indices(list.CountIndices());
        const auto batches = list.WriteIndices(indices.data(), 0);
        return {{list.GetVertices().begin(), list.GetVertices().end()},
                std::move(indices),
                {batches.begin(), batches.end()}};
    }
    // The same, with everything worked out anew.
    Picture DrawAfresh()
    {
        // Three kinds of kept work are thrown away: where things are, what they look like and in
        // which order they come. If the UI came to keep anything else, it would need marking here
        // too, or the comparison would be between old and old.
        world.ForEach<RectTransform>([](RectTransform& rect) { rect.MarkLayoutDirty(); });
        world.ForEach<Graphic>([](Graphic& graphic) { graphic.MarkVerticesDirty(); });
        screen.MarkOrderDirty();
        return Draw();
    }
};

TEST_F(UiDrawing, MasksGroupsAndOrderHoldForAllBelow)
{
    // The blue of each colour serves as the picture's number. Number 4 lies 500 aside, outside the
    // mask of 50, and must not be drawn at all.
    GameObject& root = MakeOnCanvas(R"({
        "components": { "CanvasGroup": { "alpha": 0.5 } },
        "children": [
            { "name": "Above", "components": { "Canvas": { "order": 1 } },
              "children": [ { "components": { "Image": { "colour": "#000001" } } } ] },
            { "name": "Window", "components": { "RectTransform": { "size": [50, 50] }, "RectMask": {} },
              "children": [
                { "components": { "Image": { "colour": "#000002" }, "CanvasGroup": { "alpha": 0.5 } } },
                { "components": { "Image": { "colour": "#000003", "maskable": false } } },
                { "at": [500, 0], "components": { "Image": { "colour": "#000004" } } } ] } ] })");
    const auto drawn = Draw();
    std::vector<int> order, opacity;
    // A picture takes six indices, two triangles, so the first of each six stands for it.
    for (std::size_t i = 0; i < drawn.indices.size(); i += 6)
    {
        order.push_back(drawn.vertices[drawn.indices[i]].colour.b);
        opacity.push_back(drawn.vertices[drawn.indices[i]].colour.a);
    }
    // Number 1 is in the first child, but the canvas there has order 1, so it comes last.
    EXPECT_EQ(order, (std::vector{2, 3, 1}));
    // Half of 255 is 127.5, cut to 127. Number 2 has a group of its own within the root's, so 0.25
    // * 255 = 63.75 is cut to 63. The root's half also reaches number 1 through the nested canvas.
    EXPECT_EQ(opacity, (std::vector{63, 127, 127}));
    ASSERT_EQ(drawn.batches.size(), 2u);
    EXPECT_EQ(drawn.batches[0].look.clip, BoxOf(*root.FindChild("Window")));
    EXPECT_EQ(drawn.batches[1].look.clip, std::nullopt);
}

TEST_F(UiDrawing, PicturesCoverWhatTheyAreToldTo)
{
    // The box is where the picture must lie, the area how much of it is covered. Filling 0.625
    // counter-clockwise goes 225 degrees from the top: the left half, 5000, and an eighth more,
    // 1250, as far as the lower right corner, so the box is already the whole square. An axe that
    // keeps its shape in 100 by 40 is 40 by 40, centred from 30 to 70 unless align says otherwise.
    const struct
    {
        const char* image;
        float area;
        Rect box;
        Vector2 size{100, 100};
    } cases[] = {
        {R"({})", 10000, {{0, 0}, {100, 100}}},
        {R"({ "kind": "Filled", "fillAmount": 0.25 })", 2500, {{0, 0}, {25, 100}}},
        {R"({ "kind": "Filled", "fillAmount": 0.25, "fillWay": "Down" })", 2500, {{0, 75}, {100, 100}}},
        {R"({ "kind": "Filled", "fillAmount": 0.25, "fillWay": "Clockwise" })", 2500, {{50, 50}, {100, 100}}},
        {R"({ "kind": "Filled", "fillAmount": 0.625, "fillWay": "CounterClockwise" })", 6250, {{0, 0}, {100, 100}}},
        {R"({ "kind": "Filled", "fillAmount": 0 })", 0, {}},
        {R"({ "kind": "Tiled", "sprite": "icon-axe" })", 10000, {{0, 0}, {100, 100}}},
        {R"({ "sprite": "icon-axe", "keepsShape": true })", 1600, {{30, 0}, {70, 40}}, {100, 40}},
        {R"({ "sprite": "icon-axe", "keepsShape": true, "align": [0, 0] })", 1600, {{0, 0}, {40, 40}}, {40, 100}},
    };
    for (const auto& c : cases)
    {
        GameObject& image = MakeOnCanvas(std::string(R"({ "components": { "RectTransform":
            { "anchors": "bottom left", "pivot": [0, 0] }, "Image": )") +
                                         c.image + "} }");
        image.Get<RectTransform>().SetSize(c.size);
        const auto drawn = Draw();
        float area = 0;
        // Inside out at first, so that the first corner joined to it sets both ends.
        Rect box{Vector2(1e9f), Vector2(-1e9f)};
        for (std::size_t i = 0; i < drawn.indices.size(); i += 3)
        {
            const Vector2 a = drawn.vertices[drawn.indices[i]].at, b = drawn.vertices[drawn.indices[i + 1]].at - a,
                          d = drawn.vertices[drawn.indices[i + 2]].at - a;
            // Half the cross product without its sign, so the winding does not matter. Whatever is
            // drawn twice counts twice, which the box alone would not show.
            area += std::abs(b.x * d.y - b.y * d.x) / 2;
            for (const Vector2 corner : {a, a + b, a + d})
                box = box.Joined({corner, corner});
        }
        EXPECT_NEAR(area, c.area, 100) << c.image;
        // With a fillAmount of 0 there may be no corner at all, and the box would still be inside
        // out.
        if (c.area > 0)
        {
            EXPECT_LT(glm::distance(box.min, c.box.min) + glm::distance(box.max, c.box.max), 3) << c.image;
        }
        // Takes the parent away with the picture, or the next case would measure both.
        image.GetParent()->DestroyNow();
    }
}

TEST_F(UiDrawing, ACanvasInTheWorldIsSeenAndTouchedThere)
{
    // 100 by 50 at a scale of 0.01 is 1 by 0.5 around [5, 5], so the lower left corner is at [4.5,
    // 4.75].
    GameObject& sign = Make(R"({ "at": [5, 5], "scale": 0.01, "components": { "Canvas": { "inWorld": true } },
        "children": [ { "components": { "RectTransform": { "size": [100, 50] }, "Image": {} } } ] })");
    // Lies at x 50, beyond the 20 that are shown, so it must add nothing to the sign's four
    // vertices.
    Make(R"({ "at": [50, 5], "scale": 0.01, "components": { "Canvas": { "inWorld": true }, "Image": {} } })");
    screen.UpdateLayout();
    const auto vertices = screen.FillWorldList({{0, 0}, {20, 11.25f}}).GetVertices();
    ASSERT_EQ(vertices.size(), 4u);
    EXPECT_LT(glm::distance(vertices[0].at, Vector2(4.5f, 4.75f)), 0.001f);
    // The touch is given with 64 to a unit of the world. The sign ends at y 5.25, so the one at y
    // 6 misses it.
    EXPECT_EQ(screen.FindAt(Vector2(5, 5) * 64.0f), (std::vector{sign.GetChildren()[0]}));
    EXPECT_TRUE(screen.FindAt(Vector2(5, 6) * 64.0f).empty());
    EXPECT_TRUE(screen.FillList().IsEmpty());
}

TEST_F(UiDrawing, WhatIsWrittenOnTheGroundIsDrawnWithTheWorld)
{
    Make(R"({ "at": [5, 5], "scale": 0.01, "components": { "Canvas": { "inWorld": true, "order": -5 } },
        "children": [ { "components": { "RectTransform": { "size": [100, 50] }, "Image": {} } } ] })");
    screen.UpdateLayout();
    const Rect shown{{0, 0}, {20, 11.25f}};
    DrawList world;
    // With order -5 the canvas goes into the world's list here, and FillWorldList, which drew the
    // sign in the test above, has to leave it out.
    screen.AddGround(shown, world);
    EXPECT_EQ(world.CountVertices(), 4u);
    EXPECT_TRUE(screen.FillWorldList(shown).IsEmpty()) << "or it would lie over whoever rides there";
}

// Between two levels, pictures that nobody sees make room for others.
TEST_F(UiDrawing, WhatWasAwayWhilePicturesMovedHasItsOwnAgain)
{
    GameObject& icon = MakeOnCanvas(
        R"({ "components": { "RectTransform": { "size": [64, 64] }, "Image": { "sprite": "icon-axe" } } })");
    Draw();
    // While the icon is off, its picture may be given up and the paw take the room. The vertices
    // from the first Draw could then point at a place that is no longer the icon's.
    icon.SetActive(false);
    sprites.ForgetUnused();
    sprites.ForgetUnused();
    sprites.Find("icon-paw").Show(64);
    Draw();
    icon.SetActive(true);
    const auto kept = Draw(), afresh = DrawAfresh();
    ASSERT_EQ(kept.vertices.size(), 4u);
    EXPECT_EQ(kept.vertices[0].texture, afresh.vertices[0].texture);
}

// Whatever is done to a screen, what is kept from the frame before must look as if it had been drawn anew.
TEST_F(UiDrawing, KeptListsLookLikeNewOnes)
{
    GameObject& root = MakeOnCanvas(R"({
        "components": { "RectTransform": { "size": [300, 300] }, "RectMask": {} },
        "children": [ { "name": "List", "components": { "RectTransform": { "anchors": "wide top", "pivot": [0.5, 1],
            "size": [0, 0], "fitsHeight": true }, "Stack": { "spacing": 3 } } } ] })");
    constexpr std::string_view Cell = R"({
        "components": { "Stack": { "vertical": false }, "CanvasGroup": {}, "Image": { "colour": "#FFF5DC" } },
        "children": [
            { "name": "Icon", "components": { "RectTransform": { "size": [30, 30] },
                "Image": { "sprite": "icon-axe", "kind": "Filled", "fillWay": "Clockwise" } } },
            { "name": "Text", "components": { "LayoutElement": { "widthShare": 1 }, "Text": { "text": "Axe" } } },
            { "name": "Note", "components": { "Stack": {},
                "RectTransform": { "standsAside": true, "anchors": "wide", "size": [0, 99] } },
              "children": [ { "components": { "Text": { "text": "words enough for two or three lines" } } },
                            { "components": { "Image": {} } } ] } ] })";
    GameObject& list = *root.FindChild("List");
    for (int i = 0; i < 12; ++i)
        Make(Cell, &list);

    // The seed is fixed, so a failing step can be reached again. mt19937 gives the same numbers
    // with each standard library, which the standard distributions need not do, hence the plain
    // remainder.
    std::mt19937 random(7);
    const auto choose = [&](std::size_t count) {
        return static_cast<int>(random() % count);
    };
    constexpr const char* Texts[] = {"Axe", "Pan", "A much longer text that takes several lines", ""};
    for (int step = 0; step < 300; ++step)
    {
        const auto cells = list.GetChildren();
        GameObject& cell = *cells[static_cast<std::size_t>(choose(cells.size()))];
        // Destroy leaves a cell among the children until DestroyDying runs. A step that picks such
        // a cell clears the dying away and does nothing else.
        if (cell.IsDying())
        {
            world.DestroyDying();
            continue;
        }
        switch (choose(13))
        {
        case 0:
            cell.FindChild("Text")->Get<UiText>().SetText(Texts[choose(4)]);
            break;
        case 1:
            cell.FindChild("Text")->Get<UiText>().SetFontSize(static_cast<float>(10 + choose(20)));
            break;
        case 2:
            cell.FindChild("Text")->Get<UiText>().SetVisibleCharacters(choose(5));
            break;
        case 3:
            // Eighths from 0 to 8, so that both empty and full come up.
            cell.FindChild("Icon")->Get<UiImage>().SetFillAmount(static_cast<float>(choose(9)) / 8);
            break;
        case 4:
            cell.FindChild("Icon")->Get<RectTransform>().SetSize(Vector2(20 + choose(20)));
            break;
        case 5:
            cell.SetActive(!cell.IsActive());
            break;
        case 6:
            cell.SetSiblingIndex(choose(cells.size()));
            break;
        case 7:
            cell.Get<CanvasGroup>().SetAlpha(static_cast<float>(choose(3)) / 2);
            break;
        case 8:
            cell.Get<UiImage>().SetColour(Colour::FromHex(random() & 0xFFFFFF));
            break;
        case 9:
            list.SetLocalPosition({0, 150 + choose(400)});
            break;
        case 10:
            root.SetLocalScale(Vector2(1 + choose(3)));
            break;
        case 11:
            root.Get<RectTransform>().SetSize({200 + choose(3) * 50, 200 + choose(3) * 50});
            break;
        default:
            // Above 8 cells one goes, otherwise one comes, starting from the 12 made before. The
            // cast gives both branches the type void.
            cells.size() > 8 ? cell.Destroy() : void(Make(Cell, &list));
        }
        if (choose(3) == 0) // several changes may fall in one frame
            continue;
        // The kept picture has to be drawn first. DrawAfresh leaves everything up to date, and a
        // Draw after it would have nothing old left to get wrong.
        const auto kept = Draw(), afresh = DrawAfresh();
        ASSERT_EQ(kept.indices, afresh.indices) << step;
        ASSERT_EQ(kept.batches.size(), afresh.batches.size()) << step;
        ASSERT_EQ(kept.vertices.size(), afresh.vertices.size()) << step;
        for (std::size_t i = 0; i < kept.vertices.size(); ++i)
        {
            // Places may differ by a rounding, colours and textures may not.
            ASSERT_LT(glm::distance(kept.vertices[i].at, afresh.vertices[i].at), 0.01f) << step;
            ASSERT_EQ(kept.vertices[i].colour, afresh.vertices[i].colour) << step;
            ASSERT_EQ(kept.vertices[i].texture, afresh.vertices[i].texture) << step;
        }
    }
}
} // namespace

TEST_F(UiDrawing, WhatIsReadyBackstageAppearsWithoutWaitingForItsPictures)
{
    MainThread main;
    scope.BindExisting(main.calls);
    scope.BindExisting(main.worker);
    auto& backstage = scope.Bind<Backstage>();
    scope.Compose();
    // At alpha 0 the window is not drawn, so its picture is still unpainted when Prepare is
    // called, which the ASSERT below makes sure of.
    GameObject& window = MakeOnCanvas(R"({
        "components": { "RectTransform": { "size": [200, 200] }, "CanvasGroup": { "alpha": 0 } },
        "children": [{ "components": { "RectTransform": { "size": [90, 90] }, "Image": { "sprite": "icon-coins" } } },
                     { "components": { "RectTransform": { "size": [90, 40] }, "Text": { "text": "Howdy" } } }] })");
    Step();
    screen.FillList();
    const Sprite& coins = sprites.Find("icon-coins");
    ASSERT_FALSE(coins.IsPainted());

    EXPECT_TRUE(main.Await(backstage.Prepare(&window)).IsResolved());
    EXPECT_TRUE(coins.IsPainted());
    EXPECT_EQ(screen.FillList().CountVertices(), 0u);
    window.Get<CanvasGroup>().SetAlpha(1);
    // The coins take 4 vertices and a single letter would bring them to 8, so more than 8 means
    // that the text is there too, in the first list after the alpha changed.
    EXPECT_GT(screen.FillList().CountVertices(), 8u);
    EXPECT_FALSE(coins.IsComing()); // what came fits
}
