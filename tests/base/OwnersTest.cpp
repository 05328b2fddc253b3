#include "engine/base/BindableProperty.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/base/Promises.hpp"
#include "engine/base/Scope.hpp"
#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

#include <deque>

namespace
{
struct CoinsChangedEvent
{
    int coins = 0;
};

struct Yard : Owner
{
    Promise<> gate;
    int seen = 0;
    Needed<EventManager> events;

    void Initialize() { events->AddListener<&Yard::OnCoins>(this); }
    void OnCoins(const CoinsChangedEvent& event) { seen += event.coins; }

    Promise<int> Deliver(int animals, std::shared_ptr<int> token)
    {
        co_await gate;
        co_return animals** token;
    }
};

struct Clerk : Owner
{
    void Count(const CoinsChangedEvent&) { throw std::runtime_error("a full purse"); }
    void Watch(int) { throw std::runtime_error("no eyes"); }
    void Tick() { throw std::runtime_error("no time"); }
};
} // namespace

TEST(Owners, WaitingEndsWithItsOwnerAndReleasesWhatItHeld)
{
    const auto token = std::make_shared<int>(5);
    Promise<> gate;
    Promise<int> paid;
    {
        Yard yard;
        yard.gate = gate;
        paid = yard.Deliver(2, token);
        EXPECT_EQ(token.use_count(), 2);
    }
    EXPECT_EQ(token.use_count(), 1);
    gate.Resolve();
    EXPECT_THROW(paid.Result(), OwnerIsGone);
}

TEST(Owners, ACoroutineThatEndsItsOwnOwnerStopsThere)
{
    auto yard = std::make_unique<Yard>();
    bool wentOn = false;
    auto run = [&wentOn](Owner&, std::unique_ptr<Yard>& held) -> Promise<> {
        held.reset();
        const auto next = Promise<>::Resolved();
        co_await next;
        wentOn = true;
    };
    const auto done = run(*yard, yard);
    EXPECT_FALSE(wentOn);
    EXPECT_TRUE(done.IsRejected());
}

TEST(Promises, ThenCarriesValuesPromisesAndErrorsOn)
{
    const Owner owner;
    const Promise<int> start;
    const Promise<int> inner;
    const auto doubled = start.Then(owner, [](int value) { return value * 2; });
    const auto later = doubled.Then(owner, [&](int) { return inner; });
    const auto failed = doubled.Then(owner, [](int) -> int { throw std::runtime_error("the gate is stuck"); });
    std::string said;
    failed.Then(owner, [](int value) { return value; }).Catch(owner, [&](const auto& error) {
        said = ErrorText(error);
    });

    start.Resolve(4);
    EXPECT_EQ(doubled.Result(), 8);
    EXPECT_FALSE(later.IsSettled());
    inner.Resolve(1);
    EXPECT_EQ(later.Result(), 1);
    EXPECT_EQ(said, "the gate is stuck");
}

TEST(Promises, ASequenceStopsAtItsFirstFailure)
{
    const Owner owner;
    const Promise<> first;
    int started = 0;
    const auto step = [&](Promise<> result) {
        return [&started, result] {
            return ++started, result;
        };
    };
    const auto all = InSequence(owner, {step(first), step(Promise<>::Rejected("no")), step(Promise<>::Resolved())});
    EXPECT_EQ(started, 1);
    first.Resolve();
    EXPECT_EQ(started, 2);
    EXPECT_EQ(ErrorText(all.GetError()), "no");
}

TEST(Promises, AFailureNobodyHandlesIsLogged)
{
    {
        const auto forgotten = Promise<>::Rejected("the bridge is out");
        const auto handled = Promise<>::Rejected("quiet").IgnoreErrors();
    }
    EXPECT_EQ(TakeLog(), std::vector<std::string>{"A failure that nobody waited for: the bridge is out"});
}

TEST(Events, ListenersMayComeAndGoDuringARaise)
{
    struct Listener : Owner
    {
        EventManager* events = nullptr;
        std::vector<std::string>* calls = nullptr;
        std::string name;
        std::function<void()> deed;
        void On(const CoinsChangedEvent&)
        {
            calls->push_back(name);
            if (deed)
                deed();
        }
    };
    EventManager events;
    std::vector<std::string> calls;
    Listener first, second, late;
    auto gone = std::make_unique<Listener>();
    for (auto [listener, name] :
         {std::pair{&first, "first"}, {&second, "second"}, {gone.get(), "gone"}, {&late, "late"}})
    {
        listener->events = &events;
        listener->calls = &calls;
        listener->name = name;
    }
    first.deed = [&] {
        events.RemoveListener<&Listener::On>(&second);
        events.AddListener<&Listener::On>(&late);
        gone.reset();
    };
    events.AddListener<&Listener::On>(&first);
    events.AddListener<&Listener::On>(&first);
    events.AddListener<&Listener::On>(&second);
    events.AddListener<&Listener::On>(gone.get());

    events.Raise(CoinsChangedEvent{});
    EXPECT_EQ(calls, (std::vector<std::string>{"first", "second"}));
    calls.clear();
    first.deed = nullptr;
    events.Raise(CoinsChangedEvent{});
    EXPECT_EQ(calls, (std::vector<std::string>{"first", "late"}));
}

TEST(Events, WhoComesToTheAddressOfOneThatEndedIsHeard)
{
    struct Listener : Owner
    {
        int heard = 0;
        void Hear() { ++heard; }
    };
    Signal<> signal;
    std::optional<Listener> listener;
    listener.emplace();
    signal.AddListener<&Listener::Hear>(&*listener);
    listener.emplace();
    signal.AddListener<&Listener::Hear>(&*listener);
    signal.Notify();
    EXPECT_EQ(listener->heard, 1);
}

TEST(Events, ManyComeAndGoInARoundAndKeepTheirOrder)
{
    struct Listener : Owner
    {
        int number = 0;
        std::vector<int>* calls = nullptr;
        void Hear() { calls->push_back(number); }
    };
    constexpr int Count = 100;
    std::vector<int> calls;
    std::deque<Listener> listeners(3 * Count);
    for (int i = 0; i < 3 * Count; ++i)
    {
        listeners[i].number = i;
        listeners[i].calls = &calls;
    }
    auto signal = std::make_unique<Signal<>>();
    const auto add = [&](int from, int to) {
        for (int i = from; i < to; ++i)
            signal->AddListener<&Listener::Hear>(&listeners[i]);
    };
    const auto numbers = [](int from, int to, int step) {
        std::vector<int> all;
        for (int i = from; i < to; i += step)
            all.push_back(i);
        return all;
    };

    auto change = std::make_unique<Owner>();
    const auto token = std::make_shared<int>();
    signal->Listen(*change, [&, token] {
        for (int i = 0; i < Count; i += 2)
            signal->RemoveListener<&Listener::Hear>(&listeners[i]);
        add(Count, 2 * Count);
        EXPECT_GT(token.use_count(), 1) << "it still runs";
    });
    add(0, Count);
    signal->Notify();
    EXPECT_EQ(calls, numbers(0, Count, 1));

    change.reset();
    add(0, Count); // the even ones come last now
    add(2 * Count, 3 * Count);
    EXPECT_EQ(token.use_count(), 1);
    calls.clear();
    signal->Notify();
    auto expected = numbers(1, Count, 2);
    for (const auto& later : {numbers(Count, 2 * Count, 1), numbers(0, Count, 2), numbers(2 * Count, 3 * Count, 1)})
        expected.insert(expected.end(), later.begin(), later.end());
    EXPECT_EQ(calls, expected);

    const Owner last;
    signal->Listen(last, [&] { signal.reset(); });
    signal->Listen(last, [&] { calls.clear(); });
    signal->Notify();
    EXPECT_TRUE(calls.empty()) << "the round goes on without the signal";
}

TEST(Events, AFaultStaysWithWhoHasItAndRequestsAreDoneByOne)
{
    ExpectLog("Nobody took the request");
    ExpectLog("a full purse");
    ExpectLog("stuck");
    const Owner first;
    auto second = std::make_unique<Owner>();
    EventManager events;
    std::string done;
    events.Listen<CoinsChangedEvent>(first, [](const CoinsChangedEvent&) { throw std::runtime_error("a full purse"); });
    events.Listen<CoinsChangedEvent>(first, [&](const CoinsChangedEvent&) { done += "told "; });
    EXPECT_FALSE(events.Ask(CoinsChangedEvent{3})); // nobody does it, so nobody is told
    EXPECT_EQ(done, "");

    events.TakeFor<CoinsChangedEvent>(first, [&](const CoinsChangedEvent&) { done += "first "; });
    events.TakeFor<CoinsChangedEvent>(*second, [&](const CoinsChangedEvent&) { done += "second "; });
    events.Together([&] {
        EXPECT_TRUE(events.Ask(CoinsChangedEvent{3}));
        done += "changed ";
    });
    second.reset();
    EXPECT_TRUE(events.Ask(CoinsChangedEvent{3}));
    EXPECT_EQ(done, "second changed told first told ");
    {
        const Hold hold([] { throw std::runtime_error("stuck"); });
    }
}

TEST(Events, TheLogNamesWhoFailed)
{
    {
        Scope scope;
        auto& clerk = scope.Bind<Clerk>();
        EventManager events;
        events.AddListener<&Clerk::Count>(&clerk);
        events.Raise(CoinsChangedEvent{1});
        BindableProperty<int> coins;
        coins.Bind<&Clerk::Watch>(&clerk, false);
        coins.SetValue(1);
        scope.Tick();
        scope.Tick(); // it is said once
    }
    EXPECT_EQ(TakeLog(), (std::vector<std::string>{"Clerk::Count failed, the others go on: a full purse",
                                                   "Clerk::Watch failed, the others go on: no eyes",
                                                   "Clerk failed, the others go on: no time"}));
}

TEST(Events, AChangeOfSeveralPartsIsToldOnceItIsComplete)
{
    EventManager events;
    Owner listener;
    int purse = 0, bag = 0;
    std::vector<int> told;
    events.Listen<CoinsChangedEvent>(listener, [&](const CoinsChangedEvent& event) {
        EXPECT_EQ(purse + bag, 10) << "seen half done";
        told.push_back(event.coins);
        if (event.coins == 1)
            events.Raise(CoinsChangedEvent{3}); // outside of a change: at once
    });
    const int moved = events.Together([&] {
        purse = 4;
        events.Raise(CoinsChangedEvent{1});
        events.Together([&] {
            bag = 6;
            events.Raise(CoinsChangedEvent{2});
        });
        EXPECT_TRUE(told.empty());
        return bag;
    });
    EXPECT_EQ(moved, 6);
    EXPECT_EQ(told, (std::vector{1, 3, 2}));

    EXPECT_THROW(events.Together([&]() -> int {
        events.Raise(CoinsChangedEvent{4});
        throw std::runtime_error("in the middle of it");
    }),
                 std::runtime_error);
    EXPECT_EQ(told.back(), 4) << "what did happen is told all the same";
}

TEST(Scopes, ServicesAreMadeThenToldThenStartedInOrderAndEndInReverse)
{
    static std::vector<std::string> steps;
    steps.clear();
    struct Early;
    struct Late : Owner
    {
        Needed<Early> early;
        void Initialize() { steps.push_back("late starts"); }
        void Dispose() { steps.push_back("late ends"); }
    };
    struct Early : Owner
    {
        Needed<Late> late;
        void Initialize() { steps.push_back("early starts"); }
        void Dispose() { steps.push_back("early ends"); }
    };
    {
        Scope application;
        application.Bind<Late>();
        application.Bind<Early>(-1);
        application.Compose();
        const Scope level(&application);
        EXPECT_EQ(level.Get<Early>().late->early, &level.Get<Early>());
        EXPECT_THROW(level.Get<Yard>(), std::logic_error);
    }
    EXPECT_EQ(steps, (std::vector<std::string>{"early starts", "late starts", "early ends", "late ends"}));

    steps.clear();
    Scope().Bind<Late>(); // whatever keeps a program from composing: nothing has what it needs to end
    EXPECT_TRUE(steps.empty());
}
