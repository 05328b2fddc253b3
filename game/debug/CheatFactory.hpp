// Makes cheats, and hands each what it needs from the scope of the running game.
#pragma once

#include "engine/base/Scope.hpp"
#include "game/debug/Cheat.hpp"

class CheatFactory
{
public:
    explicit CheatFactory(const Scope& scope) : _scope(&scope) {}

    template <class T, class... Payload>
    std::shared_ptr<ICheat> Create(Payload&&... payload) const
    {
        return _scope->Create<T>(std::forward<Payload>(payload)...);
    }
    const Scope& GetScope() const { return *_scope; }

private:
    const Scope* _scope;
};
