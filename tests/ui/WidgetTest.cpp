#include "tests/support/TestLog.hpp"
#include "tests/ui/UiTest.hpp"

#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/widgets/Draggable.hpp"
#include "engine/ui/widgets/Joystick.hpp"
#include "engine/ui/widgets/SafeArea.hpp"
#include "engine/ui/widgets/ScrollView.hpp"

namespace
{
using WidgetTest = UiTest;

TEST_F(WidgetTest, TheSafeAreaIsCountedInUnitsOfTheParent)
{
    screen.SetSize({2648, 1460}); // 1280 x 720 units of two pixels are safe
    screen.SetSafeArea(Rect{{88, 20}, {2648, 1460}});
    const struct
    {
        const char* fields;
        const char* parentScale;
        Margins insets; // left, bottom, right, top
    } cases[] = {
        {R"({})", "1", {44, 10, 0, 0}},
        {R"({})", "0.5", {88, 20, 0, 0}},
        {R"({ "sides": ["Left", "Right"], "least": [50, 0, 30, 0], "extra": [1, 2, 3, 4] })", "1", {51, 0, 33, 0}},
    };
    for (const auto& each : cases)
    {
        GameObject& parent = MakeOnCanvas(std::string(R"({ "scale": )") + each.parentScale +
                                          R"(, "components": { "RectTransform": { "size": [800, 600] } },
                 "children": [ { "name": "Safe", "scale": 3, "components": { "SafeArea": )" +
                                          each.fields + " } } ] }");
        Step();
        EXPECT_EQ(parent.FindChild("Safe")->Get<SafeArea>().GetInsets(), each.insets) << each.fields;
    }

    // It follows a phone that is turned.
    GameObject& area =
        MakeOnCanvas(R"({ "components": { "RectTransform": { "anchors": "fill", "size": [0, 0] }, "SafeArea": {} } })");
    GameObject& behind = Make(R"({ "components": { "WholeScreen": {} } })", &area);
    screen.SetSafeArea(Rect{{0, 0}, {2560, 1460}});
    Step();
    EXPECT_EQ(BoxOf(area), (Rect{{0, 0}, {2560, 1460}}));
    EXPECT_EQ(BoxOf(behind), (Rect{{0, 0}, {2648, 1460}}));
}

class JoystickTest : public UiTest
{
protected:
    // The base in the middle of an area 400 wide, a button in its corner.
    JoystickTest()
    {
        GameObject& area = MakeOnCanvas(R"({
            "components": { "RectTransform": { "anchors": "bottom left", "size": [400, 400], "margins": [0, 0, 0, 0] },
                            "Joystick": { "area": ".", "base": "Base", "handle": "Base/Knob", "radius": 100,
                                          "deadZone": 0.2 } },
            "children": [ { "name": "Base", "components": { "RectTransform": {}, "Image": {} },
                            "children": [ { "name": "Knob", "components": { "RectTransform": {} } } ] } ] })");
        MakeOnCanvas(R"({ "components": { "RectTransform": { "anchors": "bottom left", "size": [50, 50],
                                                             "margins": [0, 0, 0, 0] }, "Image": {} } })");
        stick = &area.Get<Joystick>();
        Step();
        screen.FillList();
    }
    Vector2 Touch(std::int64_t finger, Vector2 position)
    {
        isDown[finger] ? input.MoveTouch(finger, position) : input.BeginTouch(finger, position);
        isDown[finger] = true;
        Step();
        return stick->GetValue();
    }
    void Lift(std::int64_t finger)
    {
        input.EndTouch(finger);
        isDown[finger] = false;
        Step();
    }

    std::map<std::int64_t, bool> isDown;
    Joystick* stick;
};

TEST_F(JoystickTest, PointsWhereTheFingerWent)
{
    const struct
    {
        Vector2 way, value;
    } cases[] = {{{15, 0}, {0, 0}}, {{25, 0}, {0.25, 0}}, {{300, 0}, {1, 0}}, {{0, -50}, {0, -0.5}}};
    for (const auto& each : cases)
    {
        EXPECT_EQ(Touch(1, {100, 300}), Vector2(0)); // the base has jumped there
        EXPECT_LT(glm::distance(Touch(1, Vector2(100, 300) + each.way), each.value), 0.001f) << each.way.x;
        Lift(1);
        EXPECT_EQ(stick->GetValue(), Vector2(0));
        EXPECT_EQ(BoxOf(*stick->GetObject().FindChild("Base")).GetCentre(), Vector2(200, 200));
    }
}

TEST_F(JoystickTest, BelongsToTheFingerThatTookIt)
{
    Touch(1, {600, 300}); // elsewhere
    Touch(2, {20, 20});   // on the button
    EXPECT_FALSE(stick->IsHeld());
    Touch(3, {100, 100});
    Touch(4, {300, 300});
    Touch(3, {150, 100});
    Lift(1);
    Lift(2);
    EXPECT_EQ(Touch(4, {300, 200}), Vector2(0.5f, 0));
    Lift(3);
    Lift(4);
    EXPECT_FALSE(stick->IsHeld());
}

TEST_F(WidgetTest, AGroupChangesTheColoursOfAllBelowIt)
{
    const struct
    {
        const char* group;
        ByteColour colour, effect; // of a red picture
    } cases[] = {
        {R"({ "grey": { "power": 0 } })", {255, 0, 0, 128}, {0, 0, 0, 0}},
        {R"({ "grey": { "power": 1 } })", {76, 76, 76, 128}, {0, 0, 0, 255}},
        {R"({ "grey": { "power": 1, "colour": "0000FF" } })", {0, 0, 76, 128}, {0, 0, 0, 255}},
        {R"({ "tint": { "power": 1, "colour": "00FF00" } })", {0, 0, 0, 128}, {0, 255, 0, 0}},
    };
    for (const auto& each : cases)
    {
        GameObject& group =
            MakeOnCanvas(R"({ "components": { "RectTransform": {}, "CanvasGroup": )" + std::string(each.group) + R"( },
            "children": [ { "components": { "Image": { "colour": "FF000080" } } },
                          { "components": { "Image": { "colour": "FF000080", "keepsColour": true } } } ] })");
        screen.UpdateLayout();
        const auto vertices = screen.FillList().GetVertices();
        ASSERT_EQ(vertices.size(), 8u);
        EXPECT_EQ(vertices[0].colour, each.colour) << each.group;
        EXPECT_EQ(vertices[0].effect, each.effect) << each.group;
        EXPECT_EQ(vertices[4].colour, ByteColour(255, 0, 0, 128)) << each.group;
        group.GetParent()->DestroyNow();
    }
}

TEST_F(WidgetTest, AStateIsAppliedWhenItIsEntered)
{
    GameObject& recipe = MakeOnCanvas(R"({
        "components": { "States": { "state": "Locked", "states": {
            "Locked": { "show": ["Lock"], "hide": ["Price"], "colours": [ { "graphic": "Lock", "colour": "808080" } ] },
            "Ready": { "show": ["Price"], "hide": ["Lock"] } } } },
        "children": [ { "name": "Lock", "components": { "Image": {} } }, { "name": "Price" } ] })");
    auto& states = recipe.Get<UiStates>();
    GameObject &lock = *recipe.FindChild("Lock"), &price = *recipe.FindChild("Price");
    EXPECT_TRUE(lock.IsActive() && !price.IsActive());
    EXPECT_EQ(lock.Get<Graphic>().GetColour(), *ParseColour("808080"));

    price.SetActive(true);
    states.SetState("Locked"); // is its state already
    EXPECT_TRUE(price.IsActive());
    states.SetState("Ready");
    EXPECT_TRUE(!lock.IsActive() && price.IsActive());

    states.SetState("Sold");
    EXPECT_EQ(TakeLog().size(), 1u);
    EXPECT_EQ(states.GetState(), "Ready");
}

TEST_F(WidgetTest, WhatIsCarriedComesHomeOrGoesWithItsScreen)
{
    GameObject& bag = MakeOnCanvas(R"({
        "components": { "RectTransform": { "size": [300, 100] } },
        "children": [ { "name": "Slot1", "at": [-100, 0], "components": { "Image": {}, "DropSlot": {} },
                        "children": [ { "name": "Axe", "components": { "Image": {}, "Draggable": {} } } ] },
                      { "name": "Slot2", "at": [100, 0], "components": { "Image": {}, "DropSlot": {} } } ] })");
    GameObject &first = *bag.FindChild("Slot1"), &second = *bag.FindChild("Slot2");
    const Ref<GameObject> axe(first.FindChild("Axe"));
    Step();
    screen.FillList();
    const auto carry = [&](const GameObject& from, const GameObject& to) {
        input.BeginTouch(1, BoxOf(from).GetCentre());
        Step();
        input.MoveTouch(1, BoxOf(to).GetCentre());
        Step();
        EXPECT_TRUE(axe->Get<Draggable>().IsCarried());
    };
    const auto wait = [&] {
        for (int i = 0; i < 60; ++i)
            Step();
    };
    carry(first, second);
    input.EndTouch(1);
    wait();
    EXPECT_EQ(axe->GetParent(), &second);

    carry(second, first);
    pointer.SetEnabled(false); // something comes between: that is no drop
    input.EndTouch(1);
    wait();
    EXPECT_EQ(axe->GetParent(), &second);

    pointer.SetEnabled(true);
    carry(second, first);
    bag.DestroyNow();
    Step();
    world.DestroyDying();
    EXPECT_FALSE(axe);
}

// A list of ten things, of which three are seen.
TEST_F(WidgetTest, ASwipeOverAFullListMovesItAndAPullOrARestLifts)
{
    std::string things;
    for (int i = 0; i < 10; ++i)
        things += (i ? ", " : "") + std::string(R"({ "components": { "RectTransform": { "size": [100, 100] } },
            "children": [ { "components": { "Image": {}, "Draggable": {} } } ] })");
    GameObject& view = MakeOnCanvas(R"({
        "components": { "RectTransform": { "size": [100, 300] }, "RectMask": {}, "HitArea": {},
                        "ScrollView": { "content": "Content" } },
        "children": [ { "name": "Content", "components": {
            "RectTransform": { "anchors": "wide top", "pivot": [0.5, 1], "size": [0, 0], "fitsHeight": true },
            "Stack": { "stretches": false } }, "children": [ )" +
                                    things + " ] } ] }");
    const auto& scroll = view.Get<ScrollView>();
    auto& thing = view.FindChild("Content")->GetChildren()[1]->GetChildren()[0]->Get<Draggable>();
    int clicks = 0;
    thing.clicked.Listen(thing, [&] { ++clicks; });
    Step();
    screen.FillList();
    const Vector2 middle = BoxOf(view).GetCentre();
    const auto move = [&](Vector2 way) {
        for (int i = 1; i <= 10; ++i)
        {
            input.MoveTouch(1, middle + way * static_cast<float>(i) / 10.0f);
            Step();
        }
    };
    const auto wait = [&](int frames) {
        for (int i = 0; i < frames; ++i)
            Step();
    };
    const struct
    {
        int rest; // frames, before the finger moves
        Vector2 way;
        bool isCarried, isMoved;
    } cases[] = {
        {0, {8, 90}, false, true},
        {0, {90, 8}, true, false},
        {30, {0, -60}, true, false},
        {30, {0, -135}, true, true}, // at the edge it moves the list on
    };
    for (const auto& each : cases)
    {
        input.BeginTouch(1, middle);
        wait(1 + each.rest);
        move(each.way);
        wait(20);
        EXPECT_EQ(thing.IsCarried(), each.isCarried) << each.way.y;
        EXPECT_EQ(scroll.GetPart(AxisY) > 0.02f, each.isMoved) << each.way.y;
        input.EndTouch(1);
        wait(200);
        view.Get<ScrollView>().SetPart(AxisY, 0);
        wait(200);
        screen.FillList();
    }
    EXPECT_EQ(clicks, 0);

    input.BeginTouch(1, middle);
    wait(40); // a slow tap is one all the same
    input.EndTouch(1);
    Step();
    EXPECT_EQ(clicks, 1);
}

TEST_F(WidgetTest, AScrollViewGivesWayAndSpringsBack)
{
    GameObject& view = MakeOnCanvas(R"({
        "components": { "RectTransform": { "size": [100, 100] }, "RectMask": {}, "HitArea": {},
                        "ScrollView": { "content": "Content" } },
        "children": [ { "name": "Content", "components": {
            "RectTransform": { "anchors": "wide top", "pivot": [0.5, 1], "size": [0, 300] } } } ] })");
    auto& scroll = view.Get<ScrollView>();
    Step();
    screen.FillList();
    const Vector2 middle = BoxOf(view).GetCentre();
    const auto drag = [&](float way) {
        input.BeginTouch(1, middle);
        Step();
        for (int i = 1; i <= 10; ++i)
        {
            input.MoveTouch(1, middle + Vector2(0, way * static_cast<float>(i) / 10));
            Step();
        }
    };
    const auto let = [&](int frames) {
        input.EndTouch(1);
        for (int i = 0; i < frames; ++i)
            Step();
    };
    drag(-80); // down, beyond the upper end
    EXPECT_LT(scroll.GetPart(AxisY), -0.1f);
    EXPECT_GT(scroll.GetPart(AxisY), -0.3f);
    let(120);
    EXPECT_EQ(scroll.GetPart(AxisY), 0);

    pointer.Turn(-2, middle);
    let(60);
    EXPECT_EQ(scroll.GetPart(AxisY), 0.8f);
    pointer.Turn(-1, middle);
    let(60);
    EXPECT_EQ(scroll.GetPart(AxisY), 1);
    scroll.SetPart(AxisY, 0);

    drag(40); // a quick one glides on
    const float left = scroll.GetPart(AxisY);
    let(300);
    EXPECT_GT(scroll.GetPart(AxisY), left + 0.1f);
    EXPECT_LE(scroll.GetPart(AxisY), 1);
}
} // namespace
