#include "engine/base/SlicedWork.hpp"

#include <cxxabi.h>
#include <sys/mman.h>
#include <ucontext.h>

#include <exception>
#include <new>
#include <utility>
#ifdef SANITIZERS
#include <sanitizer/asan_interface.h>
#endif

namespace
{
constexpr int WorkInSlice = 1250;
constexpr std::size_t StackSize = 8 << 20; // a thread's: only what is used takes memory
constexpr std::size_t ForbiddenEnd = 1 << 16;

// Memory for one stack. The latest one waits for the next work: the system takes a while to give and to clear one.
class StackMemory
{
public:
    static void* Take()
    {
        if (void* const memory = std::exchange(spare._memory, nullptr))
            return memory;
        void* const memory = ::mmap(nullptr, StackSize, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
        if (memory == MAP_FAILED)
            throw std::bad_alloc();
        ::mprotect(memory, ForbiddenEnd, PROT_NONE);
        return memory;
    }
    static void GiveBack(void* memory) { const StackMemory former(std::exchange(spare._memory, memory)); }

    StackMemory(const StackMemory&) = delete;
    StackMemory& operator=(const StackMemory&) = delete;
    ~StackMemory()
    {
        if (_memory)
            ::munmap(_memory, StackSize);
    }

private:
    explicit StackMemory(void* memory) : _memory(memory) {}

    void* _memory;
    static thread_local StackMemory spare;
};
thread_local StackMemory StackMemory::spare(nullptr);

// No std::exception, so that nobody takes it for a fault and carries on.
struct GivenUp
{
};

// What the language keeps of the exceptions under way: each stack has its own.
struct Exceptions
{
    void* caught = nullptr;
    unsigned int uncaught = 0;
};

// One that runs, or where it stopped.
struct Stack
{
    ucontext_t place{};
    Exceptions exceptions;
    // For the sanitizer, which has to know them apart.
    const void* memory = nullptr;
    std::size_t size = 0;
    void* ghosts = nullptr;
};

// Stops here and goes on there; returns when the other one switches back.
void Switch(Stack& from, Stack& to, [[maybe_unused]] bool isForGood = false)
{
    auto& exceptions = *reinterpret_cast<Exceptions*>(abi::__cxa_get_globals());
    from.exceptions = std::exchange(exceptions, to.exceptions);
#ifdef SANITIZERS
    __sanitizer_start_switch_fiber(isForGood ? nullptr : &from.ghosts, to.memory, to.size);
#endif
    ::swapcontext(&from.place, &to.place);
#ifdef SANITIZERS
    __sanitizer_finish_switch_fiber(from.ghosts, &to.memory, &to.size);
#endif
}
} // namespace

// Switching by ucontext is what Linux offers. Android's C library has none: a port needs another Switch and Begin.
//
// The work has a stack of its own, so that it can stop anywhere. Its thread is that of whoever lets it go on: another
// one would have to be woken for each slice, on a core that knows nothing of the game yet.
struct SlicedWork::Context
{
    ~Context();
    void Begin();
    void Run();
    void DoSlice();

    std::function<void()> work;
    Stack inside, outside;
    std::exception_ptr error;
    int done = 0;
    int heldBreaths = 0;
    bool isOver = false;
    bool isGivenUp = false;
};

namespace
{
thread_local SlicedWork::Context* current = nullptr;
} // namespace

void SlicedWork::Context::Begin()
{
    void* const memory = StackMemory::Take();
#ifdef SANITIZERS
    __asan_unpoison_memory_region(static_cast<char*>(memory) + ForbiddenEnd,
                                  StackSize - ForbiddenEnd); // of whoever was here before
#endif
    inside.memory = memory;
    inside.size = StackSize;
    ::getcontext(&inside.place);
    inside.place.uc_stack.ss_sp = memory;
    inside.place.uc_stack.ss_size = StackSize;
    ::makecontext(&inside.place, [] { current->Run(); }, 0);
}

SlicedWork::Context::~Context()
{
    if (inside.memory)
        StackMemory::GiveBack(const_cast<void*>(inside.memory));
}

void SlicedWork::Context::Run()
{
#ifdef SANITIZERS
    __sanitizer_finish_switch_fiber(nullptr, &outside.memory, &outside.size);
#endif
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
    Switch(inside, outside, true);
}

void SlicedWork::Context::DoSlice()
{
    done = 0;
    if (!inside.memory)
        Begin();
    Context* const before = std::exchange(current, this);
    Switch(outside, inside);
    current = before;
}

SlicedWork::SlicedWork(std::function<void()> work) : _context(std::make_unique<Context>())
{
    _context->work = std::move(work);
}

SlicedWork::~SlicedWork()
{
    _context->isGivenUp = true;
    while (_context->inside.memory && !_context->isOver)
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
    if (context->heldBreaths > 0 || context->done < WorkInSlice || context->isGivenUp || std::uncaught_exceptions() > 0)
        return;
    Switch(context->inside, context->outside);
    if (context->isGivenUp)
        throw GivenUp();
}

HeldBreath::HeldBreath()
{
    if (current)
        ++current->heldBreaths;
}

HeldBreath::~HeldBreath()
{
    if (current)
        --current->heldBreaths;
}
