#include "engine/render/Workers.hpp"

Workers::Workers(int count)
{
    for (int i = 0; i < count; ++i)
        _threads.emplace_back([this] {
            std::unique_lock lock(_mutex);
            while (true)
            {
                _hasWork.wait(lock, [this] { return _isEnding || !_work.empty(); });
                if (_isEnding)
                    return;
                const auto work = std::move(_work.front());
                _work.pop_front();
                lock.unlock();
                work();
                lock.lock();
            }
        });
}

Workers::~Workers()
{
    {
        const std::lock_guard lock(_mutex);
        _isEnding = true;
    }
    _hasWork.notify_all();
    for (std::thread& thread : _threads)
        thread.join();
}

void Workers::Add(std::function<void()> work)
{
    {
        const std::lock_guard lock(_mutex);
        _work.push_back(std::move(work));
    }
    _hasWork.notify_one();
}

bool Workers::DoOne()
{
    std::function<void()> work;
    {
        const std::lock_guard lock(_mutex);
        if (_work.empty())
            return false;
        work = std::move(_work.front());
        _work.pop_front();
    }
    work();
    return true;
}
