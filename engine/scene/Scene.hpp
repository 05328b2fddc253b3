// A group of objects that come and go together: a level, the game's common objects, the boot screen. It has the scope
// its components are served from.
#pragma once

#include "engine/scene/GameObject.hpp"

class Scene : public Referable
{
public:
    const std::string& GetName() const { return _name; }
    Scope& GetScope() const { return *_scope; }
    World& GetWorld() const { return *_world; }
    std::span<GameObject* const> GetRoots() const { return _roots; }

    // An object by its path from a root, "Ranch/Yard". Null if there is none.
    GameObject* Find(std::string_view path) const;
    // Depth-first through its roots.
    template <class T>
    std::vector<T*> FindAll(Search search = Search::Active) const
    {
        std::vector<T*> all;
        for (GameObject* root : _roots)
            for (T* found : root->FindAllInChildren<T>(search))
                all.push_back(found);
        return all;
    }

private:
    friend class World;
    friend class GameObject;

    std::string _name;
    World* _world = nullptr;
    Scope* _scope = nullptr;
    std::vector<GameObject*> _roots;
};
