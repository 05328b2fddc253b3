#include "tests/ui/UiTest.hpp"

#include "engine/base/Text.hpp"
#include "engine/ui/CanvasGroup.hpp"

namespace
{
std::vector<std::string> heard;

// Says what it hears: presses, clicks or drags, by the name of its object.
struct Hears : Component
{
    void Say(std::string_view what) { heard.push_back(GetObject().GetName() + " " + std::string(what)); }
};
struct HearsPress : Hears, IPointerPress
{
    void OnPointerDown(const PointerEvent&) override { Say("down"); }
    void OnPointerUp(const PointerEvent&) override { Say("up"); }
};
struct HearsClick : Hears, IPointerClick
{
    void OnPointerClick(const PointerEvent&) override { Say("click"); }
};
struct HearsDrag : Hears, IPointerDrag
{
    void OnBeginDrag(const PointerEvent&) override { Say("begins"); }
    void OnDrag(const PointerEvent& event) override { Say("drags " + std::to_string(std::lround(event.moved.x))); }
    void OnEndDrag(const PointerEvent&) override { Say("ends"); }
};

class PointerTest : public UiTest
{
protected:
    // A list that is dragged, with a button that is clicked, which has a picture that touches meet.
    PointerTest()
    {
        heard.clear();
        types.List<HearsPress>();
        types.List<HearsClick>();
        types.List<HearsDrag>();
        list = &MakeOnCanvas(R"({ "name": "List",
            "components": { "RectTransform": { "anchors": "bottom left", "pivot": [0, 0], "size": [400, 400] },
                            "HitArea": {}, "HearsDrag": {}, "RectMask": {}, "CanvasGroup": {} },
            "children": [
                { "name": "Button", "components": { "RectTransform": { "anchors": "bottom left", "pivot": [0, 0] },
                                                    "HearsPress": {}, "HearsClick": {} },
                  "children": [ { "name": "Picture", "components": { "RectTransform": { "size": [100, 100] },
                                                                     "Image": {} } } ] } ] })");
        screen.UpdateLayout();
        screen.FillList();
    }
    void Touch(TouchId id, TouchPhase phase, Vector2 position, bool isCancelled = false)
    {
        const ::Touch touch{.id = id, .phase = phase, .position = position, .isCancelled = isCancelled};
        pointer.Step({&touch, 1});
    }
    void Drag(std::initializer_list<Vector2> way)
    {
        Touch(1, TouchPhase::Began, *way.begin());
        for (const Vector2 place : way)
            Touch(1, TouchPhase::InProgress, place);
        Touch(1, TouchPhase::Ended, *(way.end() - 1));
    }
    std::vector<std::string> Take() { return std::exchange(heard, {}); }
    using Heard = std::vector<std::string>;

    GameObject* list;
};

TEST_F(PointerTest, AFingerBesideASmallButtonMeansIt)
{
    const auto tap = [this](Vector2 place) {
        Touch(1, TouchPhase::Began, place);
        Touch(1, TouchPhase::Ended, place);
        return Take();
    };
    EXPECT_EQ(tap({115, 50}), Heard({"Button down", "Button up", "Button click"}));
    EXPECT_EQ(tap({125, 50}), Heard());
    MakeOnCanvas(R"({ "name": "Other", "at": [105, 0],
        "components": { "RectTransform": { "anchors": "bottom left", "pivot": [0, 0], "size": [50, 100] },
                        "HitArea": {}, "HearsClick": {} } })");
    screen.UpdateLayout();
    screen.FillList();
    EXPECT_EQ(tap({115, 50}), Heard({"Other click"}));
}

// A form of the phone, say.
TEST_F(PointerTest, WhatLiesOverTheGameHearsAloneAndAlways)
{
    const Vector2 onButton(50, 50), onForm(250, 50);
    GameObject& form = MakeOnCanvas(R"({ "name": "Form", "at": [200, 0],
        "components": { "RectTransform": { "anchors": "bottom left", "pivot": [0, 0], "size": [100, 100] },
                        "HitArea": {}, "HearsClick": {} } })");
    screen.UpdateLayout();
    screen.FillList();
    Touch(1, TouchPhase::Began, onButton);
    {
        const Hold cover = pointer.Cover(form);
        Touch(1, TouchPhase::Ended, onButton);
        pointer.SetEnabled(false); // the game opens its doors below
        Drag({onButton, onButton});
        Drag({onForm, onForm});
        EXPECT_EQ(Take(), Heard({"Button down", "Button up", "Form click"}));
    }
    Drag({onForm, onForm});
    pointer.SetEnabled(true);
    Drag({onButton, onButton});
    EXPECT_EQ(Take(), Heard({"Button down", "Button up", "Button click"}));
}

TEST_F(PointerTest, ATouchIsForTheNearestObjectThatListens)
{
    GameObject* const button = list->FindChild("Button");
    EXPECT_EQ(screen.FindAt({50, 50}), (std::vector{button->FindChild("Picture"), list}));

    Drag({{50, 50}, {54, 50}});
    EXPECT_EQ(Take(), (Heard{"Button down", "Button up", "Button click"}));
    Drag({{50, 50}, {70, 50}, {75, 50}});
    EXPECT_EQ(Take(), (Heard{"Button down", "List begins", "List drags 20", "List drags 5", "Button up", "List ends"}));
    Drag({{300, 300}, {500, 500}});
    EXPECT_EQ(Take(), (Heard{"List begins", "List drags 200", "List ends"}));
    Drag({{500, 500}, {50, 50}});
    EXPECT_EQ(Take(), Heard());

    button->SetLocalPosition({380, 0}); // the mask cuts most of it off
    EXPECT_EQ(screen.FindAt({390, 50}).size(), 2u);
    EXPECT_EQ(screen.FindAt({410, 50}).size(), 0u);
    list->Get<CanvasGroup>().SetBlocksHits(false);
    EXPECT_EQ(screen.FindAt({390, 50}).size(), 0u);
}

TEST_F(PointerTest, SwitchedOffOrDestroyedNothingStaysPressed)
{
    Touch(1, TouchPhase::Began, {50, 50});
    Touch(1, TouchPhase::InProgress, {80, 50});
    Take();
    pointer.SetEnabled(false);
    EXPECT_EQ(Take(), (Heard{"Button up", "List ends"}));
    Touch(1, TouchPhase::Ended, {50, 50});
    Touch(2, TouchPhase::Began, {50, 50});
    pointer.SetEnabled(true);
    Touch(2, TouchPhase::Ended, {50, 50}); // it began while nobody was to hear of it
    EXPECT_EQ(Take(), Heard());

    Touch(3, TouchPhase::Began, {50, 50});
    Touch(3, TouchPhase::Ended, {50, 50}, true);
    EXPECT_EQ(Take(), (Heard{"Button down", "Button up"}));

    Touch(4, TouchPhase::Began, {50, 50});
    Take();
    list->FindChild("Button")->DestroyNow();
    Touch(4, TouchPhase::Ended, {50, 50});
    EXPECT_EQ(Take(), Heard());
}

TEST_F(PointerTest, ManyFingersOrOne)
{
    Touch(1, TouchPhase::Began, {50, 50});
    Touch(2, TouchPhase::Began, {300, 300});
    Touch(2, TouchPhase::InProgress, {330, 300});
    Touch(1, TouchPhase::Ended, {50, 50});
    Touch(2, TouchPhase::Ended, {330, 300});
    EXPECT_EQ(Take(), (Heard{"Button down", "List begins", "List drags 30", "Button up", "Button click", "List ends"}));

    pointer.SetMultiTouch(false);
    Touch(1, TouchPhase::Began, {300, 300});
    Touch(2, TouchPhase::Began, {50, 50});
    Touch(1, TouchPhase::Ended, {300, 300});
    Touch(2, TouchPhase::Ended, {50, 50});
    EXPECT_EQ(Take(), Heard());
}

TEST_F(PointerTest, ADragCanBeHandedOver)
{
    GameObject& other = MakeOnCanvas(R"({ "name": "Other", "components": { "HearsDrag": {} } })");
    Touch(1, TouchPhase::Began, {300, 300});
    Touch(1, TouchPhase::InProgress, {350, 300});
    pointer.HandDragTo({1}, other);
    Touch(1, TouchPhase::InProgress, {360, 300});
    Touch(1, TouchPhase::Ended, {360, 300});
    EXPECT_EQ(Take(),
              (Heard{"List begins", "List drags 50", "List ends", "Other begins", "Other drags 10", "Other ends"}));
}
} // namespace

TEST_F(PointerTest, KeysTapTheNewestButtonThatAFingerCouldReach)
{
    constexpr const char* Window =
        R"({ "name": "NAME", "components": { "RectTransform": { "anchors": "fill", "size": [0, 0] },
        "HitArea": {} }, "children": [ { "name": "NAME's button", "components": {
            "RectTransform": { "size": [100, 50] }, "HitArea": {}, "HearsClick": {}, "KeyTap": {} } } ] })";
    const auto open = [&](const std::string& name) -> GameObject& {
        return MakeOnCanvas(Text::Replace(Window, "NAME", name));
    };
    const auto press = [&](Key key) {
        heard.clear();
        input.PressKey(key);
        Step();
        EXPECT_TRUE(input.IsTaken(key) || heard.empty());
        input.ReleaseKey(key);
        for (int i = 0; i < 3; ++i)
            Step();
        return heard;
    };
    const auto wait = [&] {
        for (int i = 0; i < 30; ++i)
            Step();
        screen.FillList();
    };
    using Said = std::vector<std::string>;
    open("Shop");
    wait();
    GameObject& question = open("Question");
    Step();
    screen.FillList();
    EXPECT_EQ(press(Key::Space), Said()) << "nobody has seen it yet";
    wait();
    EXPECT_EQ(press(Key::Space), Said{"Question's button click"});
    EXPECT_EQ(press(Key::E), Said());
    question.Destroy();
    world.DestroyDying();
    wait();
    EXPECT_EQ(press(Key::Enter), Said{"Shop's button click"});
}
