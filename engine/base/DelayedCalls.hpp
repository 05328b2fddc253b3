// Calls that come later, by the clock they name:
//
//     calls.In(*this, Clock::Game, 2.5, [this] { Close(); });
//     _hint = calls.In(*this, Clock::Real, 10, [this] { ShowHint(); });    // _hint.Cancel() takes it back
//     calls.Replace(_hint, *this, Clock::Real, 10, [this] { … });          // one at a time: the old one is taken back
//
//     auto pause = calls.Wait(Clock::Game, 0.5);
//     co_await pause;
//
// They end with their owner. Each is called in a later frame than this one, even after no time at all; those of one
// clock in the order they are due, and those due together in the order they were asked for.
#pragma once

#include "engine/base/Clocks.hpp"
#include "engine/base/Promise.hpp"

// Stands for a call that may still come. Letting go of it changes nothing.
class DelayedCall
{
public:
    void Cancel();
    // False from the moment it is called, so that it may ask for the next one.
    bool IsPending() const;

private:
    friend class DelayedCalls;
    struct Entry
    {
        double due = 0;
        std::uint64_t number = 0;
        LifeRef owner;
        std::function<void()> call; // empty once it is cancelled
    };
    std::shared_ptr<Entry> Find() const;

    std::weak_ptr<Entry> _entry;
    std::uint64_t _number = 0; // the entry may stand for a later call by now
};

class DelayedCalls : public Owner
{
public:
    explicit DelayedCalls(const Clocks& clocks) : _clocks(clocks) {}

    DelayedCall In(const Owner& owner, Clock clock, double seconds, std::function<void()> call);
    void Replace(DelayedCall& held, const Owner& owner, Clock clock, double seconds, std::function<void()> call);

    Promise<> Wait(Clock clock, double seconds);
    Promise<> NextFrame() { return Wait(Clock::Frame, 0); }
    // Settles as that promise does, or is rejected if it takes longer than so many seconds.
    Promise<> Within(Clock clock, double seconds, const Promise<>& promise);

    // Calls what is due. Once a frame, after the clocks have moved on.
    void Run();

private:
    using Entry = DelayedCall::Entry;

    const Clocks& _clocks;
    std::vector<std::shared_ptr<Entry>> _waiting[3]; // by clock; each a heap, the next one first
    std::vector<std::shared_ptr<Entry>> _free;       // to be used again
    std::uint64_t _asked = 0;
};
