// A service that a test makes by hand, and gives what it needs. What is given stands for all its bases, too; a scope
// gives all that it has.
//
//     ByHand<MuleService> mules;
//     mules.Take(player.GetScope(), actions);
#pragma once

#include "engine/base/Scope.hpp"
#include "tests/support/Bases.hpp"

template <class T>
class ByHand : private NeedsNotebook, public T
{
public:
    template <class... Arguments>
    explicit ByHand(Arguments&&... arguments) : T(std::forward<Arguments>(arguments)...)
    {
        Close(static_cast<T*>(this));
    }

    template <class... Things>
    void Take(Things&... things)
    {
        const auto find = [&](const Kind& kind) {
            void* found = nullptr;
            ((found = found ? found : FindPart(kind, things)), ...);
            ((found = found ? found : FindIn(kind, things)), ...);
            return found;
        };
        GetNeeds().Hand(static_cast<T*>(this), KindOf<T>.name, find);
        if constexpr (requires { T::Construct(); })
            T::Construct();
    }

private:
    template <class Thing>
    static void* FindPart(const Kind& kind, Thing& thing)
    {
        if constexpr (std::is_same_v<Thing, Scope>)
            return nullptr;
        else
            return FindBase(kind.name, const_cast<std::remove_const_t<Thing>*>(&thing), typeid(Thing));
    }
    template <class Thing>
    static void* FindIn(const Kind& kind, Thing& thing)
    {
        if constexpr (std::is_same_v<Thing, Scope>)
            return thing.Find(kind);
        else
            return nullptr;
    }
};
