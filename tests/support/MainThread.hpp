// What a frame does for those who wait, without a game around it: answers from other threads and due calls, by a clock
// that a test moves.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Worker.hpp"

class MainThread
{
public:
    // Lets frames of a tenth of a second pass until the promise is settled, for an hour at most.
    template <class T>
    const Promise<T>& Await(const Promise<T>& promise)
    {
        for (int frame = 0; frame < 36000 && !promise.IsSettled(); ++frame)
        {
            worker.WaitForAll();
            dispatcher.Run();
            time.Pass(0.1);
            clocks.NextFrame();
            calls.Run();
        }
        return promise;
    }

    ManualTime time{DateTime::From(2030, 6, 1)};
    Clocks clocks{time};
    DelayedCalls calls{clocks};
    MainThreadDispatcher dispatcher;
    Worker worker{dispatcher};
};
