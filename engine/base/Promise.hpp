// A value that comes later, or the reason why it never will. Continuations run on the main thread; on a settled promise
// they run at once. Each belongs to an owner and is forgotten when that owner ends.
//
// A member function of an Owner that returns a Promise may be a coroutine:
//
//     Promise<int> CattleYard::Deliver(int animals)   // take arguments by value: references may be gone later
//     {
//         auto opened = gate->Open();                 // name what you await: g++ 12 mishandles some temporaries
//         co_await opened;                            // throws if the promise was rejected
//         co_return animals * 25;
//     }
//
// When its owner ends, the coroutine is destroyed where it waits and its promise is rejected with OwnerIsGone. A free
// function or a lambda may be one too, if one of its arguments is the owner.
#pragma once

#include "engine/base/Faults.hpp"
#include "engine/base/Owner.hpp"

#include <exception>
#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <variant>

struct OwnerIsGone : std::runtime_error
{
    OwnerIsGone() : std::runtime_error("the one who waited for this is gone") {}
};

// The text of an error, for logs and messages.
std::string ErrorText(const std::exception_ptr& error);
bool IsOwnerGone(const std::exception_ptr& error);

namespace PromiseDetail
{
// Told of each rejected promise that nobody listened to by the time its last holder let go. OwnerIsGone is no fault.
void ReportUnhandled(const std::exception_ptr& error);

struct StateBase
{
    std::exception_ptr error;
    std::vector<std::function<void()>> waiting;
    bool isHandled = false;

    ~StateBase()
    {
        if (error && !isHandled)
            ReportUnhandled(error);
    }
    void Settle()
    {
        for (auto& next : std::exchange(waiting, {}))
            Guarded(next);
    }
};

template <class... Arguments>
LifeRef FindLife(Arguments&... arguments)
{
    LifeRef life;
    bool isFound = false;
    auto look = [&](auto& argument) {
        if constexpr (requires { argument.GetLife(); })
            if (!isFound)
            {
                life = argument.GetLife();
                isFound = true;
            }
    };
    (look(arguments), ...);
    return life;
}

template <class T>
struct ReturnValue;
template <class T>
struct ReturnVoid;
template <class T>
struct Awaiter;
} // namespace PromiseDetail

template <class T = void>
class [[nodiscard]] Promise
{
public:
    using Value = std::conditional_t<std::is_void_v<T>, std::monostate, T>;

    Promise() : _state(std::make_shared<State>()) {}

    static Promise Resolved(Value value = Value())
    {
        Promise promise;
        promise.Resolve(std::move(value));
        return promise;
    }
    static Promise Rejected(std::exception_ptr error)
    {
        Promise promise;
        promise.Reject(std::move(error));
        return promise;
    }
    static Promise Rejected(const std::string& why)
    {
        return Rejected(std::make_exception_ptr(std::runtime_error(why)));
    }

    bool IsSettled() const { return IsResolved() || IsRejected(); }
    bool IsResolved() const { return _state->value.has_value(); }
    bool IsRejected() const { return _state->error != nullptr; }

    // Settles it; a promise that is settled already stays as it is.
    void Resolve(Value value = Value()) const
    {
        if (IsSettled())
            return;
        const auto state = _state; // a continuation may destroy the last promise that names it
        state->value = std::move(value);
        state->Settle();
    }
    void Reject(std::exception_ptr error) const
    {
        if (IsSettled())
            return;
        const auto state = _state;
        state->error = std::move(error);
        state->Settle();
    }
    void Reject(const std::string& why) const { Reject(std::make_exception_ptr(std::runtime_error(why))); }

    // The value of a settled promise; throws its error if it was rejected.
    const Value& Result() const
    {
        if (_state->error)
        {
            _state->isHandled = true;
            std::rethrow_exception(_state->error);
        }
        return _state->value.value();
    }
    std::exception_ptr GetError() const
    {
        _state->isHandled = true;
        return _state->error;
    }

    // Calls `next` with the value. What it returns, or what the promise it returns gives, is the value of the new
    // promise.
    template <class Next>
    auto Then(const Owner& owner, Next next) const;

    // Calls `handle` with the error (std::exception_ptr) if it is rejected. Returns this promise.
    template <class Handle>
    const Promise& Catch(const Owner& owner, Handle handle) const
    {
        WhenSettled([life = owner.GetLife(), settled = _state.get(), handle = std::move(handle)]() mutable {
            if (settled->error && !life.expired())
                handle(settled->error);
        });
        _state->isHandled = true;
        return *this;
    }

    // Calls `next` when it is settled, either way. Returns this promise.
    template <class Next>
    const Promise& Finally(const Owner& owner, Next next) const
    {
        WhenSettled([life = owner.GetLife(), next = std::move(next)]() mutable {
            if (!life.expired())
                next();
        });
        return *this;
    }

    // Below Then, Catch and Finally: no owner guards this. For code that settles other promises.
    void WhenSettled(std::function<void()> next) const
    {
        if (IsSettled())
            next();
        else
            _state->waiting.push_back(std::move(next));
    }

    // A failure here is expected, or someone else reports it: it is not logged as unhandled.
    const Promise& IgnoreErrors() const
    {
        _state->isHandled = true;
        return *this;
    }

    bool operator==(const Promise& other) const { return _state == other._state; }

    struct promise_type;

private:
    template <class>
    friend class Promise;

    // What waits for a settlement is kept in here, so it may name the state by a bare pointer.
    struct State : PromiseDetail::StateBase
    {
        std::optional<Value> value;
    };
    std::shared_ptr<State> _state;
};

namespace PromiseDetail
{
template <class T>
struct IsPromise : std::false_type
{
};
template <class T>
struct IsPromise<Promise<T>> : std::true_type
{
    using Value = T;
};

template <class T>
struct ReturnValue
{
    Promise<T> promise;
    void return_value(T value) { promise.Resolve(std::move(value)); }
};
template <>
struct ReturnValue<void>
{
    Promise<void> promise;
    void return_void() { promise.Resolve(); }
};

template <class T>
struct Awaiter
{
    Promise<T> awaited;
    LifeRef life;

    bool await_ready() const { return awaited.IsSettled() && !life.expired(); }
    void await_suspend(std::coroutine_handle<> frame)
    {
        const auto owner = life.lock();
        if (!owner) // it ended while its own coroutine ran
            return frame.destroy();
        owner->waiting.push_back(frame);
        awaited.WhenSettled([frame, life = life] {
            if (const auto waitingOwner = life.lock(); waitingOwner && std::erase(waitingOwner->waiting, frame))
                frame.resume();
        });
    }
    T await_resume() const
    {
        if constexpr (std::is_void_v<T>)
            awaited.Result();
        else
            return awaited.Result();
    }
};
} // namespace PromiseDetail

template <class T>
struct Promise<T>::promise_type : PromiseDetail::ReturnValue<T>
{
    LifeRef life;

    template <class... Arguments>
    explicit promise_type(Arguments&... arguments) : life(PromiseDetail::FindLife(arguments...))
    {
        static_assert((requires { arguments.GetLife(); } || ...), "a coroutine needs an owner");
    }
    ~promise_type()
    {
        if (!this->promise.IsSettled())
        {
            this->promise.IgnoreErrors();
            this->promise.Reject(std::make_exception_ptr(OwnerIsGone()));
        }
    }

    Promise get_return_object() { return this->promise; }
    std::suspend_never initial_suspend() noexcept { return {}; }
    std::suspend_never final_suspend() noexcept { return {}; }
    void unhandled_exception() { this->promise.Reject(std::current_exception()); }

    template <class U>
    auto await_transform(Promise<U> awaited)
    {
        return PromiseDetail::Awaiter<U>{std::move(awaited), life};
    }
};

template <class T>
template <class Next>
auto Promise<T>::Then(const Owner& owner, Next next) const
{
    auto call = [](auto& function, const auto& value) {
        if constexpr (std::is_void_v<T>)
            return (void)value, function();
        else
            return function(value);
    };
    using Returned = decltype(call(next, std::declval<const Value&>()));
    constexpr bool returnsPromise = PromiseDetail::IsPromise<Returned>::value;
    using Outer = std::conditional_t<returnsPromise, Returned, Promise<Returned>>;

    Outer outer;
    _state->isHandled = true; // the new promise carries the error on
    WhenSettled([life = owner.GetLife(), settled = _state.get(), outer, call, next = std::move(next)]() mutable {
        if (life.expired())
            return outer.IgnoreErrors().Reject(std::make_exception_ptr(OwnerIsGone()));
        if (settled->error)
            return outer.Reject(settled->error);
        try
        {
            if constexpr (returnsPromise)
            {
                Returned inner = call(next, *settled->value);
                inner.IgnoreErrors();
                inner.WhenSettled([outer, from = inner._state.get()] {
                    from->error ? outer.Reject(from->error) : outer.Resolve(*from->value);
                });
            }
            else if constexpr (std::is_void_v<Returned>)
            {
                call(next, *settled->value);
                outer.Resolve();
            }
            else
                outer.Resolve(call(next, *settled->value));
        }
        catch (...)
        {
            outer.Reject(std::current_exception());
        }
    });
    return outer;
}
