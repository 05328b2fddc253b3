// Brings work from other threads to the main thread, where the game's objects may be touched.
//
//     dispatcher.Dispatch([this] { … });                       // from any thread: runs in the next frame
//     dispatcher.DispatchAsync([this] { return Reconnect(); }); // a function that gives a promise
//
// Once a frame all of it runs in the order it came, plain actions before the others. What an action dispatches itself
// runs in the same frame. An action that throws is logged, and the ones behind it wait for the next frame.
#pragma once

#include "engine/base/Promise.hpp"

#include <deque>
#include <mutex>

class MainThreadDispatcher : public Owner
{
public:
    void Dispatch(std::function<void()> action);

    // The promise settles as the one that the function gives. Wait for it on the main thread only.
    Promise<> DispatchAsync(std::function<Promise<>()> start);

    // The main thread's turn, once a frame.
    void Run();

private:
    using Actions = std::deque<std::function<void()>>;

    void Queue(Actions& queue, std::function<void()> action);
    void Drain(Actions& queue);

    std::mutex _mutex;
    Actions _actions;
    Actions _asyncActions;
};
