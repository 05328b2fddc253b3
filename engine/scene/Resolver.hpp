// Where the components of a new object get what their `Construct` asks for: from the components of the actor they are
// part of, then from the scope of whoever makes them, then from the scopes above.
#pragma once

#include "engine/base/Scope.hpp"

class GameObject;

class Resolver
{
public:
    Resolver(const Scope& scope, GameObject* actor) : _scope(&scope), _actor(actor) {}

    template <class T>
    T& Get() const; // in GameObject.hpp

private:
    const Scope* _scope;
    GameObject* _actor;
};
