// How a promise ended, as a value in place of a throw, for whoever goes on either way:
//
//     const auto ended = OutcomeOf(*this, _record->SaveToDevice());
//     const Outcome<> saved = co_await ended;
//     if (!saved.IsSuccessful()) …
//
// Failures are not logged: report `saved.GetReason()` yourself. If the owner of the awaited work is gone, whoever
// awaits it ends as well.
#pragma once

#include "engine/base/Promise.hpp"

template <class T = void>
struct Outcome
{
    std::optional<typename Promise<T>::Value> result{}; // nothing if it failed
    std::exception_ptr error{};                         // null if it went well

    bool IsSuccessful() const { return !error; }
    std::string GetReason() const { return ErrorText(error); }
};

template <class T>
Promise<Outcome<T>> OutcomeOf(const Owner& owner, const Promise<T>& promise)
{
    const Promise<Outcome<T>> outcome;
    promise
        .Then(owner,
              [outcome](const auto&... value) { outcome.Resolve({.result = typename Promise<T>::Value(value...)}); })
        .Catch(owner, [outcome](const std::exception_ptr& error) {
            IsOwnerGone(error) ? outcome.Reject(error) : outcome.Resolve({.error = error});
        });
    return outcome;
}
