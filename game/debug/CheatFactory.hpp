// Makes cheats, and hands each what its `Construct` asks for from the scope of the running game.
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
        auto cheat = std::make_shared<T>(std::forward<Payload>(payload)...);
        Inject(*cheat, *_scope);
        return cheat;
    }
    const Scope& GetScope() const { return *_scope; }

private:
    const Scope* _scope;
};
