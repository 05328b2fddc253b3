#include "engine/physics/Physics.hpp"

#include "engine/base/Problems.hpp"
#include "engine/physics/Body.hpp"
#include "engine/physics/ColliderShapes.hpp"
#include "engine/physics/ContactListener.hpp"
#include "engine/physics/DistanceJoint.hpp"
#include "engine/physics/PhysicsTypes.hpp"
#include "engine/scene/World.hpp"

#include <gtest/gtest.h>

#include <random>
#include <set>

namespace
{
constexpr int Ground = 0, Cattle = 9, Ghosts = 12;
constexpr float Frame = 1 / 60.0f;

struct Watcher : Component, ContactListener
{
    std::vector<std::string> seen;
    std::function<void(Collider&)> deed;

    void Say(const char* what, const Contact& contact)
    {
        // A notice finds the other side whole, also when that is just being destroyed.
        EXPECT_NE(contact.other.GetObject().Find<Watcher>(), nullptr);
        seen.push_back(what + contact.other.GetObject().GetName());
        if (deed)
            deed(contact.other);
    }
    void OnContactEnter(const Contact& contact) override { Say("+", contact); }
    void OnContactExit(const Contact& contact) override { Say("-", contact); }
    std::vector<std::string> Take() { return std::exchange(seen, {}); }
};
using Seen = std::vector<std::string>;

// Touches nobody in the air; comes down whenever the leap ends.
struct Leaper : Component
{
    void OnDisable() override { GetObject().Get<Collider>().SetEnabled(true); }
};

struct PhysicsTest : testing::Test
{
    ComponentTypes types;
    Scope scope;
    std::unique_ptr<World> world;
    Physics* physics = nullptr;
    Physics::Found found;

    void SetUp() override
    {
        types.List<Watcher>();
        types.List<Leaper>();
        AddPhysicsTypes(types);
        Problems problems;
        scope.Make<Layers>(Layers::Read(
            R"({ "numbers": { "Ground": 0, "Cattle": 9, "Ghosts": 12 },
                 "meetings": { "Ground": ["Ground", "Cattle"], "Cattle": ["Cattle"] } })",
            problems));
        ASSERT_TRUE(problems.IsEmpty());
        physics = &scope.Bind<Physics>();
        scope.Compose();
        world = std::make_unique<World>(types);
        world->AddScene("Test", scope);
    }
    void TearDown() override { world->Clear(); }

    Watcher& AddRound(const char* name, Vector2 place, float radius, int layer = Ground)
    {
        GameObject& object = world->Create(name);
        object.SetPosition(place);
        object.SetLayer(layer);
        object.Add<CircleCollider>().SetRadius(radius);
        return object.Add<Watcher>();
    }
    Watcher& AddTrigger(const char* name, Vector2 place, float radius, int layer = Ground)
    {
        Watcher& watcher = AddRound(name, place, radius, layer);
        watcher.GetObject().Get<Collider>().SetTrigger(true);
        return watcher;
    }
    Body& AddBody(const char* name, Vector2 place)
    {
        return AddRound(name, place, 0.5f, Cattle).GetObject().Add<Body>();
    }
    void Wait(float seconds, float frame = Frame)
    {
        for (float time = 0; time < seconds - frame / 2; time += frame)
        {
            physics->Step(frame);
            world->DestroyDying();
        }
    }
};
} // namespace

TEST_F(PhysicsTest, MovesEvenlyAtAnyFrameRate)
{
    for (const float rate : {25.0f, 60.0f, 144.0f})
    {
        Body& body = AddBody("Cow", {0, rate});
        body.SetVelocity({6, 0});
        for (int frame = 1; frame <= static_cast<int>(rate); ++frame)
        {
            physics->Step(1 / rate);
            ASSERT_NEAR(body.GetObject().GetPosition().x, 6 * static_cast<float>(frame) / rate, 1e-3) << rate;
        }
    }
}

TEST_F(PhysicsTest, WallsStopBodiesButAnObjectCanBePlacedBeyondThem)
{
    auto& wall = world->Create("Wall").Add<BoxCollider>();
    wall.SetSize({1, 10});
    wall.GetObject().Add<Watcher>();
    GameObject& herd = world->Create("Herd");
    herd.SetPosition({-5, 0});
    Body& body = AddBody("Cow", {-3, 0});
    body.GetObject().SetParent(&herd, true);
    body.SetVelocity({5, 1});
    Wait(1);
    EXPECT_NEAR(body.GetObject().GetPosition().x, -1, 0.02);
    EXPECT_NEAR(body.GetObject().GetPosition().y, 1, 0.02); // it slides along
    body.SetVelocity({5, 0});
    body.GetObject().SetPosition({2, 0});
    Wait(1);
    EXPECT_NEAR(body.GetObject().GetPosition().x, 7, 0.02);
}

TEST_F(PhysicsTest, EveryWayOutAndBackInIsNoticedAlsoBySleepers)
{
    Watcher& cow = AddBody("Cow", {0, 0}).GetObject().Get<Watcher>();
    Watcher& zone = AddTrigger("Zone", {2.2f, 0}, 2);
    for (const Watcher* watcher : {&cow, &zone})
        watcher->GetObject().Get<Collider>().SetWanted(2);
    Wait(2); // long enough to fall asleep
    EXPECT_EQ(cow.Take(), Seen{"+Zone"});
    EXPECT_EQ(zone.Take(), Seen{"+Cow"});

    const struct
    {
        const char* way;
        std::function<void(GameObject&, bool)> move;
    } cases[] = {
        {"its collider is switched",
         [](GameObject& o, bool isBack) {
             o.Get<Collider>().SetEnabled(isBack);
         }},
        {"its object is switched",
         [](GameObject& o, bool isBack) {
             o.SetActive(isBack);
         }},
        {"its kind changes",
         [](GameObject& o, bool isBack) {
             o.Get<Collider>().SetKinds(isBack ? 3 : 4);
         }},
        {"its layer changes",
         [](GameObject& o, bool isBack) {
             o.SetLayer(isBack ? Ground : Ghosts);
         }},
        {"it is placed elsewhere",
         [](GameObject& o, bool isBack) {
             o.SetPosition({isBack ? 0 : 9, 0});
         }},
        {"it shrinks and grows",
         [](GameObject& o, bool isBack) {
             o.SetLocalScale(Vector2(isBack ? 1 : 0.1));
         }},
    };
    for (const auto& [way, move] : cases)
        for (GameObject* object : {&zone.GetObject(), &cow.GetObject()})
        {
            const bool isCow = object == &cow.GetObject();
            const Vector2 place = object->GetPosition();
            const int layer = object->GetLayer();
            move(*object, false);
            EXPECT_EQ(zone.Take(), Seen{}) << way; // it waits for the step
            Wait(0.1f);
            EXPECT_EQ(zone.Take(), Seen{"-Cow"}) << way << isCow;
            EXPECT_EQ(cow.Take(), Seen{"-Zone"}) << way << isCow;
            Wait(2);
            move(*object, true);
            object->SetPosition(place);
            object->SetLayer(layer);
            Wait(2);
            EXPECT_EQ(zone.Take(), Seen{"+Cow"}) << way << isCow;
            EXPECT_EQ(cow.Take(), Seen{"+Zone"}) << way << isCow;
        }

    cow.GetObject().Destroy();
    EXPECT_EQ(zone.Take(), Seen{});
    world->DestroyDying();
    EXPECT_EQ(zone.Take(), Seen{"-Cow"});
}

// Whatever is done to them in whatever order, everyone knows at each moment whom they touch.
TEST_F(PhysicsTest, NoticesAddUpToWhatTouches)
{
    struct Zone
    {
        Ref<Watcher> watcher;
        std::multiset<std::string> inside;
        bool isMoving = false;
    };
    std::mt19937 random(5);
    const auto draw = [&](int end) {
        return static_cast<int>(random() % static_cast<unsigned>(end));
    };
    std::vector<Zone> zones(12);
    int made = 0;
    const auto make = [&](Zone& zone) {
        const std::string name = std::to_string(++made);
        zone.watcher = &AddTrigger(name.c_str(), {draw(10), draw(10)}, 1.03f + 0.3f * static_cast<float>(draw(5)));
        zone.inside.clear();
        zone.isMoving = draw(2);
        if (zone.isMoving)
            zone.watcher->GetObject().Add<Body>().SetKind(BodyKind::Kinematic);
    };
    const auto meet = [](const Zone& a, const Zone& b) {
        const GameObject &one = a.watcher->GetObject(), &other = b.watcher->GetObject();
        const auto isThere = [](const GameObject& object) {
            return object.Get<Collider>().IsRunning();
        };
        const float reach = one.Get<CircleCollider>().GetRadius() + other.Get<CircleCollider>().GetRadius();
        return (a.isMoving || b.isMoving) && isThere(one) && isThere(other) && one.GetLayer() == Ground &&
               other.GetLayer() == Ground && glm::distance(one.GetPosition(), other.GetPosition()) < reach;
    };
    for (Zone& zone : zones)
        make(zone);
    for (int round = 0; round < 2000; ++round)
    {
        for (int deeds = draw(4); deeds > 0; --deeds)
        {
            Zone& zone = zones[static_cast<std::size_t>(draw(12))];
            GameObject& object = zone.watcher->GetObject();
            auto& circle = object.Get<CircleCollider>();
            switch (draw(7))
            {
            case 0:
                circle.SetEnabled(!circle.IsEnabled());
                break;
            case 1:
                object.SetActive(!object.IsActive());
                break;
            case 2:
                object.SetLayer(object.GetLayer() == Ground ? Ghosts : Ground);
                break;
            case 3:
                circle.SetRadius(1.03f + 0.3f * static_cast<float>(draw(5)));
                break;
            case 4:
                object.DestroyNow();
                make(zone);
                break;
            default:
                object.SetPosition({draw(10), draw(10)});
            }
        }
        Wait(draw(20) ? Frame : 1); // sometimes long enough to fall asleep
        for (Zone& zone : zones)
        {
            for (const std::string& notice : zone.watcher->Take())
                if (notice[0] == '+')
                    zone.inside.insert(notice.substr(1));
                else if (const auto found = zone.inside.find(notice.substr(1)); found != zone.inside.end())
                    zone.inside.erase(found);
                else
                    FAIL() << "an exit without an enter in round " << round;
            std::multiset<std::string> touched;
            for (const Zone& other : zones)
                if (&other != &zone && meet(zone, other))
                    touched.insert(other.watcher->GetObject().GetName());
            ASSERT_EQ(zone.inside, touched) << zone.watcher->GetObject().GetName() << " in round " << round;
        }
    }
}

TEST_F(PhysicsTest, WhoStaysInsideHearsNothingOfAChangeOfShape)
{
    AddBody("Cow", {0, 0});
    AddBody("Calf", {5, 0});
    Watcher& sight = AddTrigger("Sight", {0, 0}, 2);
    Wait(0.1f);
    sight.Take();
    sight.GetObject().Get<CircleCollider>().SetRadius(6);
    Wait(0.1f);
    EXPECT_EQ(sight.Take(), Seen{"+Calf"});

    // Nor does who crosses the pieces of one shape.
    auto& lake = world->Create("Lake").Add<PolygonCollider>();
    lake.SetPaths({{{10, -3}, {13, -1}, {16, -3}, {16, 3}, {13, 1}, {10, 3}}});
    lake.SetTrigger(true);
    Watcher& shore = lake.GetObject().Add<Watcher>();
    Body& swimmer = AddBody("Duck", {8, 0});
    swimmer.SetVelocity({5, 0});
    Wait(1.2f);
    EXPECT_EQ(shore.Take(), Seen{"+Duck"});
    Wait(1);
    EXPECT_EQ(shore.Take(), Seen{"-Duck"});
}

TEST_F(PhysicsTest, ListenersMayDestroyWhatTheyMeet)
{
    Watcher& bomb = AddTrigger("Bomb", {0, 0}, 5);
    for (int i = 0; i < 5; ++i)
        AddBody("Cow", {static_cast<float>(i - 2), 3});
    std::vector<Ref<GameObject>> cows;
    world->ForEach<Body>([&](Body& body) { cows.emplace_back(&body.GetObject()); });
    bomb.deed = [&](Collider&) {
        bomb.deed = nullptr;
        for (const auto& cow : cows)
            cow->DestroyNow();
    };
    Wait(0.1f);
    EXPECT_EQ(bomb.Take(), (Seen{"+Cow", "-Cow"})); // of the other four it never heard
}

TEST_F(PhysicsTest, WhoLandsAsHeIsDestroyedLeavesNothingBehind)
{
    GameObject& boss = AddBody("Boss", {0, 0}).GetObject();
    boss.Add<Leaper>();
    boss.Get<Collider>().SetEnabled(false);
    boss.DestroyNow();
    Wait(Frame);
    EXPECT_TRUE(physics->IsCircleFree({0, 0}, 1, MaskOf(Cattle)));
}

TEST_F(PhysicsTest, ABodyHearsOfTheCollidersBelowItAndAHandMovedTriggerOfScenery)
{
    Watcher& rock = AddRound("Rock", {0, 0}, 1);
    GameObject& shot = world->Create("Shot");
    shot.SetPosition({-4, 0});
    shot.Add<Body>().SetKind(BodyKind::Kinematic);
    Watcher& shooter = shot.Add<Watcher>();
    GameObject& tip = world->Create("Tip", &shot);
    tip.SetLocalPosition({1, 0});
    tip.Add<Watcher>();
    tip.Add<CircleCollider>().SetTrigger(true);
    Wait(0.1f);
    EXPECT_EQ(rock.Take(), Seen{});
    shot.SetPosition({-2, 0});
    Wait(0.1f);
    EXPECT_EQ(shooter.Take(), Seen{"+Rock"});
    EXPECT_EQ(rock.Take(), Seen{"+Tip"});
    EXPECT_FLOAT_EQ(shot.GetPosition().x, -2); // a trigger is stopped by nobody
    tip.SetLocalPosition({-1, 0});
    Wait(0.1f);
    EXPECT_EQ(rock.Take(), Seen{"-Tip"});
}

TEST_F(PhysicsTest, ARopeHangsLooseThenPullsAndEndsWithEitherEnd)
{
    Body& rider = AddBody("Rider", {0, 0});
    Body& cow = AddBody("Cow", {2, 0});
    auto& rope = world->Create("Rope", &rider.GetObject()).Add<DistanceJoint>();
    rope.Connect(cow, 4);
    Wait(0.5f);
    EXPECT_NEAR(cow.GetObject().GetPosition().x, 2, 1e-3);
    for (int i = 0; i < 120; ++i)
    {
        rider.SetVelocity({-5, 0});
        Wait(Frame);
    }
    EXPECT_NEAR(cow.GetObject().GetPosition().x - rider.GetObject().GetPosition().x, 4, 0.1);
    cow.GetObject().DestroyNow();
    EXPECT_FALSE(rope.IsConnected());
    Wait(0.1f);
}

TEST_F(PhysicsTest, SearchesFindByLayerAndInOrder)
{
    Collider& far = AddRound("Far", {6, 0}, 1).GetObject().Get<Collider>();
    Collider& near = AddTrigger("Near", {3, 0}, 1).GetObject().Get<Collider>();
    Collider& cow = AddRound("Cow", {4.55f, 0}, 0.5f, Cattle).GetObject().Get<Collider>();

    physics->FindInCircle({0, 0}, 2.1f, MaskOf(Ground), found);
    EXPECT_EQ(found, Physics::Found{&near});
    physics->FindInCircle({4, 0}, 5, MaskOf(Ground, Cattle), found);
    EXPECT_EQ(found.size(), 3u);
    physics->FindInCircle({4, 0}, 5, MaskOf(Ground, Cattle), found, 2);
    EXPECT_EQ(found.size(), 2u);
    EXPECT_TRUE(physics->IsCircleFree({0, 0}, 1.9f, MaskOf(Ground)));
    near.SetEnabled(false);
    physics->FindInside(near, MaskOf(Ground, Cattle), found);
    EXPECT_EQ(found, Physics::Found{});
    near.SetEnabled(true);

    std::vector<ColliderHit> hits;
    physics->SweepBox(Rect::Around({0, 0}, {1, 1}), 45, {10, 0}, MaskOf(Ground, Cattle), hits);
    ASSERT_EQ(hits.size(), 3u);
    EXPECT_EQ(hits[0].collider, &near);
    EXPECT_EQ(hits[1].collider, &cow);
    EXPECT_EQ(hits[2].collider, &far);
    EXPECT_NEAR(hits[0].distance, 2 - std::sqrt(0.5f), 0.02);
    physics->SweepBox(Rect::Around({3, 0}, {1, 1}), 0, {0.5f, 0}, MaskOf(Ground, Cattle), hits, 1);
    ASSERT_EQ(hits.size(), 1u);
    EXPECT_EQ(hits[0].distance, 0);

    const auto seen = physics->FindOnLine({9, 0}, {0, 0}, MaskOf(Ground));
    ASSERT_TRUE(seen);
    EXPECT_EQ(seen->collider, &far);
    EXPECT_NEAR(seen->distance, 2, 1e-3);
    EXPECT_FALSE(physics->FindOnLine({0, 5}, {9, 5}, MaskOf(Ground)));
}

TEST_F(PhysicsTest, PolygonsCanBeHollowedAndHaveHoles)
{
    auto& ring = world->Create("Ring").Add<PolygonCollider>();
    ring.SetPaths({{{-3, -3}, {3, -3}, {3, 3}, {-3, 3}}, {{-1, -1}, {-1, 1}, {1, 1.004f}, {1, -1}}});
    ring.GetObject().SetPosition({10, 0});
    Wait(Frame);
    EXPECT_FALSE(ring.Contains({10, 0}));
    EXPECT_TRUE(ring.Contains({12, 0}));
    EXPECT_TRUE(ring.Contains({10, 2}));
    EXPECT_EQ(ring.GetBounds(), (Rect{{7, -3}, {13, 3}}));
    EXPECT_TRUE(physics->IsCircleFree({10, 0}, 0.9f, MaskOf(Ground)));
    EXPECT_FALSE(physics->IsCircleFree({12, 0}, 0.1f, MaskOf(Ground)));

    ring.SetHollow(true);
    EXPECT_TRUE(physics->IsCircleFree({12, 0}, 0.1f, MaskOf(Ground)));
    EXPECT_FALSE(physics->IsCircleFree({13, 0}, 0.1f, MaskOf(Ground)));
}
