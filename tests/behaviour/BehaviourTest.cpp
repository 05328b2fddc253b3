#include "engine/behaviour/BehaviourTree.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/Signal.hpp"
#include "engine/behaviour/BehaviourTask.hpp"
#include "engine/behaviour/BehaviourTypes.hpp"
#include "engine/behaviour/Behaviours.hpp"
#include "engine/scene/World.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

#include <fstream>

namespace
{
std::string said;

struct Legs : Component
{
    int steps = 0;
};

struct CowRow
{
    int speed = 0;
    float patience = 0;
    std::string name;
    static void Describe(Fields<CowRow>& fields)
    {
        fields.Add<&CowRow::speed>("speed");
        fields.Add<&CowRow::patience>("patience");
        fields.Add<&CowRow::name>("name");
    }
};

// Says what happens to it: "a<" when it starts, "a>" when it ends, "a!" when it is interrupted.
class Walk : public BehaviourTask
{
public:
    std::string name;
    int frames = 1;
    bool fails = false;
    Parameter<float> speed = 1;
    Parameter<int> walked;

    static void Describe(Fields<Walk>& fields)
    {
        fields.Add<&Walk::name>("name");
        fields.Add<&Walk::frames>("frames");
        fields.Add<&Walk::fails>("fails");
        fields.Add<&Walk::speed>("speed");
        fields.Add<&Walk::walked>("walked");
    }

protected:
    void Init() override { said += "+"; }
    void Start() override { said += name + "<"; }
    void Update() override
    {
        walked.Set(static_cast<int>(std::lround(GetElapsed() * speed.Get())));
        ++_legs->steps;
        if (GetElapsed() > static_cast<float>(frames) - 1.5f)
            fails ? Fail() : Succeed();
    }
    void Stop(BehaviourEnd end) override { said += name + (end == BehaviourEnd::Finished ? ">" : "!"); }
    void OnEvent(std::string_view event) override { said += "(" + std::string(event) + ")"; }

private:
    Needed<Legs> _legs;
};

class Sees : public BehaviourCondition
{
public:
    Parameter<bool> threat;
    static void Describe(Fields<Sees>& fields) { fields.Add<&Sees::threat>("threat"); }

protected:
    bool Holds() override { return threat.Get(); }
};

// Ends when a bell rings, wherever that comes from; then has its creature stop everything.
class Listen : public BehaviourTask
{
public:
    static inline Signal<> bell;

protected:
    void Start() override
    {
        bell.Listen(*this, [this] { Succeed(); });
    }
    void Stop(BehaviourEnd) override { GetObject().Get<BehaviourTree>().Stop(); }
};

struct Always : IRandom
{
    float Unit() override { return 0.5f; }
    std::int64_t Integer(std::int64_t least, std::int64_t) override { return least; }
};

struct BehaviourTest : testing::Test
{
    const TemporaryFolder folder;
    ManualTime time;
    ClassRegistry classes;
    FieldContext context{classes};
    ComponentTypes types;
    Scope scope;
    World world{types};
    Clocks* clocks = nullptr;

    void SetUp() override
    {
        said.clear();
        classes.AddRecord<CowRow>("Row");
        AddBehaviour<Walk>(classes, "Walk");
        AddBehaviour<Sees>(classes, "Sees");
        AddBehaviour<Listen>(classes, "Listen");
        types.List<Legs>();
        AddBehaviourTypes(types, classes);
        clocks = &scope.Make<Clocks>(time, 10);
        scope.Make<Behaviours>(folder.GetPath(), context);
        scope.Make<Always, IRandom>();
        world.AddScene("Test", scope);
    }
    void TearDown() override { world.Clear(); }

    void Write(const std::string& name, const std::string& root, const std::string& variables = "{}")
    {
        std::ofstream(folder / (name + ".json")) << "{ \"variables\": " << variables << ",\n\"root\": " << root << " }";
    }
    BehaviourTree& Add(const std::string& name)
    {
        GameObject& cow = world.Prepare("Cow", nullptr, *world.GetActiveScene());
        cow.SetIsActor(true);
        world.PrepareComponent(cow, *types.Find("Legs"));
        Component& tree = world.PrepareComponent(cow, *types.Find("BehaviourTree"));
        Problems problems;
        const auto& fields = types.Find("BehaviourTree")->fields();
        static_cast<NameIn<Behaviours>*>(FindField(fields, "tree")->In(static_cast<BehaviourTree*>(&tree)))->name =
            name;
        world.Enter(cow, scope);
        return static_cast<BehaviourTree&>(tree);
    }
    // One second each. Says what happened in them, each frame after a space.
    std::string Frames(int count)
    {
        said.clear();
        for (int i = 0; i < count; ++i)
        {
            said += ' ';
            time.Pass(1);
            clocks->NextFrame();
            world.StartNew();
            world.Update();
            world.DestroyDying();
        }
        return said;
    }
};
} // namespace

TEST_F(BehaviourTest, NodesDecideWhatComesNext)
{
    const std::string a = R"({ "type": "Walk", "name": "a" })", b = R"({ "type": "Walk", "name": "b", "frames": 2 })",
                      x = R"({ "type": "Walk", "name": "x", "fails": true })";
    const auto with = [](const std::string& type, const std::string& child, const std::string& more = "") {
        return "{ \"type\": \"" + type + "\", \"child\": " + child + more + " }";
    };
    const auto of = [](const std::string& type, const std::string& children, const std::string& more = "") {
        return "{ \"type\": \"" + type + "\", \"children\": [" + children + "]" + more + " }";
    };
    const struct
    {
        std::string tree, expected;
    } cases[] = {
        {of("Sequence", a + "," + b + "," + x + "," + a), " +a<a>+b< b>+x<x> a<a>b<"},
        {of("Selector", x + "," + b + "," + a), " +x<x>+b< b> x<x>b<"},
        {of("Parallel", a + "," + b), " +a<a>+b< b> a<a>b<"},
        {of("Parallel", b + "," + a, ", \"ends\": \"First\""), " +b<+a<a>b! b<a<a>b! b<a<a>b!"},
        {of("Parallel", b + "," + x), " +b<+x<x>b! b<x<x>b! b<x<x>b!"},
        {of("Sequence", with("Not", x) + "," + b), " +x<x>+b< b> x<x>b<"},
        {of("Sequence", with("Repeat", a, ", \"times\": 2") + "," + b), " +a<a> a<a>+b< b>"},
        {with("Until", x, ", \"result\": \"Failure\""), " +x<x> x<x> x<x>"},
        {of("Selector", with("Cooldown", a, ", \"seconds\": 2") + "," + x), " +a<a> +x<x> a<a>"},
        {of("Selector", with("Probability", a, ", \"chance\": 0.4") + "," + b), " +b< b> b<"},
    };
    int number = 0;
    for (const auto& [tree, expected] : cases)
    {
        const std::string name = "tree" + std::to_string(++number);
        Write(name, tree);
        BehaviourTree& cow = Add(name);
        EXPECT_EQ(Frames(3), expected) << tree;
        cow.GetObject().DestroyNow();
    }
}

TEST_F(BehaviourTest, WhatMattersMoreInterruptsTheRestAsSoonAsItIsCalledFor)
{
    Write("cow", R"({ "type": "Priority", "children": [
            { "type": "Sequence", "children": [ { "type": "Sees", "threat": "$Wolf" }, { "type": "Walk", "name": "flee", "frames": 2 } ] },
            { "type": "While", "condition": { "type": "Not", "child": { "type": "Sees", "threat": "$Night" } },
              "child": { "type": "Walk", "name": "graze", "frames": 99 } },
            { "type": "Walk", "name": "sleep", "frames": 99 } ] })",
          R"({ "Wolf": false, "Night": false })");
    Blackboard& blackboard = Add("cow").GetBlackboard();
    EXPECT_EQ(Frames(2), " +graze< ");
    blackboard.Set("Wolf", true);
    EXPECT_EQ(Frames(1), " graze!+flee<");
    blackboard.Set("Wolf", false);
    EXPECT_EQ(Frames(2), " flee> graze<");
    blackboard.Set("Night", true);
    EXPECT_EQ(Frames(2), " graze!+sleep< ");
    blackboard.Set("Night", false);
    EXPECT_EQ(Frames(1), " sleep!graze<");
}

TEST_F(BehaviourTest, EachCreatureHasItsOwnVariablesAndStandsStillWhileSwitchedOff)
{
    Write("cow", R"({ "type": "Walk", "name": "w", "frames": 4, "speed": "$Speed", "walked": "$Walked" })",
          R"({ "Speed": 2.5, "Walked": 0 })");
    BehaviourTree& slow = Add("cow");
    BehaviourTree& fast = Add("cow");
    fast.GetBlackboard().Set("Speed", 10); // a whole number will do
    Frames(3);
    EXPECT_EQ(slow.GetBlackboard().Get<int>("Walked"), 5);
    EXPECT_EQ(fast.GetBlackboard().Get<float>("Walked"), 20);
    fast.GetObject().SetActive(false);
    Frames(5);
    EXPECT_EQ(fast.GetBlackboard().Get<int>("Walked"), 20);
    fast.GetObject().SetActive(true);
    slow.GetObject().SetActive(false);
    EXPECT_EQ(Frames(1), " w>");
    EXPECT_THROW(fast.GetBlackboard().Set("Speed", std::string("fast")), std::logic_error);
}

TEST_F(BehaviourTest, OneTreeLivesByTheRowOfEachCreature)
{
    Write("cow", R"({ "type": "Walk", "frames": 9, "speed": "$Row.speed", "walked": "$Walked" })",
          R"({ "Walked": 0 })");
    const CowRow rows[] = {{3, 0, ""}, {7, 0, ""}};
    Blackboard* boards[] = {&Add("cow").GetBlackboard(), &Add("cow").GetBlackboard()};
    for (int i = 0; i < 2; ++i)
        boards[i]->SetRecord("Row", rows[i]);
    Frames(3);
    EXPECT_EQ(boards[0]->Get<int>("Walked"), 6);
    EXPECT_EQ(boards[1]->Get<int>("Walked"), 14);
}

TEST_F(BehaviourTest, EventsReachWhatRunsAndATaskMayStopItsOwnTree)
{
    Write(
        "cow",
        R"({ "type": "Parallel", "children": [ { "type": "Walk", "name": "w", "frames": 9 }, { "type": "Listen" } ] })");
    BehaviourTree& cow = Add("cow");
    cow.Send("early");
    Frames(1);
    cow.Send("growl");
    EXPECT_EQ(said, " +w<(growl)");
    Listen::bell.Notify();
    EXPECT_EQ(Frames(3), " w!  ");
    EXPECT_FALSE(Listen::bell.HasListeners());
    cow.Restart();
    EXPECT_EQ(Frames(1), " w<");
    cow.GetObject().Destroy();
    EXPECT_EQ(Frames(1), " w!");
}

TEST_F(BehaviourTest, FaultsAreNamedByFileLineAndKey)
{
    Write("broken", R"({ "type": "Sequence", "children": [
  { "type": "Walk", "speed": "$Sped" },
  { "type": "Walk", "speed": "$Row.sped" },
  { "type": "Walk", "speed": "$Row.name" },
  { "type": "Walk", "walked": "$Row.patience" },
  { "type": "Fly" } ] })",
          R"({ "Speed": 1 })");
    Write("childless", R"({ "type": "Sequence", "children": [ { "type": "Not" } ] })");
    std::string text = scope.Get<Behaviours>().Check().ToText();
    for (std::size_t at; (at = text.find(folder.GetPath().string() + "/")) != std::string::npos;)
        text.erase(at, folder.GetPath().string().size() + 1);
    EXPECT_EQ(text, "broken.json:3: root.children[0].speed: is not among this tree's \"variables\"\n"
                    "broken.json:4: root.children[1].speed: names nothing that creatures have\n"
                    "broken.json:5: root.children[2].speed: is of another type\n"
                    "broken.json:6: root.children[3].walked: is of another type\n"
                    "broken.json:7: root.children[4]: there is no class \"Fly\" to be put here\n"
                    "childless.json:2: root.children[0].child: must be a node\n");

    // The creature is there all the same.
    ExpectLog("broken");
    ExpectLog("missing");
    Add("broken");
    Add("missing");
    EXPECT_EQ(Frames(2), "  ");
}
