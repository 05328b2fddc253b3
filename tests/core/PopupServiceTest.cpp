#include "game/core/popups/PopupService.hpp"
#include "engine/base/Clocks.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "engine/base/Worker.hpp"
#include "engine/input/InputActions.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/Backstage.hpp"
#include "engine/ui/UiScreen.hpp"
#include "game/contracts/Input.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/screen/ScreenTransitionService.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

#include <fstream>

namespace
{
constexpr int ToOpen = 3; // frames for one popup

struct Gift
{
    int coins = 0;
    bool isTaken = false; // then the popup has nothing to show
    bool isBroken = false;
    bool isStuck = false; // fails when it should go
    int ribbons = 0;      // which take a whole slice of work each

    static void Describe(Fields<Gift>& fields) { fields.Add<&Gift::coins>("coins"); }
};

struct GiftPopup : Popup<Gift>
{
    int tied = 0;

    void OnShow() override
    {
        if (GetPayload().isBroken)
            throw std::runtime_error("the lid is stuck");
        if (GetPayload().isTaken)
            Hide();
        if (GetPayload().ribbons > 0)
            AddEach(std::vector<int>(static_cast<std::size_t>(GetPayload().ribbons)), [this](int) {
                Breathe(10000);
                ++tied;
            });
    }
    void OnHide() override
    {
        if (GetPayload().isStuck)
            throw std::runtime_error("the lid does not shut");
    }
};

struct SlowMotion : Component, IPopupMotion
{
    Promise<> gone;
    void PlayShow() override {}
    Promise<> PlayHide() override { return gone; }
};

struct PopupServiceTest : testing::Test, Owner
{
    const TemporaryFolder folder;
    ComponentTypes types;
    FieldContext context;
    ManualTime time;
    Clocks clocks{time};
    DelayedCalls calls{clocks};
    MainThreadDispatcher dispatcher;
    Worker worker{dispatcher};
    AtlasPages pages;
    Sprites sprites{pages, ""};
    Input input;
    InputActions actions{input};
    Scope scope;
    std::unique_ptr<World> world;
    std::unique_ptr<Templates> templates;
    EventManager* events = nullptr;
    PopupService* popups = nullptr;
    int inputBlocks = 0;

    void SetUp() override
    {
        types.List<GiftPopup>();
        types.List<SlowMotion>();
        for (const char* name : {"popup-CompensationGift", "popup-Celebration", "popup-LevelUp"})
            std::ofstream(folder / (name + std::string(".json"))) << R"({ "components": { "GiftPopup": {} } })";
        std::ofstream(folder / "popup-Shop.json") << R"({ "components": { "GiftPopup": {}, "SlowMotion": {} } })";

        world = std::make_unique<World>(types);
        templates = std::make_unique<Templates>(folder.GetPath(), *world, types, context);
        scope.BindExisting(clocks);
        scope.BindExisting(calls);
        scope.BindExisting(worker);
        scope.BindExisting(pages);
        scope.BindExisting(sprites);
        scope.Bind<UiScreen>();
        scope.Bind<Backstage>();
        scope.BindExisting(*templates);
        events = &scope.Bind<EventManager>();
        Problems problems;
        actions.Read(R"({ "Editor": { "ClosePopup": { "keys": ["E"] } } })", problems);
        scope.BindExisting(actions);
        scope.Bind<TimeScaleService, ITimeScaleService>();
        scope.Bind<ScreenTransitionService>();
        popups = &scope.Bind<PopupService>();
        scope.Compose();
        world->AddScene("Test", scope);
        popups->SetRoot(world->Create("Popups"));
        events->TakeFor<BlockInputRequest>(*this, [this](const BlockInputRequest& request) {
            ++inputBlocks;
            request.hold = Hold([this] { --inputBlocks; });
        });
    }
    void TearDown() override { world->Clear(); }

    RequestPopupEvent Ask(PopupId id, Gift gift = {})
    {
        const RequestPopupEvent request(id, gift);
        events->Ask(request);
        return request;
    }
    void PassFrames(int frames)
    {
        for (; frames > 0; --frames)
        {
            time.Pass(0.02);
            clocks.NextFrame();
            calls.Run();
            scope.Tick();
            world->StartNew();
            world->DestroyDying();
        }
    }
    bool IsFree() { return clocks.GetTimeScale() == 1 && inputBlocks == 0; }
    std::size_t CountOnScreen() { return world->GetActiveScene()->FindAll<BasePopup>().size(); }
};
} // namespace

TEST_F(PopupServiceTest, ThreeAtOnceOpenOneAfterAnotherAndTheKeyClosesTheTopmost)
{
    ExpectLog("HideHudRequest");
    const auto first = Ask(PopupId::CompensationGift);
    const auto twice = Ask(PopupId::CompensationGift);
    Ask(PopupId::Celebration);
    Ask(PopupId::LevelUp);
    EXPECT_TRUE(twice.hidden.IsRejected());
    EXPECT_TRUE(popups->IsPopupActive(PopupId::CompensationGift));
    PassFrames(ToOpen);
    EXPECT_EQ(CountOnScreen(), 1u);
    PassFrames(2 * ToOpen);
    EXPECT_EQ(CountOnScreen(), 3u);
    EXPECT_EQ(clocks.GetTimeScale(), 0);
    EXPECT_EQ(inputBlocks, 3);

    popups->CloseTopmost();
    EXPECT_FALSE(popups->IsPopupActive(PopupId::LevelUp));
    popups->CloseTopmost();
    EXPECT_FALSE(first.hidden.IsSettled());
    EXPECT_EQ(clocks.GetTimeScale(), 0);
    popups->CloseTopmost();
    popups->CloseTopmost();
    EXPECT_TRUE(first.hidden.IsResolved());
    PassFrames(1);
    EXPECT_EQ(CountOnScreen(), 0u);
    EXPECT_TRUE(IsFree());
}

TEST_F(PopupServiceTest, WhatCannotOpenHoldsUpNobodyAndLeavesTheGameFree)
{
    ExpectLog("HideHudRequest");
    ExpectLog("did not open");
    const auto missing = Ask(PopupId::Workshop); // has no template
    const auto broken = Ask(PopupId::CompensationGift, {.isBroken = true});
    const auto taken = Ask(PopupId::Celebration, {.isTaken = true});
    const RequestPopupEvent otherPayload(PopupId::LevelUp, std::string("no gift"));
    events->Ask(otherPayload);
    const auto last = Ask(PopupId::CompensationGift);
    PassFrames(5 * ToOpen);
    EXPECT_TRUE(missing.hidden.IsRejected());
    EXPECT_TRUE(broken.hidden.IsRejected());
    EXPECT_TRUE(taken.hidden.IsResolved());
    EXPECT_TRUE(otherPayload.hidden.IsRejected());
    EXPECT_EQ(world->GetActiveScene()->Find("Popups")->GetChildren().size(), 1u);

    popups->CloseTopmost();
    EXPECT_TRUE(last.hidden.IsResolved());
    EXPECT_FALSE(popups->IsPopupActive());
    EXPECT_TRUE(IsFree());
}

TEST_F(PopupServiceTest, APopupOnItsWayOutLeavesTheGameFreeAndMayBeAskedForAgain)
{
    ExpectLog("HideHudRequest");
    const auto first = Ask(PopupId::Shop);
    PassFrames(ToOpen);
    auto* const leaving = world->GetActiveScene()->FindAll<SlowMotion>().at(0);
    popups->CloseTopmost();
    EXPECT_TRUE(IsFree());
    EXPECT_TRUE(popups->IsPopupActive(PopupId::Shop));

    const auto second = Ask(PopupId::Shop);
    PassFrames(ToOpen);
    EXPECT_EQ(CountOnScreen(), 2u);
    leaving->gone.Resolve();
    EXPECT_TRUE(first.hidden.IsResolved());
    EXPECT_FALSE(second.hidden.IsSettled());

    world->Clear(); // its scene ends under it
    scope.Tick();
    EXPECT_TRUE(second.hidden.IsSettled());
    EXPECT_TRUE(IsFree());
}

TEST_F(PopupServiceTest, WhoeverFailsWhenAPopupGoesKeepsNeitherItNorTheGame)
{
    ExpectLog("HideHudRequest");
    ExpectLog("no hand free");
    ExpectLog("not seen");
    ExpectLog("but not all that belongs to it was done");
    const auto stuck = Ask(PopupId::CompensationGift, {.isStuck = true});
    const auto sound = Ask(PopupId::LevelUp);
    PassFrames(2 * ToOpen);
    events->Listen<PopupHideEvent>(*this, [](const PopupHideEvent&) { throw std::runtime_error("no hand free"); });
    events->Listen<PopupHiddenEvent>(*this, [](const PopupHiddenEvent&) { throw std::runtime_error("not seen"); });
    popups->CloseTopmost();
    popups->CloseTopmost();
    EXPECT_TRUE(sound.hidden.IsResolved());
    EXPECT_TRUE(stuck.hidden.IsResolved());
    EXPECT_FALSE(popups->IsPopupActive());
    EXPECT_TRUE(IsFree());
}

TEST_F(PopupServiceTest, WaitsWhileThePlaceChangesEvenIfThatFails)
{
    ExpectLog("HideHudRequest");
    auto& transitions = scope.Get<ScreenTransitionService>();
    const Promise<> level;
    const auto changed = transitions.DoScreenTransition(ScreenTransitionType::Fade, 1, 2, [&] { return level; });
    const auto refused = transitions.DoScreenTransition(ScreenTransitionType::Fade, 1, 2, [&] { return level; });
    EXPECT_TRUE(refused.IsRejected());
    Ask(PopupId::LevelUp);
    PassFrames(3);
    EXPECT_FALSE(popups->IsPopupActive());

    level.Reject("no such level");
    EXPECT_TRUE(changed.IsRejected());
    EXPECT_FALSE(transitions.IsInTransition());
    PassFrames(ToOpen);
    EXPECT_EQ(CountOnScreen(), 1u);
    changed.IgnoreErrors();
    refused.IgnoreErrors();
}

TEST_F(PopupServiceTest, ALongListComesPieceByPieceBeforeThePopupIsSeen)
{
    ExpectLog("HideHudRequest");
    constexpr int Ribbons = 5;
    const auto find = [this] {
        return world->GetActiveScene()->FindAll<GiftPopup>().at(0);
    };
    int seenWith = 0;
    events->Listen<PopupShowEvent>(*this, [&](const PopupShowEvent&) { seenWith = find()->tied; });
    Ask(PopupId::CompensationGift, {.ribbons = Ribbons});
    PassFrames(ToOpen);
    EXPECT_EQ(find()->tied, 1);
    PassFrames(Ribbons + ToOpen);
    EXPECT_EQ(seenWith, Ribbons);
    popups->CloseTopmost();

    const auto left = Ask(PopupId::LevelUp, {.ribbons = Ribbons}); // closed before it is complete
    PassFrames(ToOpen);
    popups->CloseTopmost();
    Ask(PopupId::Celebration);
    PassFrames(2 * ToOpen);
    EXPECT_TRUE(left.hidden.IsResolved());
    EXPECT_TRUE(popups->IsPopupActive(PopupId::Celebration));
}
