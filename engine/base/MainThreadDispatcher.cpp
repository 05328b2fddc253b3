#include "engine/base/MainThreadDispatcher.hpp"

#include "engine/base/Log.hpp"

#include <iterator>

void MainThreadDispatcher::Dispatch(std::function<void()> action)
{
    Queue(_actions, std::move(action));
}

Promise<> MainThreadDispatcher::DispatchAsync(std::function<Promise<>()> start)
{
    const Promise<> done;
    Queue(_asyncActions, [this, done, start = std::move(start)] {
        try
        {
            const Promise<> started = start();
            started.Catch(*this, [done](const auto& error) { done.Reject(error); });
            started.Then(*this, [done] { done.Resolve(); }).IgnoreErrors();
        }
        catch (...)
        {
            done.Reject(std::current_exception());
        }
    });
    return done;
}

void MainThreadDispatcher::Run()
{
    try
    {
        Drain(_actions);
        Drain(_asyncActions);
    }
    catch (...)
    {
        Log::Error("Work from another thread failed: {}", ErrorText(std::current_exception()));
    }
}

void MainThreadDispatcher::Queue(Actions& queue, std::function<void()> action)
{
    const std::lock_guard lock(_mutex);
    queue.push_back(std::move(action));
}

// Takes the actions out under the lock and runs them outside, so that nobody waits for them.
void MainThreadDispatcher::Drain(Actions& queue)
{
    const auto isEmpty = [&] { // even an empty deque asks for memory
        const std::lock_guard lock(_mutex);
        return queue.empty();
    };
    while (!isEmpty())
    {
        Actions taken;
        {
            const std::lock_guard lock(_mutex);
            taken.swap(queue);
        }
        while (!taken.empty())
        {
            const auto action = std::move(taken.front());
            taken.pop_front();
            try
            {
                action();
            }
            catch (...)
            {
                const std::lock_guard lock(_mutex);
                queue.insert(queue.begin(), std::make_move_iterator(taken.begin()),
                             std::make_move_iterator(taken.end()));
                throw;
            }
        }
    }
}
