#include "engine/base/SlicedWork.hpp"

#include <exception>
#include <semaphore>
#include <thread>
#include <utility>

namespace
{
constexpr int WorkInSlice = 2500;

// No std::exception, so that nobody takes it for a fault and carries on.
struct GivenUp
{
};
} // namespace

// The work has a thread of its own, so that it can stop anywhere. Only one of the two ever runs: a slice begins and
// ends by handing over.
struct SlicedWork::Context
{
    void Run();
    void DoSlice();

    std::function<void()> work;
    std::thread thread;
    std::binary_semaphore mayGoOn{0}, hasPaused{0};
    std::exception_ptr error;
    int done = 0;
    bool isOver = false;
    bool isGivenUp = false;
};

namespace
{
thread_local SlicedWork::Context* current = nullptr;
thread_local int heldBreaths = 0;
} // namespace

void SlicedWork::Context::Run()
{
    current = this;
    try
    {
        work();
    }
    catch (const GivenUp&)
    {}
    catch (...)
    {
        error = std::current_exception();
    }
    isOver = true;
    hasPaused.release();
}

void SlicedWork::Context::DoSlice()
{
    done = 0;
    if (thread.joinable())
        mayGoOn.release();
    else
        thread = std::thread([this] { Run(); });
    hasPaused.acquire();
    if (isOver)
        thread.join();
}

SlicedWork::SlicedWork(std::function<void()> work) : _context(std::make_unique<Context>())
{
    _context->work = std::move(work);
}

SlicedWork::~SlicedWork()
{
    _context->isGivenUp = true;
    while (_context->thread.joinable())
        _context->DoSlice();
}

bool SlicedWork::GoOn()
{
    if (!_context->isOver)
        _context->DoSlice();
    if (_context->error)
        std::rethrow_exception(std::exchange(_context->error, nullptr));
    return _context->isOver;
}

void Breathe(int work)
{
    SlicedWork::Context* const context = current;
    if (!context)
        return;
    context->done += work;
    if (heldBreaths > 0 || context->done < WorkInSlice || context->isGivenUp || std::uncaught_exceptions() > 0)
        return;
    context->hasPaused.release();
    context->mayGoOn.acquire();
    if (context->isGivenUp)
        throw GivenUp();
}

HeldBreath::HeldBreath()
{
    ++heldBreaths;
}

HeldBreath::~HeldBreath()
{
    --heldBreaths;
}
