// Where the components of a new object, and the nodes of a behaviour tree, get what they need: from the components of
// the actor they are part of, then from the scope of whoever makes them, then from the scopes above.
#pragma once

#include "engine/base/Scope.hpp"

class GameObject;

class Resolver
{
public:
    Resolver(const Scope& scope, GameObject& object) : _scope(&scope), _object(&object) {}

    void Hand(void* receiver, const Needs& needs, std::string_view name) const;

private:
    void* Find(const Kind& kind) const;

    const Scope* _scope;
    GameObject* _object;
};
