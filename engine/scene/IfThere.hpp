// Calls a method of an object that may be gone by then:
//
//     lock.opened = IfThere<&Gate::Open>(this);
//     lock.opened = IfThere<&Gate::SetOpen>(this, true);    // with these arguments first, then with the caller's
#pragma once

#include "engine/scene/Ref.hpp"

#include <utility>

template <auto Method, class T, class... Values>
auto IfThere(T* object, Values... values)
{
    return [ref = Ref<T>(object), values...](auto&&... others) {
        if (T* const there = ref.Get())
            (there->*Method)(values..., std::forward<decltype(others)>(others)...);
    };
}
