// A few threads that draw sprites from their text while the game goes on. Unlike a Worker they answer without the main
// thread's turn, and whoever cannot wait takes a piece of work back and does it at once.
#pragma once

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

class Painters
{
public:
    explicit Painters(int count);
    ~Painters(); // what has begun is finished, the rest is dropped

    // For any thread: they begin with it at once.
    void Add(std::function<void()> work);

    // For the main thread, which may have hundreds of pieces in a row: they begin with all of them at the next Begin,
    // as waking them each time would cost it more than the rest. Gives the work's number.
    std::uint64_t AddLater(std::function<void()> work);
    void Begin();
    // Does it here, unless one of them has begun with it.
    void Hurry(std::uint64_t number);

private:
    struct Piece
    {
        std::uint64_t number;
        std::function<void()> work;
    };
    static std::function<void()> TakeFrom(std::deque<Piece>& pieces, std::uint64_t number);
    void Work();

    std::mutex _mutex;
    std::condition_variable _hasNews;
    std::deque<Piece> _waiting;
    std::deque<Piece> _later; // the main thread's own
    std::uint64_t _count = 0;
    bool _isEnding = false;
    std::vector<std::thread> _threads;
};
