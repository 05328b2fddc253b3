#include "engine/base/Clocks.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/CullingGroup.hpp"
#include "engine/render/Display.hpp"
#include "engine/render/DrawGroup.hpp"
#include "engine/render/EllipseLine.hpp"
#include "engine/render/GroundScatter.hpp"
#include "engine/render/GroundShape.hpp"
#include "engine/render/Line.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/render/PictureCamera.hpp"
#include "engine/render/RenderTypes.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/Stirrer.hpp"
#include "engine/render/Trail.hpp"
#include "engine/render/Wall.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/World.hpp"
#include "tests/support/Colours.hpp"
#include "tests/support/TemporaryFolder.hpp"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace
{
// One unit wide and high around the pivot, in one colour or in two halves.
std::string MakeHalvedDrawings(const TemporaryFolder& folder)
{
    const auto write = [&](const char* name, const char* left, const char* right) {
        std::ofstream(folder / name) << R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="-64 -64 128 128">)"
                                     << R"(<rect x="-64" y="-64" width="64" height="128" fill=")" << left << R"("/>)"
                                     << R"(<rect x="0" y="-64" width="64" height="128" fill=")" << right
                                     << R"("/></svg>)";
    };
    write("red.svg", "#FF0000", "#FF0000");
    write("green.svg", "#00FF00", "#00FF00");
    write("blue.svg", "#0000FF", "#0000FF");
    write("red-green.svg", "#FF0000", "#00FF00");
    return folder.GetPath();
}

// A window of 64 by 64 pixels that shows the world from (-1, -1) to (1, 1).
class WorldDrawing : public testing::Test
{
protected:
    WorldDrawing()
    {
        AddRenderTypes(types);
        scope.BindExisting(display);
        scope.BindExisting(pages);
        scope.BindExisting(renderer);
        scope.BindExisting(sprites);
        scope.BindExisting(clocks);
        scope.Bind<WorldView>();
        scope.Compose();
        world.AddScene("Test", scope);
        world.Create("Camera").Add<Camera>().height = 2;
    }
    ~WorldDrawing() override { world.Clear(); }

    SpriteRenderer& AddSprite(const char* name, Vector2 at, GameObject* parent = nullptr)
    {
        GameObject& object = world.Create(name, parent);
        object.SetLocalPosition(at);
        SpriteRenderer& sprite = object.Add<SpriteRenderer>();
        sprite.SetSprite(name);
        return sprite;
    }
    // Red, with a blue rim.
    GroundShape* AddRoad(std::vector<Vector2> points)
    {
        GameObject& object = world.Create("Road");
        object.SetActive(false); // it takes its shape when it wakes
        auto& road = object.Add<GroundShape>();
        road.points = std::move(points);
        road.width = 0.4f;
        road.rim = 0.1f;
        road.colour = {1, 0, 0, 1};
        road.rimColour = {0, 0, 1, 1};
        road.trackColour.a = 0;
        object.SetActive(true);
        return &road;
    }
    void Step(double seconds = 0)
    {
        time.Pass(seconds);
        clocks.NextFrame();
        world.StartNew();
        world.Update();
        world.LateUpdate();
        world.DestroyDying();
    }
    Bitmap Draw()
    {
        auto& view = scope.Get<WorldView>();
        view.Update();
        DrawList list;
        view.Draw(list);
        renderer.Begin({0, 0, 0, 1});
        renderer.Draw(list, view.GetShown());
        return display.ReadPixels();
    }
    static ByteColour At(const Bitmap& drawn, float x, float y)
    {
        return drawn.At(static_cast<int>((x + 1) * 32), static_cast<int>((1 - y) * 32));
    }

    Display display{{"", 64, 64, true, false}};
    AtlasPages pages;
    Renderer renderer{display, pages};
    TemporaryFolder folder;
    Sprites sprites{pages, MakeHalvedDrawings(folder)};
    ManualTime time;
    Clocks clocks{time};
    ComponentTypes types;
    Scope scope;
    World world{types};
};

TEST_F(WorldDrawing, WhoStandsNearerIsInFrontAndGroupsStandTogether)
{
    GameObject& rider = world.Create("Rider");
    rider.Add<DrawGroup>();
    rider.SetLocalPosition({0, -0.2f});
    SpriteRenderer& body = AddSprite("red", {0, 0.4f}, &rider); // behind the tree by itself, but not as a part
    SpriteRenderer& tree = AddSprite("green", {0, 0});
    EXPECT_EQ(At(Draw(), 0, 0.1f), Red);

    rider.SetLocalPosition({0, 0.2f});
    EXPECT_EQ(At(Draw(), 0, 0.3f), Green);

    tree.SetLayer(DrawLayer::Flat);
    EXPECT_EQ(At(Draw(), 0, 0.3f), Red);

    body.GetObject().SetActive(false);
    EXPECT_EQ(At(Draw(), 0, 0.3f), Green);
    tree.GetObject().SetLocalPosition({1.4f, 0}); // its pivot is out of sight, its edge is not
    EXPECT_EQ(At(Draw(), 0.95f, 0), Green);
}

TEST_F(WorldDrawing, LinesAreInkedAndClosed)
{
    auto& line = world.Create("Rope").Add<Line>();
    line.width = 0.2f;
    line.ink = 0.1f;
    line.colour = {1, 0, 0, 1};
    line.inkColour = {0, 0, 1, 1};
    line.SetPoints({{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {-0.5f, 0.5f}});

    const Bitmap open = Draw();
    EXPECT_EQ(At(open, 0, -0.5f), Red);
    EXPECT_EQ(At(open, 0, -0.35f), Blue);
    EXPECT_EQ(At(open, 0, -0.25f), Black);
    EXPECT_EQ(At(open, 0.65f, -0.65f), Blue) << "corners are whole";
    EXPECT_EQ(At(open, -0.5f, 0), Black);

    line.isLoop = true;
    EXPECT_EQ(At(Draw(), -0.5f, 0), Red);
    const std::vector<Vector2> edges = line.GetEdges();
    ASSERT_EQ(edges.size(), 8u);
    EXPECT_NEAR(glm::length(edges[0] - Vector2(-0.3f, -0.3f)), 0, 1e-5f);
    EXPECT_NEAR(glm::length(edges[1] - Vector2(-0.7f, -0.7f)), 0, 1e-5f);
}

TEST_F(WorldDrawing, RoadsFlowIntoEachOther)
{
    const GroundShape* const main = AddRoad({{-2, 0}, {2, 0}});
    AddRoad({{0, 0}, {0, 2}});

    const Bitmap drawn = Draw();
    EXPECT_EQ(At(drawn, 0, 0.25f), Red) << "no rim runs across the mouth";
    EXPECT_EQ(At(drawn, 0.25f, 0), Red) << "nor along the side road's end";
    EXPECT_EQ(At(drawn, 0.5f, 0.25f), Blue);
    EXPECT_EQ(At(drawn, 0.25f, 0.5f), Blue);
    EXPECT_TRUE(main->Covers({0.5f, 0.1f}));
    EXPECT_FALSE(main->Covers({0.5f, 0.6f}, 0.2f));
}

// As the yard of a building does that is upgraded.
TEST_F(WorldDrawing, GrassMakesRoomForANewRoadAndTakesItBack)
{
    auto& grass = world.Create("Grass").Add<GroundScatter>();
    grass.kinds = {{{"green"}}};
    grass.area = {{-2, -2}, {2, 2}};
    grass.spacing = 0.1f;
    grass.chance = 1;
    grass.scale = {0.2f, 0.2f};
    Step();
    EXPECT_GT(At(Draw(), 0, 0).g, 200);
    GroundShape* const road = AddRoad({{-2, 0}, {2, 0}});
    EXPECT_EQ(At(Draw(), 0, 0), Red);
    road->GetObject().Destroy();
    Step();
    EXPECT_GT(At(Draw(), 0, 0).g, 200);
}

TEST_F(WorldDrawing, AWallFollowsItsLineLeavesItsGapsAndShowsWhoRidesBehindIt)
{
    GameObject& object = world.Create("Wall");
    auto& wall = object.Add<Wall>();
    wall.points = {{-2, -1}, {2, 1}};
    wall.pieces = {{{"red"}}};
    wall.spacing = glm::length(Vector2(4, 2)) / 4;
    wall.places = {{wall.spacing * 2.5f, {}}};
    Step();
    const Bitmap drawn = Draw();
    EXPECT_EQ(At(drawn, -0.9f, -0.45f), Red);
    EXPECT_EQ(At(drawn, -0.1f, -0.05f), Red);
    EXPECT_EQ(At(drawn, -0.9f, 0.4f), Black) << "it does not stand level";
    EXPECT_EQ(At(drawn, 0.5f, 0.25f), Black);

    GameObject& rider = world.Create("Rider");
    rider.Add<Stirrer>();
    rider.SetPosition({-0.9f, -1.2f});
    EXPECT_EQ(At(Draw(), -0.9f, -0.45f), Red) << "he rides before it";
    wall.SetLayer(DrawLayer::Air);
    EXPECT_LT(At(Draw(), -0.9f, -0.45f).r, 220) << "now it hangs over him";
}

TEST_F(WorldDrawing, AnEllipseTurnsWithItsAngleAndItsObject)
{
    const struct
    {
        Ellipse ellipse;
        float part;
        Vector2 point;
    } cases[] = {{{{3, 2}, 0}, 0.25f, {0, 2}},
                 {{{2, 1}, 90}, 0, {0, 2}},
                 {{{1, 1}, 0}, 0.5f, {-1, 0}},
                 {{{2, 1}, -90}, 0.75f, {-1, 0}}};
    for (const auto& each : cases)
        EXPECT_LT(glm::distance(each.ellipse.GetPoint(each.part), each.point), 1e-5f) << each.part;

    GameObject& object = world.Create("Loop");
    object.SetPosition({5, 5});
    object.SetRotation(90);
    object.Add<Line>();
    auto& loop = object.Add<EllipseLine>();
    loop.SetRadius({2, 1});
    EXPECT_LT(glm::distance(loop.GetPoint(0), {5, 7}), 1e-5f);
    EXPECT_LT(glm::distance(loop.GetLine().GetBounds().GetCentre(), {5, 5}), 0.01f);
}

TEST_F(WorldDrawing, PatternsRepeatAlongLinesAndRun)
{
    auto& line = world.Create("Rope").Add<Line>();
    line.width = 0.5f;
    line.ink = 0;
    line.colour = Colour();
    line.SetPattern("red-green"); // as long as the line is wide
    line.SetPoints({{-1, 0}, {0.1f, 0}, {1, 0}});
    struct Case
    {
        float offset;
        ByteColour first, second;
    };
    for (const auto& [offset, first, second] : {Case{0, Red, Green}, {0.5f, Green, Red}, {-1, Red, Green}})
    {
        line.patternOffset = offset;
        const Bitmap drawn = Draw();
        for (const float x : {-0.9f, -0.4f, 0.1f, 0.6f})
        {
            EXPECT_EQ(At(drawn, x, 0), first) << offset << " at " << x;
            EXPECT_EQ(At(drawn, x + 0.25f, 0), second) << offset << " at " << x;
        }
    }
}

TEST_F(WorldDrawing, TrailsForgetWhereTheyWere)
{
    auto& trail = world.Create("Bullet").Add<Trail>();
    trail.width = trail.endWidth = 0.4f;
    trail.colour = trail.endColour = {1, 0, 0, 1};
    trail.seconds = 1;
    GameObject& bullet = trail.GetObject();
    for (int i = 0; i <= 8; ++i)
    {
        bullet.SetPosition({-0.8f + static_cast<float>(i) * 0.2f, 0});
        Step(0.2);
    }
    const Bitmap drawn = Draw();
    EXPECT_EQ(At(drawn, 0.5f, 0), Red);
    EXPECT_EQ(At(drawn, -0.6f, 0), Black);
    trail.Clear();
    EXPECT_EQ(At(Draw(), 0.5f, 0), Black);
}

struct HearsTheEnd : Owner
{
    int count = 0;
    void OnStopped() { ++count; }
};

TEST_F(WorldDrawing, ParticlesComeAndGoAsTheirEffectSays)
{
    struct Case
    {
        const char* name;
        bool isLoop;
        float rate;
        std::vector<ParticleBurst> bursts;
        std::vector<std::size_t> counts; // after each half second; they live for a second, and come for one
    };
    const Case cases[] = {{"stream", false, 10, {}, {5, 10, 5, 0}},
                          {"burst", false, 0, {{0.6f, 7, 0}}, {0, 7, 7, 0}},
                          {"bursts without end", true, 0, {{0, 3, 1}}, {3, 3, 3, 3}},
                          {"endless stream", true, 10, {}, {5, 10, 10, 10}}};
    for (const Case& each : cases)
    {
        auto& particles = world.Create(each.name).Add<ParticleSystem>();
        HearsTheEnd listener;
        particles.stopped.AddListener<&HearsTheEnd::OnStopped>(&listener);
        particles.effect.sprites = {{"red"}};
        particles.effect.isLoop = each.isLoop;
        particles.effect.rate = each.rate;
        particles.effect.bursts = each.bursts;
        particles.Play();
        for (const std::size_t count : each.counts)
        {
            for (int i = 0; i < 8; ++i)
                Step(0.0625);
            EXPECT_EQ(particles.CountParticles(), count) << each.name;
        }
        EXPECT_EQ(particles.IsPlaying(), each.isLoop) << each.name;
        particles.StopEmitting();
        for (int i = 0; i < 20; ++i)
            Step(0.0625);
        EXPECT_EQ(particles.CountParticles(), 0u) << each.name;
        EXPECT_EQ(listener.count, 1) << each.name;
    }
}

TEST_F(WorldDrawing, ParticlesMayGoOnWhileTheGameStandsStill)
{
    clocks.SetTimeScale(0);
    Step();
    for (const bool isRealTime : {false, true})
    {
        auto& particles = world.Create("Stars").Add<ParticleSystem>();
        particles.effect.sprites = {{"red"}};
        particles.effect.rate = 10;
        particles.isRealTime = isRealTime;
        particles.Play();
        Step(0.25);
        EXPECT_EQ(particles.CountParticles() > 0, isRealTime);
    }
}

TEST_F(WorldDrawing, ParticlesStayBehindOrMoveAlong)
{
    for (const bool isLeftBehind : {true, false})
    {
        auto& particles = world.Create("Dust").Add<ParticleSystem>();
        particles.effect.sprites = {{"red"}};
        particles.effect.bursts = {{0, 1, 0}};
        particles.effect.speed = {0, 0};
        particles.effect.life = {9, 9};
        particles.effect.isLeftBehind = isLeftBehind;
        particles.Play();
        particles.GetObject().SetPosition({-0.5f, 0});
        Step(0.1);
        particles.GetObject().SetPosition({0.5f, 0});
        const Bitmap drawn = Draw();
        EXPECT_EQ(At(drawn, -0.5f, 0), isLeftBehind ? Red : Black);
        EXPECT_EQ(At(drawn, 0.5f, 0), isLeftBehind ? Black : Red);
        particles.GetObject().DestroyNow();
    }
}

TEST_F(WorldDrawing, AnotherCameraFilmsOntoAPicture)
{
    AddRoad({{4, 0.5f}, {6, 0.5f}});
    AddSprite("blue", {5, -0.5f});
    auto& film = world.Create("Map").Add<PictureCamera>();
    film.GetObject().SetPosition({5, 0});
    film.height = 2;
    film.resolution = {32, 32};
    film.Film();

    DrawList list;
    Material material;
    material.picture = &film.GetPicture();
    list.SetMaterial(&material);
    const auto quad = list.AddQuads(1);
    quad[0] = {{0, 0}, {0, 65535}};
    quad[1] = {{0, 1}, {0, 0}};
    quad[2] = {{1, 1}, {65535, 0}};
    quad[3] = {{1, 0}, {65535, 65535}};
    renderer.Begin({0, 0, 0, 1});
    renderer.Draw(list, {{0, 0}, {1, 1}});
    const Bitmap drawn = display.ReadPixels();
    EXPECT_EQ(At(drawn, 0, 0.5f), Red);
    EXPECT_EQ(At(drawn, 0, -0.5f), Blue);
    EXPECT_EQ(At(drawn, -0.8f, 0), Black);
}

TEST(CullingGroup, TellsWhatComesIntoViewAndLeavesIt)
{
    CullingGroup group;
    Owner owner;
    std::string told;
    group.changed.Listen(owner,
                         [&](std::size_t index, bool isSeen) { told += std::to_string(index) + (isSeen ? "+" : "-"); });
    const Rect shown{{0, 0}, {10, 10}};
    group.Add({5, 5}, 1);
    group.Add({-2, 5}, 1);
    group.Add({-0.9f, -0.9f}, 1); // beyond the corner, though not beyond either edge
    const auto update = [&] {
        told.clear();
        group.Update(shown);
        return told;
    };
    EXPECT_EQ(update(), "0+");
    EXPECT_EQ(update(), "");
    group.SetCentre(1, {-0.5f, 5});
    group.SetCentre(0, {20, 5});
    EXPECT_EQ(update(), "0-1+");
    group.Remove(0);
    EXPECT_EQ(group.GetCount(), 2u);
    group.SetCentre(0, {1, 1}); // the last one took its number
    EXPECT_EQ(update(), "0+");
    EXPECT_TRUE(group.IsSeen(0) && group.IsSeen(1));
}
} // namespace
