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

    // Gives the work's number.
    std::uint64_t Add(std::function<void()> work);
    // Does it here, unless one of them has begun with it.
    void Hurry(std::uint64_t number);

private:
    struct Piece
    {
        std::uint64_t number;
        std::function<void()> work;
    };
    void Work();

    std::mutex _mutex;
    std::condition_variable _hasNews;
    std::deque<Piece> _waiting;
    std::uint64_t _count = 0;
    bool _isEnding = false;
    std::vector<std::thread> _threads;
};
