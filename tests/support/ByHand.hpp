// A service that a test makes by hand, and gives what it needs. What is given stands for all its bases, too; a scope
// gives all that it has.
//
//     ByHand<MuleService> mules;
//     mules.Take(player.GetScope(), actions);
#pragma once

#include "engine/base/Scope.hpp"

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
        Scope given(Choose(things...));
        (Add(given, things), ...);
        GetNeeds().Hand(static_cast<T*>(this), KindOf<T>.name, [&](const Kind& kind) { return given.Find(kind); });
        if constexpr (requires { T::Construct(); })
            T::Construct();
    }

private:
    template <class... Types>
    struct TypeList
    {
    };

    template <class... Things>
    static Scope* Choose(Things&... things)
    {
        Scope* chosen = nullptr;
        const auto look = [&]<class Thing>(Thing& thing) {
            if constexpr (std::is_same_v<Thing, Scope>)
                chosen = &thing;
        };
        (look(things), ...);
        return chosen;
    }
    template <class Thing>
    static void Add(Scope& given, Thing& thing)
    {
        auto& plain = const_cast<std::remove_const_t<Thing>&>(thing);
        if constexpr (!std::is_same_v<Thing, Scope>)
            AddBases(given, plain, TypeList<__bases(std::remove_const_t<Thing>)...>());
    }
    template <class Thing, class... Bases>
    static void AddBases(Scope& given, Thing& thing, TypeList<Bases...>)
    {
        given.BindExisting(thing);
        [[maybe_unused]] const auto add = [&]<class Base>(Base*) {
            if constexpr (std::is_convertible_v<Thing*, Base*>)
                given.BindExisting<Base>(thing);
        };
        (add(static_cast<Bases*>(nullptr)), ...);
    }
};
