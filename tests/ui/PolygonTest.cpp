#include "tests/ui/UiTest.hpp"

#include "engine/ui/polygon/RoundedPolygon.hpp"

namespace
{
std::vector<PolygonCorner> Corners(std::initializer_list<Vector2> anchors, float rounding, bool isPart = false)
{
    std::vector<PolygonCorner> corners;
    for (const Vector2 anchor : anchors)
        corners.push_back({.anchor = anchor, .rounding = rounding, .isPart = isPart, .colour = {}});
    return corners;
}

std::vector<OutlinePoint> Outline(const std::vector<PolygonCorner>& corners, Vector2 size)
{
    std::vector<OutlinePoint> outline;
    BuildOutline(outline, corners, size, {.unitsPerPiece = 10});
    return outline;
}
} // namespace

TEST(PolygonOutline, HasAsManyPointsAsItsCornersAsk)
{
    const struct
    {
        const char* what;
        std::vector<PolygonCorner> corners;
        Vector2 size;
        std::size_t points;
    } cases[] = {
        {"sharp", Corners({{0, 0}, {0, 1}, {1, 1}, {1, 0}}, 0), {100, 100}, 4},
        {"small arcs have four pieces", Corners({{0, 0}, {0, 1}, {1, 1}, {1, 0}}, 10), {100, 100}, 20},
        {"arcs meet at the short sides of a pill", Corners({{0, 0}, {0, 1}, {1, 1}, {1, 0}}, 1, true), {200, 100}, 34},
        {"and all around a circle", Corners({{0, 0}, {0, 1}, {1, 1}, {1, 0}}, 500), {100, 100}, 32},
        {"no arc on a straight edge", Corners({{0, 0}, {0, 0.5}, {0, 1}, {1, 0.5}}, 10), {100, 100}, 16},
        {"the wrong way round", Corners({{1, 0}, {1, 1}, {0, 1}, {0, 0}}, 10), {100, 100}, 0},
        {"bent", Corners({{0, 0}, {0.5, 0.4}, {0, 1}, {1, 1}, {1, 0}}, 10), {100, 100}, 0},
        {"no area", Corners({{0, 0}, {1, 1}}, 10), {100, 100}, 0},
    };
    for (const auto& each : cases)
        EXPECT_EQ(Outline(each.corners, each.size).size(), each.points) << each.what;
}

TEST(PolygonOutline, IsAsEvenAsItsCorners)
{
    const auto outline = Outline(Corners({{0, 0}, {0, 1}, {1, 1}, {1, 0}}, 1, true), {200, 100});
    for (const Vector2 mirror : {Vector2(-1, 1), Vector2(1, -1)})
        for (const OutlinePoint& point : outline)
            EXPECT_TRUE(std::any_of(outline.begin(), outline.end(),
                                    [&](const OutlinePoint& other) {
                                        return glm::distance(point.position * mirror, other.position) < 0.01f &&
                                               glm::distance(point.normal * mirror, other.normal) < 0.01f;
                                    }))
                << point.position.x << ", " << point.position.y;
}

namespace
{
class PolygonTest : public UiTest
{
protected:
    RoundedPolygon& MakePolygon(std::string_view fields)
    {
        return MakeOnCanvas(R"({ "components": { "RectTransform": { "size": [100, 50] }, "Polygon": )" +
                            std::string(fields) + " } }")
            .Get<RoundedPolygon>();
    }
    Rect DrawnBox()
    {
        screen.UpdateLayout();
        const auto vertices = screen.FillList().GetVertices();
        Rect box{vertices.front().at, vertices.front().at};
        for (const Vertex& vertex : vertices)
            box = box.Joined({vertex.at, vertex.at});
        return box;
    }
    PolygonMeshes& meshes = scope.Get<PolygonMeshes>();
};

TEST_F(PolygonTest, BandsLieWhereTheirSettingsSay)
{
    const struct
    {
        const char* fields;
        Rect around; // how far it reaches beyond its rectangle
    } cases[] = {
        {R"({})", {{0.5, 0.5}, {0.5, 0.5}}},
        {R"({ "stroke": { "on": false } })", {{1, 1}, {1, 1}}},
        {R"({ "stroke": { "line": { "width": 4, "position": "Centre" }, "softness": { "width": 0 } } })",
         {{2, 2}, {2, 2}}},
        {R"({ "stroke": { "on": false }, "shadow": { "on": true, "growth": 0, "offset": 5, "angle": 90 } })",
         {{1, 1}, {1, 6}}},
        {R"({ "stroke": { "on": false }, "relief": { "lip": 8 } })", {{1, 1}, {1, 1}}},
    };
    for (const auto& each : cases)
    {
        RoundedPolygon& polygon = MakePolygon(each.fields);
        const Rect box = BoxOf(polygon.GetObject()), drawn = DrawnBox();
        EXPECT_NEAR(glm::distance(drawn.min, box.min - each.around.min), 0, 0.01f) << each.fields;
        EXPECT_NEAR(glm::distance(drawn.max, box.max + each.around.max), 0, 0.01f) << each.fields;
        polygon.GetObject().GetParent()->DestroyNow();
    }
}

TEST_F(PolygonTest, NothingShowsThroughItsSolidBox)
{
    const struct
    {
        const char* fields;
        bool isSolid;
    } cases[] = {
        {R"({ "rounding": 12 })", true},
        {R"({ "rounding": 5, "relief": { "lip": 6 }, "stroke": { "on": false } })", true},
        {R"({ "stroke": { "line": { "width": 8 }, "colour": "00000080" } })", true},
        {R"({ "rounding": 500 })", false},
        {R"({ "body": { "colour": "FFFFFF80" } })", false},
        {R"({ "body": { "on": false } })", false},
    };
    for (const auto& each : cases)
    {
        RoundedPolygon& polygon = MakePolygon(each.fields);
        screen.UpdateLayout();
        DrawList& list = screen.FillList();
        std::vector<std::uint32_t> indices(list.CountIndices());
        list.WriteIndices(indices.data(), 0);
        const auto vertices = list.GetVertices();
        const auto isCovered = [&](Vector2 place) {
            for (std::size_t i = 0; i < indices.size(); i += 3)
            {
                const Vertex &a = vertices[indices[i]], &b = vertices[indices[i + 1]], &c = vertices[indices[i + 2]];
                const float sides[] = {Cross(b.at - a.at, place - a.at), Cross(c.at - b.at, place - b.at),
                                       Cross(a.at - c.at, place - c.at)};
                const auto [least, most] = std::ranges::minmax(sides);
                if ((least >= 0 || most <= 0) && std::min({a.colour.a, b.colour.a, c.colour.a}) == 255)
                    return true;
            }
            return false;
        };
        const Rect box = screen.FindSolidBox();
        EXPECT_EQ(!box.IsEmpty(), each.isSolid) << each.fields;
        for (const float x : {0.0f, 0.3f, 1.0f})
            for (const float y : {0.0f, 0.3f, 1.0f})
                EXPECT_TRUE(!each.isSolid || isCovered(box.min + Vector2(x, y) * box.GetSize())) << each.fields;
        polygon.GetObject().GetParent()->DestroyNow();
    }
}

TEST_F(PolygonTest, ThoseThatLookAlikeShareAMesh)
{
    RoundedPolygon& first = MakePolygon(R"({ "rounding": 10 })");
    RoundedPolygon& second = MakePolygon(R"({ "rounding": 10, "shadow": { "colour": "FF0000" } })"); // which is off
    DrawnBox();
    EXPECT_EQ(meshes.Count(), 1u);

    second.SetRounding(12);
    DrawnBox();
    EXPECT_EQ(meshes.Count(), 2u);
    first.GetObject().DestroyNow();
    second.GetObject().DestroyNow();
    EXPECT_EQ(meshes.Count(), 0u);
}
} // namespace
