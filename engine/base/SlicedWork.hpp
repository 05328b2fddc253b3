// Long work on the main thread, done a slice in each frame, so that no frame gets long: a level that comes in.
//
//     SlicedWork work([this] { Build(); });       // Build calls Breathe() between its pieces
//     while (!work.GoOn())
//         co_await nextFrame;
//
// How much a slice holds is counted, not timed, so that every run takes the same frames.
#pragma once

#include <functional>
#include <memory>

class SlicedWork
{
public:
    explicit SlicedWork(std::function<void()> work);
    // What is not done by then is given up: its Breathe throws.
    ~SlicedWork();
    SlicedWork(const SlicedWork&) = delete;
    SlicedWork& operator=(const SlicedWork&) = delete;

    // Does the next slice. True once all is done; throws what the work threw.
    bool GoOn();

    struct Context;

private:
    std::unique_ptr<Context> _context;
};

// Between two pieces of work: the next one comes in the next slice if this one has had its share. `work`: what was done
// since the last call, in microseconds of an ordinary PC. Does nothing for work that is not sliced.
void Breathe(int work);

// While one exists, Breathe does not pause: for calls into libraries, which must not be left halfway.
class HeldBreath
{
public:
    HeldBreath();
    ~HeldBreath();
    HeldBreath(const HeldBreath&) = delete;
    HeldBreath& operator=(const HeldBreath&) = delete;
};
