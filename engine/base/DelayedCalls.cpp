/*
 * Keeps one heap of entries for each clock, and calls from its front what is due when Run comes
 * by. Emptied entries are used again, so a handle holds a weak reference and the number its call
 * was given; once the numbers differ, the handle stands for nothing. Cancelling leaves the entry
 * in the heap without its function, and Run drops it when it is due.
 */
#include "engine/base/DelayedCalls.hpp"

#include "engine/base/Log.hpp"

#include <algorithm>

namespace
{
// The standard heaps have their greatest in front.
constexpr auto IsLater = [](const auto& a, const auto& b) {
    // Equal times fall back on the number: of calls 4 and 5, both due at 3.0, 4 comes first.
    return a->due != b->due ? a->due > b->due : a->number > b->number;
};
} // namespace

std::shared_ptr<DelayedCall::Entry> DelayedCall::Find() const
{
    auto entry = _entry.lock();
    return entry && entry->number == _number ? entry : nullptr;
}

void DelayedCall::Cancel()
{
    if (const auto entry = Find())
        entry->call = nullptr;
    _entry.reset();
}

bool DelayedCall::IsPending() const
{
    const auto entry = Find();
    return entry && entry->call && !entry->owner.expired();
}

DelayedCall DelayedCalls::In(const Owner& owner, Clock clock, double seconds, std::function<void()> call)
{
    auto& waiting = _waiting[static_cast<std::size_t>(clock)];
    const double due = _clocks.Get(clock) + std::max(seconds, 0.0);
    if (_free.empty())
        _free.push_back(std::make_shared<Entry>());
    waiting.push_back(std::move(_free.back()));
    _free.pop_back();
    *waiting.back() = {due, ++_asked, owner.GetLife(), std::move(call)};
    DelayedCall handle;
    handle._entry = waiting.back();
    handle._number = _asked;
    std::push_heap(waiting.begin(), waiting.end(), IsLater);
    return handle;
}

void DelayedCalls::Replace(DelayedCall& held, const Owner& owner, Clock clock, double seconds,
                           std::function<void()> call)
{
    // Dropping the handle alone would leave the old call waiting.
    held.Cancel();
    held = In(owner, clock, seconds, std::move(call));
}

Promise<> DelayedCalls::Wait(Clock clock, double seconds)
{
    const Promise<> over;
    In(*this, clock, seconds, [over] { over.Resolve(); });
    return over;
}

Promise<> DelayedCalls::Within(Clock clock, double seconds, const Promise<>& promise)
{
    const Promise<> outcome;
    promise.Then(*this, [outcome] { outcome.Resolve(); }).Catch(*this, [outcome](const std::exception_ptr& error) {
        outcome.Reject(error);
    });
    if (!outcome.IsSettled())
        In(*this, clock, seconds,
           [outcome, seconds] { outcome.Reject(Log::Format("it took longer than {} seconds", seconds)); });
    return outcome;
}

void DelayedCalls::Run()
{
    const std::uint64_t last = _asked; // what is asked for from here on waits for another frame
    for (std::size_t clock = 0; clock < std::size(_waiting); ++clock)
    {
        auto& waiting = _waiting[clock];
        const double now = _clocks.Get(static_cast<Clock>(clock));
        // Calls made below may push to this heap: with last at 7, number 8 asked for with no delay
        // is due now but ends the loop.
        while (!waiting.empty() && waiting.front()->due <= now && waiting.front()->number <= last)
        {
            std::pop_heap(waiting.begin(), waiting.end(), IsLater);
            // The entry is emptied and freed before the call runs, since the call may ask for
            // another and reuse it; its number 0 matches no handle given out.
            const auto call = std::move(waiting.back()->call);
            const bool isWanted = call && !waiting.back()->owner.expired();
            *waiting.back() = {};
            _free.push_back(std::move(waiting.back()));
            waiting.pop_back();
            if (isWanted)
                Guarded(call, &call.target_type());
        }
    }
}
