#include "engine/scene/World.hpp"

#include "engine/base/Signal.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

namespace
{
std::vector<std::string> lifeSteps;

struct Recorder : Component
{
    void Say(const char* what) { lifeSteps.push_back(GetObject().GetName() + " " + what); }
    void Awake() override { Say("awakes"); }
    void OnEnable() override { Say("enables"); }
    void Start() override { Say("starts"); }
    void Update() override { Say("updates"); }
    void OnDisable() override { Say("disables"); }
    void OnDestroy() override { Say("ends"); }
};

struct IRopable
{
    virtual ~IRopable() = default;
    virtual int GetWeight() const = 0;
};

struct Horns
{
    int length = 3;
};

struct Cow : Component, IRopable
{
    Needed<Horns> horns;
    Needed<Recorder> recorder;
    int GetWeight() const override { return 7; }
};

struct Calf : Cow
{
    int constructed = 0;
    void Construct() override { ++constructed; }
};

struct Bomb : Component
{
    void Update() override { throw std::runtime_error("boom"); }
};

Signal<> bell;
int heard = 0;

struct Ear : Component
{
    void Awake() override { bell.AddListener<&Ear::Hear>(this); }
    void Hear() { ++heard; }
};

struct Ringer : Component
{
    ~Ringer() override { bell.Notify(); }
};

struct Waker : Component
{
    void OnDisable() override { GetObject().Get<Recorder>().SetEnabled(true); }
};

struct WorldTest : testing::Test
{
    ComponentTypes types;
    Scope scope;
    std::unique_ptr<World> world;

    void SetUp() override
    {
        lifeSteps.clear();
        types.List<Recorder>();
        types.List<Cow>();
        types.List<Calf>();
        types.List<Bomb>();
        types.List<Ear>();
        types.List<Ringer>();
        types.List<Waker>();
        scope.Bind<Horns>();
        world = std::make_unique<World>(types);
        world->AddScene("Test", scope);
    }
    void Frame()
    {
        world->StartNew();
        world->Update();
        world->LateUpdate();
        world->DestroyDying();
    }
    std::vector<std::string> Take() { return std::exchange(lifeSteps, {}); }
};
using Steps = std::vector<std::string>;
} // namespace

TEST_F(WorldTest, AComponentLivesThroughItsStepsInOrder)
{
    GameObject& object = world->Create("A");
    object.Add<Recorder>();
    EXPECT_EQ(Take(), (Steps{"A awakes", "A enables"}));
    Frame();
    EXPECT_EQ(Take(), (Steps{"A starts", "A updates"}));
    object.SetActive(false);
    Frame();
    EXPECT_EQ(Take(), Steps{"A disables"});
    object.SetActive(true);
    Frame();
    EXPECT_EQ(Take(), (Steps{"A enables", "A updates"}));
    const Ref<GameObject> ref(&object);
    object.Destroy();
    EXPECT_TRUE(ref);
    Frame();
    EXPECT_EQ(Take(), (Steps{"A updates", "A disables", "A ends"}));
    EXPECT_FALSE(ref);
}

TEST_F(WorldTest, WhatIsSwitchedOffBeforeItRanIsNeverHalted)
{
    struct Switch : Component
    {
        void Awake() override { GetObject().Get<Recorder>().SetEnabled(false); }
    };
    ComponentTypes both;
    both.Add<Recorder>("Recorder");
    both.Add<Switch>("Switch");
    World other(both);
    GameObject& object = other.Prepare("A", nullptr, other.AddScene("Test", scope));
    other.PrepareComponent(object, *both.Find("Recorder"));
    other.PrepareComponent(object, *both.Find("Switch"));
    other.Enter(object, scope);
    EXPECT_EQ(Take(), Steps{"A awakes"});
    object.Get<Recorder>().SetEnabled(true);
    EXPECT_EQ(Take(), Steps{"A enables"});
}

TEST_F(WorldTest, ChildrenFollowTheSwitchesAndTheFateOfTheirParent)
{
    GameObject& parent = world->Create("Parent");
    GameObject& child = world->Create("Child", &parent);
    parent.SetActive(false);
    child.Add<Recorder>();
    Frame();
    EXPECT_EQ(Take(), Steps{}); // never active, so never woken
    parent.SetActive(true);
    EXPECT_EQ(Take(), (Steps{"Child awakes", "Child enables"}));
    parent.Destroy();
    EXPECT_EQ(parent.FindInChildren<Recorder>(Search::All), nullptr);
    Frame();
    EXPECT_EQ(world->GetObjectCount(), 0u);
}

TEST_F(WorldTest, NeedsComeFromTheActorThenFromTheScopeAndBasesFirst)
{
    GameObject& root = world->Prepare("Calf", nullptr, *world->GetActiveScene());
    root.SetIsActor(true);
    GameObject& part = world->Prepare("Part", &root, *world->GetActiveScene());
    auto& calf = static_cast<Calf&>(world->PrepareComponent(root, *types.Find("Calf")));
    world->PrepareComponent(part, *types.Find("Recorder"));
    world->Enter(root, scope);
    EXPECT_EQ(calf.horns, &scope.Get<Horns>());
    EXPECT_EQ(calf.recorder, part.Find<Recorder>());
    EXPECT_EQ(calf.constructed, 1);

    const Ref<IRopable> rope(part.FindInParents<IRopable>());
    ASSERT_TRUE(rope);
    EXPECT_EQ(rope->GetWeight(), 7);
    root.DestroyNow();
    EXPECT_FALSE(rope);
}

TEST_F(WorldTest, ThousandsAreSteppedWhileSomeAreMadeAndDestroyed)
{
    std::vector<Ref<GameObject>> objects;
    for (int i = 0; i < 300; ++i)
    {
        objects.emplace_back(&world->Create("X"));
        objects.back()->Add<Recorder>();
    }
    Frame();
    for (std::size_t i = 0; i < objects.size(); i += 3)
        objects[i]->DestroyNow();
    Take();
    Frame();
    EXPECT_EQ(Take().size(), 200u);
}

TEST_F(WorldTest, AFailingStepIsLoggedAndTheOthersGoOn)
{
    world->Create("Barrel").Add<Bomb>();
    world->Create("A").Add<Recorder>();
    Frame();
    EXPECT_EQ(TakeLog(), std::vector<std::string>{"Update of Bomb on \"Barrel\" failed: boom"});
    EXPECT_EQ(lifeSteps.back(), "A updates");
}

TEST_F(WorldTest, WhatOnePartLetsGoOfReachesNoOtherThatEndsWithIt)
{
    GameObject& tower = world->Create("Tower");
    tower.Add<Ear>();
    tower.Add<Ringer>();
    world->Create("Cellar", &tower).Add<Ringer>();
    Frame();
    bell.Notify();
    tower.DestroyNow();
    EXPECT_EQ(heard, 1);
}

TEST_F(WorldTest, WhatIsSwitchedOnByOneThatEndsWithItStaysOff)
{
    GameObject& object = world->Create("A");
    object.Add<Recorder>().SetEnabled(false);
    object.Add<Waker>();
    Take();
    object.DestroyNow();
    EXPECT_EQ(Take(), Steps{"A ends"});
}

TEST_F(WorldTest, PlacesFollowTheTreeAndCanBeKeptWhenMovedInIt)
{
    GameObject& cart = world->Create("Cart");
    GameObject& load = world->Create("Load", &cart);
    cart.SetLocal({10, 0}, 90, {2, 2});
    load.SetLocalPosition({1, 0});
    EXPECT_NEAR(load.GetPosition().x, 10, 1e-4);
    EXPECT_NEAR(load.GetPosition().y, 2, 1e-4);
    load.SetParent(nullptr, true);
    EXPECT_NEAR(load.GetLocalPosition().y, 2, 1e-4);
    EXPECT_NEAR(load.GetLocalRotation(), 90, 1e-3);
    EXPECT_NEAR(load.GetLocalScale().x, 2, 1e-4);
    cart.SetParent(&load, true);
    EXPECT_THROW(load.SetParent(&cart), std::logic_error);
    EXPECT_EQ(world->GetActiveScene()->Find("Load/Cart"), &cart);
}
