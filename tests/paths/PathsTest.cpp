#include "engine/paths/PathFinder.hpp"

#include "engine/physics/Body.hpp"
#include "engine/physics/ColliderShapes.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/physics/PhysicsTypes.hpp"

#include <gtest/gtest.h>

#include <random>
#include <set>

namespace
{
constexpr Rect Yard{{0, 0}, {20, 20}};

// Every step of the way is free.
void ExpectWalkable(const PathGrid& grid, const Path& path)
{
    ASSERT_TRUE(path.IsFound());
    for (std::size_t i = 1; i < path.points.size(); ++i)
        for (float t = 0; t <= 1; t += 0.01f)
            ASSERT_TRUE(grid.IsFree(Mix(path.points[i - 1], path.points[i], t))) << i;
}

// The shortest way by trying everything, in straight and diagonal steps. Negative if there is none.
float FindShortest(const PathGrid& grid, PathGrid::Cell from, PathGrid::Cell to)
{
    const int width = static_cast<int>(grid.GetWidth());
    std::vector<float> lengths(grid.GetCellCount(), 1e9f);
    std::set<std::pair<float, PathGrid::Cell>> open{{0, from}};
    lengths[from] = 0;
    while (!open.empty())
    {
        const auto [length, cell] = *open.begin();
        open.erase(open.begin());
        if (cell == to)
            return length;
        const auto at = [&, at = static_cast<int>(cell)](int dx, int dy) {
            return static_cast<PathGrid::Cell>(at + dy * width + dx);
        };
        for (int dx = -1; dx <= 1; ++dx)
            for (int dy = -1; dy <= 1; ++dy)
            {
                const float next = length + std::sqrt(static_cast<float>(dx * dx + dy * dy));
                if (!grid.IsFreeCell(at(dx, dy)) || !grid.IsFreeCell(at(dx, 0)) || !grid.IsFreeCell(at(0, dy)) ||
                    next >= lengths[at(dx, dy)])
                    continue;
                open.erase({lengths[at(dx, dy)], at(dx, dy)});
                lengths[at(dx, dy)] = next;
                open.insert({next, at(dx, dy)});
            }
    }
    return -1;
}
} // namespace

TEST(Paths, AreTheShortestOnRandomGround)
{
    std::mt19937 random(7);
    const auto place = [&] {
        return Vector2(random() % 200, random() % 200) / 10.0f;
    };
    int found = 0;
    for (int run = 0; run < 200; ++run)
    {
        PathGrid grid(Yard, 0.5f);
        for (int i = 0; i < 350; ++i)
            grid.Block(Rect::Around(place(), {0.1f, 0.4f}));
        PathFinder finder;
        finder.SetGrid(grid);
        const Vector2 from = *grid.FindNearest(place()), to = *grid.FindNearest(place());
        const float shortest = FindShortest(grid, grid.CellAt(from), grid.CellAt(to));
        ASSERT_EQ(grid.AreConnected(from, to), shortest >= 0);
        if (shortest < 0)
            continue;
        ++found;
        const Path path = finder.FindNow(from, to);
        ExpectWalkable(grid, path);
        EXPECT_EQ(path.points.back(), to);
        EXPECT_LE(path.GetLength(), shortest * 0.5f * 1.01f + 0.8f); // places are not the middles of their cells
    }
    EXPECT_GT(found, 50);
}

TEST(Paths, LeadAroundSceneryAndEndWhereItCannotBePassed)
{
    ComponentTypes types;
    AddPhysicsTypes(types);
    Scope scope;
    scope.Bind<Layers>();
    scope.Bind<Physics>();
    scope.Compose();
    World world(types);
    world.AddScene("Test", scope);
    const auto add = [&](Vector2 at, Vector2 size) -> Collider& {
        GameObject& object = world.Create("Part");
        object.SetPosition(at);
        auto& box = object.Add<BoxCollider>();
        box.SetSize(size);
        return box;
    };
    // A fence from top to bottom, with a gate in it; nothing else stops anybody.
    add({10, 4}, {1, 8});
    add({10, 16}, {1, 8});
    Collider& gate = add({10, 10}, {1, 4});
    add({5, 10}, {2, 20}).SetTrigger(true);
    add({15, 10}, {2, 20}).GetObject().Add<Body>();

    PathGrid grid(Yard, 0.5f);
    grid.BlockScenery(world, MaskOf(0), 0.4f);
    PathFinder finder;
    finder.SetGrid(grid);
    EXPECT_FALSE(grid.AreConnected({2, 2}, {18, 2}));
    const Path toFence = finder.FindNow({2, 2}, {18, 2});
    ASSERT_EQ(toFence.points.size(), 2u);
    EXPECT_NEAR(toFence.points[1].x, 8.75, 0.01);
    EXPECT_NEAR(toFence.points[1].y, 2, 0.3);

    gate.SetEnabled(false);
    const Rect parts[] = {gate.GetBounds().Grown(1)};
    finder.GetGrid().Renew(world, MaskOf(0), 0.4f, parts);
    EXPECT_TRUE(finder.GetGrid().AreConnected({2, 2}, {18, 2}));
    const Path through = finder.FindNow({2, 2}, {18, 2});
    ExpectWalkable(finder.GetGrid(), through);
    EXPECT_EQ(through.points.back(), Vector2(18, 2));
    EXPECT_NEAR(through.GetLength(), 21.5, 0.5);
    world.Clear();
}

TEST(Paths, QuestionsAreAnsweredInOrderOverSeveralFramesWhileSomeoneWaits)
{
    PathFinder finder;
    PathGrid grid({{0, 0}, {200, 200}}, 0.5f);
    grid.Block({{100, 0}, {101, 199}}); // a long way round, which costs more than a frame has for a few
    finder.SetGrid(std::move(grid));
    std::string answers;
    const Owner owner;
    auto gone = std::make_unique<Owner>();
    std::vector<PathTicket> tickets;
    for (const char name : {'a', 'b', 'c', 'd', 'e'})
        tickets.push_back(finder.Find(name == 'd' ? *gone : owner, {1, 1}, {199, 1}, [&, name](const Path& path) {
            answers += path.IsFound() ? name : '-';
            if (name == 'a')
                finder.Find(owner, {1, 1}, {1, 1}, [&](const Path&) { answers += 'z'; });
        }));
    finder.Cancel(tickets[1]);
    gone.reset();
    finder.Tick();
    EXPECT_EQ(answers, "a");
    EXPECT_FALSE(finder.IsWaiting(tickets[0]));
    EXPECT_TRUE(finder.IsWaiting(tickets[2]));
    for (int frame = 0; frame < 5; ++frame)
        finder.Tick();
    EXPECT_EQ(answers, "acez");
}
