#include "engine/base/Worker.hpp"

#include <algorithm>

Worker::Worker(MainThreadDispatcher& dispatcher, std::size_t threads) : _dispatcher(dispatcher)
{
    for (std::size_t i = 0; i < threads; ++i)
        _threads.emplace_back([this] { Work(); });
}

Worker::~Worker()
{
    {
        const std::lock_guard lock(_mutex);
        _isEnding = true;
    }
    _hasWork.notify_all();
    for (std::thread& thread : _threads)
        thread.join();
    AnswerAll(); // every promise settles
}

void Worker::Add(std::unique_ptr<Job> job)
{
    ++_unfinished;
    job->number = ++_asked;
    {
        const std::lock_guard lock(_mutex);
        _waiting.push_back(std::move(job));
    }
    _hasWork.notify_one(); // waking them all would cost the main thread more than the rest
}

void Worker::Work()
{
    std::unique_lock lock(_mutex);
    for (;;)
    {
        _hasWork.wait(lock, [this] { return _isEnding || !_waiting.empty(); });
        if (_waiting.empty())
            return;
        auto job = std::move(_waiting.front());
        _waiting.pop_front();
        ++_running;

        lock.unlock();
        job->Do();
        lock.lock();

        --_running;
        _done.push_back(std::move(job));
        if (_done.size() == 1) // else the main thread has been asked already
            _dispatcher.Dispatch([this, life = _life] {
                if (!life.expired())
                    AnswerAll();
            });
        if (_waiting.empty() && _running == 0)
            _isIdle.notify_all();
    }
}

void Worker::WaitForAll()
{
    std::unique_lock lock(_mutex);
    _isIdle.wait(lock, [this] { return _waiting.empty() && _running == 0; });
}

void Worker::AnswerAll()
{
    Jobs done;
    {
        const std::lock_guard lock(_mutex);
        done.swap(_done);
    }
    std::sort(done.begin(), done.end(), [](const auto& a, const auto& b) { return a->number < b->number; });
    _unfinished -= done.size();
    for (const auto& job : done)
        job->Answer();
}
