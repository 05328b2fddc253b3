/*
 * Runs pieces of work on a few threads, in the order they were queued. _mutex guards _waiting and
 * _isEnding, while _later is touched without a lock and so belongs to the one thread that calls
 * AddLater, Begin and Hurry. Work lets go of the lock while a piece runs, so others can be added
 * or taken back meanwhile.
 */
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

void Painters::Add(std::function<void()> work)
{
    {
        const std::lock_guard lock(_mutex);
        // Numbers from AddLater start at 1, so Hurry cannot take back a piece with 0.
        _waiting.push_back({0, std::move(work)});
    }
    _hasNews.notify_one();
}

std::uint64_t Painters::AddLater(std::function<void()> work)
{
    _later.push_back({++_count, std::move(work)});
    return _count;
}

void Painters::Begin()
{
    if (_later.empty())
        return;
    {
        const std::lock_guard lock(_mutex);
        std::ranges::move(_later, std::back_inserter(_waiting));
    }
    const bool isOne = _later.size() == 1;
    _later.clear();
    isOne ? _hasNews.notify_one() : _hasNews.notify_all();
}

void Painters::Hurry(std::uint64_t number)
{
    std::function<void()> work = TakeFrom(_later, number);
    if (!work)
    {
        const std::lock_guard lock(_mutex);
        work = TakeFrom(_waiting, number);
    }
    // A piece in neither list has been begun or is done; Hurry returns without waiting for its
    // end.
    if (work)
        work();
}

std::function<void()> Painters::TakeFrom(std::deque<Piece>& pieces, std::uint64_t number)
{
    const auto found = std::ranges::find(pieces, number, &Piece::number);
    if (found == pieces.end())
        return nullptr;
    std::function<void()> work = std::move(found->work);
    pieces.erase(found);
    return work;
}

void Painters::Work()
{
    std::unique_lock lock(_mutex);
    while (true)
    {
        _hasNews.wait(lock, [this] { return _isEnding || !_waiting.empty(); });
        // Checked before the queue, so pieces still waiting are dropped.
        if (_isEnding)
            return SDL_TLSCleanup(); // what SDL keeps for each thread, it does not free at the end of ours
        const auto work = std::move(_waiting.front().work);
        _waiting.pop_front();
        lock.unlock();
        work();
        lock.lock();
    }
}
