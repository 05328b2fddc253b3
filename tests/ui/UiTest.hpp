// A screen without a window, for tests of what stands on it. Its trees are written as templates.
#pragma once

#include "engine/base/Clocks.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/text/Fonts.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/Pointer.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/UiTypes.hpp"
#include "engine/ui/polygon/PolygonMeshes.hpp"
#include "engine/ui/widgets/KeyTap.hpp"
#include "tests/support/TemporaryFolder.hpp"

#include <gtest/gtest.h>

#include <fstream>

class UiTest : public testing::Test
{
protected:
    UiTest()
    {
        AddUiTypes(types);
        scope.BindExisting(clocks);
        scope.BindExisting(input);
        scope.BindExisting(pages);
        scope.BindExisting(sprites);
        scope.Bind<Fonts>();
        scope.Bind<PolygonMeshes>();
        scope.Compose();
        world.AddScene("Test", scope);
    }
    ~UiTest() override { world.Clear(); }

    // A copy of the template that this text is.
    GameObject& Make(std::string_view text, GameObject* parent = nullptr)
    {
        std::ofstream(folder / "made.json") << text;
        Problems problems("made.json");
        const auto prototype = Templates(folder, world, types, context).Read(folder / "made.json", problems);
        EXPECT_TRUE(problems.IsEmpty()) << problems.ToText();
        return prototype->Create(world, parent, *world.GetActiveScene(), scope);
    }
    // The same on a canvas over the screen, whose units are pixels.
    GameObject& MakeOnCanvas(std::string_view text)
    {
        GameObject& canvas = Make(R"({ "name": "Canvas", "components": { "Canvas": {} } })");
        return Make(text, &canvas);
    }
    static Rect BoxOf(const GameObject& object) { return object.Get<RectTransform>().GetWorldBox(); }

    // A frame of 1/60 s, with the touches there are.
    void Step()
    {
        input.NextFrame();
        time.Pass(1.0 / 60);
        clocks.NextFrame();
        pointer.Step(input.GetTouches());
        for (const Touch& touch : input.GetTouches())
            if (pointer.Holds(touch.id))
                input.Take(touch.id);
        keyTaps.Step();
        world.StartNew();
        world.Update();
        world.LateUpdate();
        screen.UpdateLayout();
    }

    ManualTime time;
    Clocks clocks{time};
    Input input;
    ComponentTypes types;
    FieldContext context;
    AtlasPages pages;
    Sprites sprites{pages, SOURCE_FOLDER "/content/art"};
    Scope scope;
    UiScreen& screen = scope.Bind<UiScreen>();
    Pointer& pointer = scope.Bind<Pointer>();
    KeyTaps& keyTaps = scope.Bind<KeyTaps>();
    World world{types};
    TemporaryFolder folder;
};
