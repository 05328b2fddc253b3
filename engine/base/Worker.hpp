// Does slow work on other threads: files, requests, compression.
//
//     auto loaded = worker.Run(*this, [path] { return ReadFile(path); });   // touches nothing of the game's
//     const std::string text = co_await loaded;                             // back on the main thread
//
// What the function throws rejects the promise. Work once asked for is always done, at the latest before the Worker
// ends, so a save is written even if the one who asked is gone. Two pieces of work may run side by side: who needs an
// order waits for the first before asking for the second.
#pragma once

#include "engine/base/MainThreadDispatcher.hpp"

#include <condition_variable>
#include <thread>

class Worker : public Owner
{
public:
    explicit Worker(MainThreadDispatcher& dispatcher, std::size_t threads = 4);
    ~Worker();

    template <class Function>
    auto Run(const Owner& owner, Function function);

    // What was asked for and has not been answered yet.
    std::size_t CountUnfinished() const { return _unfinished; }
    // Blocks until the work is done. Its answers come with the dispatcher's next turn, in the order it was asked for: a
    // run that waits here before each frame repeats exactly.
    void WaitForAll();

private:
    struct Job
    {
        virtual ~Job() = default;
        virtual void Do() = 0;     // on another thread
        virtual void Answer() = 0; // on the main thread, where it is also destroyed
        std::uint64_t number = 0;
    };
    template <class Function>
    struct JobOf;
    using Jobs = std::deque<std::unique_ptr<Job>>;

    void Add(std::unique_ptr<Job> job);
    void Work();
    void AnswerAll();

    MainThreadDispatcher& _dispatcher;
    const LifeRef _life = GetLife();
    std::mutex _mutex;
    std::condition_variable _hasWork, _isIdle;
    Jobs _waiting;
    Jobs _done;
    std::size_t _running = 0;
    std::size_t _unfinished = 0; // counted on the main thread
    std::uint64_t _asked = 0;
    bool _isEnding = false;
    std::vector<std::thread> _threads;
};

template <class Function>
struct Worker::JobOf : Job
{
    using Result = std::invoke_result_t<Function>;
    using Value = typename Promise<Result>::Value;

    JobOf(Function function, LifeRef owner) : function(std::move(function)), owner(std::move(owner)) {}
    void Do() override
    {
        try
        {
            if constexpr (std::is_void_v<Result>)
                function(), value.emplace();
            else
                value.emplace(function());
        }
        catch (...)
        {
            error = std::current_exception();
        }
    }
    void Answer() override
    {
        if (owner.expired())
            promise.IgnoreErrors().Reject(std::make_exception_ptr(OwnerIsGone()));
        else if (error)
            promise.Reject(error);
        else
            promise.Resolve(std::move(*value));
    }

    Function function;
    LifeRef owner;
    Promise<Result> promise;
    std::optional<Value> value;
    std::exception_ptr error;
};

template <class Function>
auto Worker::Run(const Owner& owner, Function function)
{
    auto job = std::make_unique<JobOf<Function>>(std::move(function), owner.GetLife());
    const auto promise = job->promise;
    Add(std::move(job));
    return promise;
}
