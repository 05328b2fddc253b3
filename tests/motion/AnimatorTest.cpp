#include "engine/motion/Animator.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/motion/AnimationSets.hpp"
#include "engine/motion/Figure.hpp"
#include "engine/motion/FigureShapes.hpp"
#include "engine/motion/MotionTypes.hpp"
#include "engine/motion/VisualProgress.hpp"
#include "engine/render/Display.hpp"
#include "engine/render/RenderTypes.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/UiTypes.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

namespace
{
class AnimatorTest : public testing::Test
{
protected:
    AnimatorTest()
    {
        AddRenderTypes(types);
        AddUiTypes(types);
        AddMotionTypes(types);
        scope.BindExisting(clocks);
        scope.BindExisting(sets);
        scope.BindExisting(display);
        scope.BindExisting(pages);
        scope.BindExisting(sprites);
        scope.BindExisting(shapes);
        scope.Bind<WorldView>();
        scope.Compose();
        world.AddScene("Test", scope);
        Write("door.json", R"({
            "clips": {
                "Shut": { "length": 1 },
                "Opening": { "length": 0.5,
                             "parts": { "root": { "x": [[0, 0], [0.2, 1]] }, "Leaf": { "turn": [[0, 90]], "alpha": [[0, 0.5]] } },
                             "events": [ { "at": 0, "call": "Creak" }, { "at": 0.3, "call": "Bang" } ] },
                "Swinging": { "length": 0.4, "loops": true, "events": [ { "at": 0.1, "call": "Squeak" } ] } },
            "layers": [ {
                "states": {
                    "Shut": {},
                    "Opening": { "next": [ { "to": "Swinging", "atEnd": true } ] },
                    "Swinging": { "next": [ { "to": "Shut", "when": { "Wind": "<2" } } ] } },
                "any": [ { "to": "Opening", "when": { "Open": true }, "fade": 0 } ] } ] })");
    }
    ~AnimatorTest() override { world.Clear(); }

    void Write(const std::string& name, std::string_view text) { std::ofstream(folder / name) << text; }
    GameObject& Make(std::string_view text)
    {
        Write("made.json", text);
        Problems problems("made.json");
        const auto prototype = Templates(folder.GetPath(), world, types, context).Read(folder / "made.json", problems);
        EXPECT_TRUE(problems.IsEmpty()) << problems.ToText();
        return prototype->Create(world, nullptr, *world.GetActiveScene(), scope);
    }
    void Pass(double seconds)
    {
        time.Pass(seconds);
        clocks.NextFrame();
        world.StartNew();
        Animator::UpdateAll(sets, clocks);
    }
    // Writes down what it hears of.
    void Listen(Signal<>& notice, std::string name)
    {
        notice.Listen(owner, [this, name] { heard += name + " "; });
    }

    TemporaryFolder folder;
    ManualTime time;
    Clocks clocks{time, 10};
    ComponentTypes types;
    FieldContext context;
    AnimationSets sets{folder.GetPath(), context};
    Display display{{"", 64, 64, true, false}};
    AtlasPages pages;
    Sprites sprites{pages, "content/art"};
    Problems problems;
    FigureShapes shapes{"content/art/figures.json", problems};
    Scope scope;
    World world{types};
    Owner owner;
    std::string heard;
};

constexpr auto Door = R"({ "components": { "Animator": { "animations": "door" } },
                           "children": [ { "name": "Leaf", "rotation": 10, "components": { "SpriteRenderer": {} } } ] })";

TEST_F(AnimatorTest, GoesThroughItsStatesAndTellsWhatHappens)
{
    Animator& animator = Make(Door).Get<Animator>();
    for (const char* state : {"Shut", "Opening", "Swinging"})
    {
        Listen(animator.Entered(state), "+" + std::string(state));
        Listen(animator.Left(state), "-" + std::string(state));
    }
    for (const char* call : {"Creak", "Bang", "Squeak"})
        Listen(animator.Called(call), call);

    Pass(0.1);
    animator.SetFloat("Wind", 3);
    animator.SetTrigger("Open");
    Pass(0.1);
    EXPECT_EQ(heard, "+Shut -Shut ");
    Pass(0.1);
    EXPECT_FLOAT_EQ(animator.GetStateLength(), 0.5f);
    EXPECT_EQ(animator.Get("Open"), 0) << "a trigger is used up";
    Pass(0.5);
    EXPECT_EQ(heard, "+Shut -Shut +Opening Creak Bang -Opening ");
    heard.clear();
    Pass(0.2);
    Pass(0.4); // past the end and round again
    EXPECT_EQ(heard, "+Swinging Squeak Squeak ");
    animator.SetFloat("Wind", 1);
    Pass(0.01);
    EXPECT_TRUE(animator.IsIn("Shut"));
}

TEST_F(AnimatorTest, MovesTheObjectsBelowItAndPutsThemBack)
{
    GameObject& door = Make(Door);
    door.SetLocalPosition({5, 0});
    GameObject& leaf = *door.FindChild("Leaf");
    Animator& animator = door.Get<Animator>();
    EXPECT_FALSE(animator.Play("Burning"));
    EXPECT_TRUE(animator.Play("Opening"));
    Pass(0.4);
    EXPECT_FLOAT_EQ(door.GetLocalPosition().x, 6);
    EXPECT_FLOAT_EQ(leaf.GetLocalRotation(), 100);
    EXPECT_FLOAT_EQ(leaf.Get<SpriteRenderer>().GetColour().a, 0.5f);

    animator.SetEnabled(false);
    EXPECT_FLOAT_EQ(door.GetLocalPosition().x, 5);
    EXPECT_FLOAT_EQ(leaf.GetLocalRotation(), 10);
    EXPECT_TRUE(animator.IsIn("Shut")) << "switched off, it forgets";
}

TEST_F(AnimatorTest, RealTimeAnimatorsGoOnWhileTheGameStandsStill)
{
    clocks.SetTimeScale(0);
    GameObject& door = Make(R"({ "components": { "Animator": { "animations": "door", "realTime": true } } })");
    GameObject& other = Make(Door);
    for (GameObject* object : {&door, &other})
        object->Get<Animator>().Play("Opening");
    Pass(0.4);
    EXPECT_FLOAT_EQ(door.GetPosition().x, 1);
    EXPECT_FLOAT_EQ(other.GetPosition().x, 0);
}

TEST_F(AnimatorTest, AFigureStandsInRestAndHoldsOutWhatItsClipTellsIt)
{
    EXPECT_TRUE(problems.IsEmpty()) << problems.ToText();
    Write("point.json", R"({ "clips": { "Point": { "parts": { "arm-near": { "turn": [[0, 100]] } } }, "Rest": {} },
                             "layers": [ { "states": { "Rest": {}, "Point": {} } } ] })");
    GameObject& object = Make(R"({ "at": [10, 0], "components": {
        "Figure": { "figure": "hero", "wears": { "hat": "hero-hat" } }, "Animator": { "animations": "point" } } })");
    Figure& figure = object.Get<Figure>();
    Pass(0.1);
    const Vector2 shoulder = figure.GetPoint("arm-near"), hand = figure.GetPoint("tool");
    EXPECT_LT(hand.y, shoulder.y);
    EXPECT_NEAR(hand.x, shoulder.x, 0.1f);
    EXPECT_TRUE(figure.GetBounds().Contains(hand));

    object.Get<Animator>().Play("Point");
    Pass(1);
    EXPECT_NEAR(figure.GetPoint("tool").y, shoulder.y, 0.05f) << "ten degrees at rest and a hundred more";
    EXPECT_GT(figure.GetPoint("tool").x, shoulder.x + 0.2f);

    figure.SetHeading({-1, 0});
    Pass(1);
    EXPECT_LT(figure.GetPoint("tool").x, 10 - 0.1f);

    figure.SetKind("BaseHorse-ridden");
    EXPECT_GT(figure.GetPoint("tool").y, figure.GetPoint("saddle").y - 0.3f) << "the hand of its rider";
}

TEST_F(AnimatorTest, AFigureShowsItsBackOnlyWhileItGoesUpTheScreen)
{
    Figure& figure = Make(R"({ "components": { "Figure": { "figure": "BaseHorse" } } })").Get<Figure>();
    const auto measureHeadFromTail = [&](Vector2 step) {
        for (int i = 0; i < 30; ++i)
        {
            figure.GetObject().SetPosition(figure.GetObject().GetPosition() + step);
            Pass(0.05);
            figure.GetPoint("head");
        }
        return figure.GetPoint("head").x - figure.GetPoint("tail").x;
    };
    EXPECT_GT(measureHeadFromTail({0.1f, 0}), 0.9f);
    EXPECT_NEAR(measureHeadFromTail({0, 0.1f}), 0, 0.1f);
    EXPECT_GT(measureHeadFromTail({0, 0}), 0.9f);
    figure.SetHeading({0, 1});
    EXPECT_NEAR(measureHeadFromTail({0, 0}), 0, 0.1f) << "told to look there";
}

// Every figure of the art, moved by the clips that are meant for it.
TEST_F(AnimatorTest, TheContentIsWhole)
{
    FieldContext known;
    known.Set<const Sprites>(sprites);
    AnimationSets all("content/animations", known);
    const Problems faults = all.Check();
    EXPECT_TRUE(faults.IsEmpty()) << faults.ToText();
    for (const auto& [clip, figure] : {std::pair("people/Run", "hero"),
                                       {"people/Strike", "BanditSolo1"},
                                       {"beasts/Run", "Cow1"},
                                       {"beasts/Bite", "WolfBig"},
                                       {"beasts/Run", "BaseHorse"},
                                       {"birds/Run", "Turkey1"},
                                       {"flyers/Run", "Mosquito"},
                                       {"snakes/Run", "Snake"}})
        for (const auto& [part, motion] : all.FindClip(clip)->parts)
            EXPECT_TRUE(part == "root" || part == "hat" || part.starts_with("arm") ||
                        shapes.Find(figure)->Find(part) >= 0)
                << figure << " has no " << part;
}

TEST_F(AnimatorTest, AThingGrowsLevelByLevel)
{
    Write("gate.json", R"({
        "clips": { "Nothing": { "length": 1 }, "New": { "length": 1 }, "Idle": { "length": 1, "loops": true }, "Raise": { "length": 3 } },
        "layers": [ { "states": { "Nothing": {}, "New": { "next": [ { "to": "Idle", "atEnd": true } ] }, "Idle": {} },
                      "any": [ { "to": "New", "when": { "New": true } },
                               { "to": "Idle", "when": { "Idle": true } } ] } ] })");
    GameObject& gate = Make(R"({
        "components": { "Animator": { "animations": "gate" }, "VisualProgress": { "animator": ".", "levels": [
            { "look": { "show": ["Posts"], "hide": ["Sign"] } },
            { "raise": "gate/Raise", "look": { "show": ["Sign"] } } ] } },
        "children": [ { "name": "Posts", "active": false }, { "name": "Sign" } ] })");
    auto& progress = gate.Get<VisualProgress>();
    const auto isShown = [&](const char* part) {
        return gate.FindChild(part)->IsActive();
    };

    progress.SetLevel(0, VisualProgress::Arrival::IsThere);
    EXPECT_TRUE(isShown("Posts") && !isShown("Sign"));

    progress.SetLevel(1, VisualProgress::Arrival::IsRaised);
    progress.SetLevel(1, VisualProgress::Arrival::IsThere); // it is on its way already
    Pass(0.1);
    Pass(2);
    EXPECT_FALSE(isShown("Sign")); // this level takes longer than others
    Pass(1.5);
    EXPECT_TRUE(isShown("Sign"));

    progress.SetLevel(2, VisualProgress::Arrival::IsThere);
    EXPECT_EQ(TakeLog().size(), 1u);
    EXPECT_EQ(progress.GetLevel(), 1);
}
} // namespace
