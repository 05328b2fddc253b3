// Creatures that wander among rocks, bump into each other and turn once a second, and a hero who notices those near.
// With paths, each asks for a new way twice a second, and takes it.
#include "engine/paths/PathFinder.hpp"
#include "engine/physics/Body.hpp"
#include "engine/physics/ColliderShapes.hpp"
#include "engine/physics/ContactListener.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/physics/PhysicsTypes.hpp"
#include "engine/scene/World.hpp"
#include "tools/bench/Bench.hpp"

namespace
{
constexpr float Side = 100;
constexpr float Speed = 2;
constexpr float CellSize = 0.5f;

double RandomShare()
{
    static std::int64_t state = 1;
    state = state * 48271 % 2147483647;
    return static_cast<double>(state) / 2147483647.0;
}

Vector2 RandomPlace(double low, double size)
{
    const auto x = static_cast<float>(low + RandomShare() * size), y = static_cast<float>(low + RandomShare() * size);
    return {x, y};
}

struct Walker : Component
{
    int frame = 0; // turns at each sixtieth
    Vector2 velocity{0};
    Body* body = nullptr;

    void Awake() override
    {
        body = &GetObject().Get<Body>();
        Turn();
    }
    void Turn() { velocity = Rotated({Speed, 0}, static_cast<float>(RandomShare() * 360)); }
    void Update() override
    {
        if (frame++ % 60 == 0)
            Turn();
        body->SetVelocity(velocity);
    }
};

struct Seeker : Component
{
    static constexpr float Anywhere = 0;

    int frame = 0; // asks at each thirtieth
    float reach = Anywhere;
    Vector2 velocity{0};
    Body* body = nullptr;
    Needed<PathFinder> paths;

    void Awake() override { body = &GetObject().Get<Body>(); }
    Vector2 PickGoal() const
    {
        Vector2 goal;
        do
            goal =
                reach == Anywhere ? RandomPlace(0, Side) : GetObject().GetPosition() + RandomPlace(-reach, reach * 2);
        while (!paths->GetGrid().IsFree(goal));
        return goal;
    }
    void Update() override
    {
        if (frame++ % 30 == 0)
            paths->Find(*this, GetObject().GetPosition(), PickGoal(), [this](const Path& path) {
                if (path.IsFound())
                    velocity = Normalised(path.points[1] - path.points[0]) * Speed;
            });
        body->SetVelocity(velocity);
    }
};

struct Rider : Component, ContactListener
{
    int frame = 0;
    int near = 0;

    void Update() override
    {
        const float angle = static_cast<float>(frame++) / 300.0f;
        GetObject().SetPosition({Side / 2 + 25 * std::cos(angle), Side / 2 + 25 * std::sin(angle)});
    }
    void OnContactEnter(const Contact&) override { ++near; }
    void OnContactExit(const Contact&) override { --near; }
};

class Prairie
{
public:
    Prairie()
    {
        AddPhysicsTypes(_types);
        _types.List<Walker>();
        _types.List<Seeker>();
        _types.List<Rider>();
        _scope.Bind<Layers>();
        _scope.Bind<Physics>();
        _scope.Bind<PathFinder>();
        _scope.Compose();
        _world.AddScene("Prairie", _scope);

        auto& fence = _world.Create("Fence").Add<PolygonCollider>();
        fence.SetHollow(true);
        fence.SetPaths({{{0, 0}, {Side, 0}, {Side, Side}, {0, Side}}});
        for (int i = 0; i < 200; ++i)
            AddRound("Rock", RandomPlace(0, 100), 1);
        GameObject& rider = AddRound("Rider", {75, 50}, 10);
        rider.Get<CircleCollider>().SetTrigger(true);
        rider.Add<Body>().SetKind(BodyKind::Kinematic);
        rider.Add<Rider>();
    }
    ~Prairie() { _world.Clear(); }

    void AddWalkers(int count)
    {
        for (int i = 0; i < count; ++i)
            AddCreature().Add<Walker>().frame = 60 - i % 60;
    }
    void AddSeekers(int count, float reach)
    {
        PathGrid grid({{0, 0}, {Side, Side}}, CellSize);
        grid.BlockScenery(_world, MaskOf(0), 0.4f);
        _scope.Get<PathFinder>().SetGrid(std::move(grid));
        for (int i = 0; i < count; ++i)
        {
            auto& seeker = AddCreature().Add<Seeker>();
            seeker.frame = 30 - i % 30;
            seeker.reach = reach;
        }
    }

    void Step()
    {
        _scope.Get<Physics>().Step(1 / 60.0f);
        _world.StartNew();
        _world.Update();
        _scope.Tick();
        _world.LateUpdate();
        _world.DestroyDying();
    }

private:
    GameObject& AddCreature()
    {
        GameObject& creature = AddRound("Creature", RandomPlace(1, 98), 0.4f);
        creature.Add<Body>();
        return creature;
    }
    GameObject& AddRound(const char* name, Vector2 place, float radius)
    {
        GameObject& object = _world.Create(name);
        object.SetPosition(place);
        object.Add<CircleCollider>().SetRadius(radius);
        return object;
    }

    ComponentTypes _types;
    Scope _scope;
    World _world{_types};
};
} // namespace

Samples MeasureCreatures(int count)
{
    Prairie prairie;
    prairie.AddWalkers(count);
    return MeasureFrames([&](int) { prairie.Step(); });
}

Samples MeasureNearPaths(int count)
{
    Prairie prairie;
    prairie.AddSeekers(count, 20 * CellSize);
    return MeasureFrames([&](int) { prairie.Step(); });
}

Samples MeasureAnyPaths(int count)
{
    Prairie prairie;
    prairie.AddSeekers(count, Seeker::Anywhere);
    return MeasureFrames([&](int) { prairie.Step(); });
}
