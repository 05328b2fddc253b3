#include "engine/scene/Templates.hpp"

#include "engine/scene/Layers.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

#include <fstream>

namespace
{
struct Wheel : Component
{
    float radius = 1;
    static void Describe(Fields<Wheel>& fields) { fields.Add<&Wheel::radius>("radius"); }
};

struct Wagon : Component
{
    Ref<Wheel> first;
    std::vector<Ref<GameObject>> load;
    TemplateName horse;
    static void Describe(Fields<Wagon>& fields)
    {
        fields.Add<&Wagon::first>("first");
        fields.Add<&Wagon::load>("load");
        fields.Add<&Wagon::horse>("horse");
    }
};

// Says where the wagon is, if it has a sign.
struct Driver : Component
{
    Ref<Wagon> wagon;
    Ref<GameObject> sign;
    std::vector<std::string> songs;
    static void Describe(Fields<Driver>& fields)
    {
        fields.Add<&Driver::wagon>("wagon");
        fields.Add<&Driver::sign>("sign").Optional();
        fields.Add<&Driver::songs>("songs", NotEmpty());
    }
};

// Cannot be made without a wagon.
struct Horse : Component
{
    Needed<Wagon> wagon;
};

struct TemplatesTest : testing::Test
{
    TemporaryFolder folder;
    ComponentTypes types;
    Scope scope;
    Layers layers;
    FieldContext context;
    std::unique_ptr<World> world;

    void SetUp() override
    {
        std::filesystem::create_directories(folder / "carts");
        types.List<Wheel>();
        types.List<Wagon>();
        types.List<Driver>();
        types.List<Horse>();
        context.Set<const Layers>(layers);
        world = std::make_unique<World>(types);
        world->AddScene("Test", scope);
        Write("carts/wheel", R"({ "components": { "Wheel": { "radius": 0.5 } } })");
        Write("carts/wagon", R"({
            "tag": "Cart", "at": [1, 2],
            "components": { "Wagon": { "first": "Axle/Left", "load": ["Axle", "."], "horse": "wheel" } },
            "children": [ { "name": "Axle", "active": false, "children": [
                { "name": "Left", "from": "wheel" }, { "name": "Right", "from": "wheel", "scale": 2 } ] } ] })");
    }
    void Write(const std::string& name, const std::string& text) { std::ofstream(folder / (name + ".json")) << text; }
    Templates Open() { return Templates(folder, *world, types, context); }
};
} // namespace

TEST_F(TemplatesTest, CopiesHaveTheirOwnReferencesAndOnlyChangeWhatTheySay)
{
    Write("painted", R"({ "from": "wagon", "components": { "Wagon": { "load": ["Axle/Right"] } },
        "override": { "Axle/Left": { "Wheel": { "radius": 3 }, "at": [5, 5] }, "Axle": { "active": true } } })");
    Templates templates = Open();
    const Wagon& plain = templates.Create<Wagon>("wagon");
    const Wagon& painted = templates.Create<Wagon>("painted", nullptr, Vector2(7, 7));

    EXPECT_EQ(plain.GetObject().GetTag(), "Cart");
    EXPECT_EQ(plain.GetObject().GetLocalPosition(), Vector2(1, 2));
    ASSERT_TRUE(plain.first);
    EXPECT_EQ(&plain.first->GetObject(), plain.GetObject().FindChild("Axle/Left"));
    EXPECT_EQ(plain.first->radius, 0.5f);
    EXPECT_EQ(plain.load.at(1).Get(), &plain.GetObject());
    EXPECT_FALSE(plain.first->IsRunning());

    EXPECT_EQ(painted.GetObject().GetLocalPosition(), Vector2(7, 7));
    EXPECT_EQ(painted.first->radius, 3);
    EXPECT_TRUE(painted.first->IsRunning());
    ASSERT_EQ(painted.load.size(), 1u);
    EXPECT_EQ(painted.load[0].Get(), painted.GetObject().FindChild("Axle/Right"));
    EXPECT_EQ(painted.load[0]->GetLocalScale(), Vector2(2));
}

TEST_F(TemplatesTest, FaultsAreNamedWithFileLineAndKey)
{
    ExpectLog("broken.json:");
    const struct
    {
        const char* text;
        const char* said;
    } cases[] = {
        {"{\n \"components\": { \"Wagon\": { \"first\": \"Axle\" } } }",
         "broken.json:2: components.Wagon.first: there is no"},
        {"{ \"components\": { \"Wagon\": {\n \"first\": \".\" } } }",
         "broken.json:2: components.Wagon.first: the object at"},
        {"{ \"components\": {\n \"Wagon\": {} } }", "broken.json:2: components.Wagon.first: has to lead"},
        {"{ \"from\": \"wagon\", \"components\": {\n \"Wagon\": { \"load\": [\"Axle\", \"\"] } } }",
         "broken.json:2: components.Wagon.load[1]: has to lead"},
        {"{ \"from\": \"wagon\", \"components\": {\n \"Driver\": { \"wagon\": \".\" } } }",
         "broken.json:2: components.Driver.songs: must not be empty"},
        {"{ \"components\": { \"Wagon\": { \"horse\": \"mule\" } } }", "there is no template \"mule\""},
        {"{ \"components\": { \"Sail\": {} } }", "components.Sail: there is no component class"},
        {"{ \"from\": \"broken\" }", "contains itself"},
        {"{ \"override\": { \"Roof\": {} } }", "override.Roof: there is no object"},
        {"{ \"Wagon\": {} }", "Wagon: an object has no such member"},
        {"{ \"at\": 3", "broken.json"},
    };
    for (const auto& [text, said] : cases)
    {
        Write("broken", text);
        Templates templates = Open();
        const Problems problems = templates.Check();
        EXPECT_TRUE(problems.HasErrors()) << text;
        EXPECT_NE(problems.ToText().find(said), std::string::npos) << text << "\n" << problems.ToText();
        EXPECT_EQ(templates.Create("broken").GetName(), "broken");
    }
}

TEST_F(TemplatesTest, WhatLacksAPartIsLeftOffWithAllThatReferToIt)
{
    ExpectLog("stolen.json:1: components.Wagon.first");
    Write("team", R"({ "from": "wagon", "components": { "Driver": { "wagon": ".", "songs": ["Shenandoah"] } } })");
    Write("stolen", R"({ "from": "team", "components": { "Wagon": { "first": "" } } })");
    Write("sold",
          R"({ "from": "stolen", "components": { "Wagon": { "load": [] }, "Driver": { "songs": ["Dixie"] } } })");
    Templates templates = Open();
    EXPECT_TRUE(templates.Create("team").Find<Driver>()); // the sign may be left out

    const GameObject& stolen = templates.Create("stolen");
    EXPECT_FALSE(stolen.Find<Wagon>());
    EXPECT_FALSE(stolen.Find<Driver>());
    EXPECT_TRUE(stolen.FindChild("Axle/Left")->Find<Wheel>());

    // One fault is one line, whoever suffers by it.
    EXPECT_EQ(templates.Check().ToText(),
              (folder / "stolen.json").string() +
                  ":1: components.Wagon.first: has to lead to an object; Wagon does not work "
                  "without it\n");
}

TEST_F(TemplatesTest, WhatIsNotWhatWasAskedForIsNotLeftBehind)
{
    Templates templates = Open();
    EXPECT_THROW(templates.Create<Wagon>("wheel"), std::exception);
    world->DestroyDying();
    EXPECT_TRUE(world->GetActiveScene()->GetRoots().empty());
}

TEST_F(TemplatesTest, WhatAnotherIsHandedStaysThoughItLacksAPart)
{
    ExpectLog("lame.json:1: components.Wagon.first");
    Write("lame", R"({ "from": "wagon", "actor": true, "components": { "Wagon": { "first": "" }, "Horse": {} } })");
    Templates templates = Open();
    const Horse& horse = templates.Create<Horse>("lame");
    ASSERT_TRUE(horse.wagon);
    EXPECT_THROW(horse.wagon->first->radius = 1, std::logic_error);
    EXPECT_NE(templates.Check().ToText().find("lame.json:1: components.Wagon.first: has to lead"), std::string::npos);
}
