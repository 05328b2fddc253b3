// How the phone's services answer: once, from any thread, late, or never. What the game asks, it mostly asks through
// AskPhone, which brings the answer to the main thread:
//
//     auto shown = AskPhone<bool>(dispatcher, [&](PhoneAnswer<bool> answer) { prompt.Show(answer); });
//     if (co_await shown) …
//
// Who cannot do without an answer sets a time limit.
#pragma once

#include "engine/base/MainThreadDispatcher.hpp"

template <class T>
using PhoneAnswer = std::function<void(T)>;

template <class T>
Promise<T> AskPhone(MainThreadDispatcher& dispatcher, const std::function<void(PhoneAnswer<T>)>& ask)
{
    const Promise<T> promise;
    ask([&dispatcher, promise](T value) {
        dispatcher.Dispatch([promise, value = std::move(value)] { promise.Resolve(value); });
    });
    return promise;
}
