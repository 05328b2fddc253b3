#include "engine/base/SlicedWork.hpp"

#include <ucontext.h>

#include <exception>
#include <utility>

namespace
{
constexpr int WorkInSlice = 2500;
constexpr std::size_t StackSize = 4 << 20;

// No std::exception, so that nobody takes it for a fault and carries on.
struct GivenUp
{
};
} // namespace

// The work has a stack of its own on the main thread: a slice ends by going back to whoever asked for it.
struct SlicedWork::Context
{
    std::function<void()> work;
    std::unique_ptr<std::byte[]> stack;
    ucontext_t inside{}, outside{};
    Context* former = nullptr; // which it runs within
    std::exception_ptr error;
    int done = 0;
    bool hasStarted = false;
    bool isOver = false;
    bool isGivenUp = false;
};

namespace
{
thread_local SlicedWork::Context* current = nullptr;
thread_local int heldBreaths = 0;

void Run()
{
    SlicedWork::Context& context = *current;
    try
    {
        context.work();
    }
    catch (const GivenUp&)
    {}
    catch (...)
    {
        context.error = std::current_exception();
    }
    context.isOver = true;
    swapcontext(&context.inside, &context.outside);
}

void Enter(SlicedWork::Context& context)
{
    context.done = 0;
    context.former = std::exchange(current, &context);
    const int held = std::exchange(heldBreaths, 0);
    swapcontext(&context.outside, &context.inside);
    heldBreaths = held;
    current = context.former;
}
} // namespace

SlicedWork::SlicedWork(std::function<void()> work) : _context(std::make_unique<Context>())
{
    _context->work = std::move(work);
}

SlicedWork::~SlicedWork()
{
    _context->isGivenUp = true;
    while (_context->hasStarted && !_context->isOver)
        Enter(*_context);
}

bool SlicedWork::GoOn()
{
    Context& context = *_context;
    if (context.isOver)
        return true;
    if (!std::exchange(context.hasStarted, true))
    {
#ifdef __SANITIZE_ADDRESS__
        // The sanitizer knows one stack: there the work is done at once.
        context.isOver = true;
        context.work();
        return true;
#else
        context.stack = std::make_unique_for_overwrite<std::byte[]>(StackSize);
        getcontext(&context.inside);
        context.inside.uc_stack.ss_sp = context.stack.get();
        context.inside.uc_stack.ss_size = StackSize;
        makecontext(&context.inside, Run, 0);
#endif
    }
    Enter(context);
    if (context.error)
        std::rethrow_exception(std::exchange(context.error, nullptr));
    return context.isOver;
}

void Breathe(int work)
{
    SlicedWork::Context* const context = current;
    if (!context)
        return;
    context->done += work;
    if (heldBreaths > 0)
        return;
    if (context->done < WorkInSlice || context->isGivenUp)
        return;
    // The library keeps the exceptions that are under way by thread, not by stack.
    if (std::uncaught_exceptions() > 0 || std::current_exception())
        return;
    swapcontext(&context->inside, &context->outside);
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
