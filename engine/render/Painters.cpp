#include "engine/render/Painters.hpp"

#include <SDL.h>

#include <algorithm>

Painters::Painters(int count)
{
    for (int i = 0; i < count; ++i)
        _threads.emplace_back([this] { Work(); });
}

Painters::~Painters()
{
    {
        const std::lock_guard lock(_mutex);
        _isEnding = true;
    }
    _hasNews.notify_all();
    for (std::thread& thread : _threads)
        thread.join();
}

std::uint64_t Painters::Add(std::function<void()> work)
{
    const std::lock_guard lock(_mutex);
    _waiting.push_back({++_count, std::move(work)});
    _hasNews.notify_one();
    return _count;
}

void Painters::Hurry(std::uint64_t number)
{
    std::unique_lock lock(_mutex);
    const auto found =
        std::find_if(_waiting.begin(), _waiting.end(), [&](const Piece& piece) { return piece.number == number; });
    if (found == _waiting.end())
        return;
    const auto work = std::move(found->work);
    _waiting.erase(found);
    lock.unlock();
    work();
}

void Painters::Work()
{
    std::unique_lock lock(_mutex);
    while (true)
    {
        _hasNews.wait(lock, [this] { return _isEnding || !_waiting.empty(); });
        if (_isEnding)
            return SDL_TLSCleanup(); // what SDL keeps for each thread, it does not free at the end of ours
        const auto work = std::move(_waiting.front().work);
        _waiting.pop_front();
        lock.unlock();
        work();
        lock.lock();
    }
}
