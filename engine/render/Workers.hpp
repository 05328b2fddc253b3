// A few threads for work that needs nothing of the game: drawing sprites from their text, packing a record.
#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <mutex>
#include <thread>
#include <vector>

class Workers
{
public:
    explicit Workers(int count);
    ~Workers(); // what has begun is finished, the rest is dropped

    // The future may be polled, or given to WaitFor. What the work throws comes out of it.
    template <class Work>
    auto Run(Work work)
    {
        auto task = std::make_shared<std::packaged_task<decltype(work())()>>(std::move(work));
        auto future = task->get_future();
        Add([task] { (*task)(); });
        return future;
    }

    // Lends a hand with the waiting work until this piece is done.
    template <class T>
    void WaitFor(const std::future<T>& future)
    {
        while (!IsReady(future))
            if (!DoOne())
                future.wait();
    }

    template <class T>
    static bool IsReady(const std::future<T>& future)
    {
        return future.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }

private:
    void Add(std::function<void()> work);
    bool DoOne();

    std::mutex _mutex;
    std::condition_variable _hasWork;
    std::deque<std::function<void()>> _work;
    bool _isEnding = false;
    std::vector<std::thread> _threads;
};
