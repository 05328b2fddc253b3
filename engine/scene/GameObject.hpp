// A thing in the world or on the screen: a place, children that move along, and components that give it abilities.
#pragma once

#include "engine/scene/ComponentTypes.hpp"

#include <span>
#include <string>

class Scene;

// Whether a search also finds what is switched off. What is being destroyed is never found.
enum class Search
{
    Active,
    All
};

class GameObject : public Referable
{
public:
    const std::string& GetName() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    const std::string& GetTag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }
    int GetLayer() const { return _layer; } // see Layers.hpp
    void SetLayer(int layer);
    World& GetWorld() const { return *_world; }
    Scene& GetScene() const { return *_scene; }
    // Names from the outermost object down, "Ranch/Yard/Gate". For messages and tools.
    std::string GetPath() const;

    // Its own switch, and whether it and all above it are on.
    bool IsActiveSelf() const { return _isActiveSelf; }
    bool IsActive() const { return _isActive; }
    void SetActive(bool isActive);

    // Takes effect after the frame's logic; until then it goes on. A copy made in the same frame does not meet it.
    void Destroy();
    // Takes effect at once. For objects whose own components are not running on the stack.
    void DestroyNow();
    bool IsDying() const { return _isDying; }
    // The same as Destroy, for all below it.
    void DestroyChildren();

    // --- the tree
    GameObject* GetParent() const { return _parent; }
    std::span<GameObject* const> GetChildren() const { return _children; }
    // Without a parent it becomes a root of its scene. `keepsPlace`: it stays where it is in the world.
    void SetParent(GameObject* parent, bool keepsPlace = false);
    std::size_t GetSiblingIndex() const;
    void SetSiblingIndex(std::size_t index);
    bool IsWithin(const GameObject& ancestor) const; // itself counts
    // A child by its path, "Body/List"; "." is the object itself, ".." its parent. Null if there is none.
    GameObject* FindChild(std::string_view path) const;
    // The root of the creature, hero or machine this is a part of: its components are handed to each other.
    GameObject* GetActor() const;
    void SetIsActor(bool isActor) { _isActor = isActor; }

    // --- its place. Positions in world units, angles in degrees counter-clockwise.
    Vector2 GetLocalPosition() const { return _position; }
    float GetLocalRotation() const { return _rotation; }
    Vector2 GetLocalScale() const { return _scale; }
    void SetLocalPosition(Vector2 position);
    void SetLocalRotation(float degrees);
    void SetLocalScale(Vector2 scale);
    void SetLocal(Vector2 position, float degrees, Vector2 scale);

    const Affine& GetAffine() const // from its own space to the world's
    {
        if (_isMoved)
            UpdateAffine();
        return _affine;
    }
    Vector2 GetPosition() const { return GetAffine().at; }
    float GetRotation() const;
    void SetPosition(Vector2 position);
    void SetRotation(float degrees);
    Vector2 ToWorld(Vector2 local) const { return GetAffine() * local; }
    Vector2 ToLocal(Vector2 world) const { return GetAffine().Inverse() * world; }

    // --- components, of exactly that class, of one derived from it, or that implement that interface
    template <class T>
    T* Find() const
    {
        for (Component* component : _components)
            if (T* found = component->GetClass().template As<T>(*component))
                return found;
        return nullptr;
    }
    template <class T>
    T& Get() const; // throws where it is missing
    template <class T>
    std::vector<T*> FindAll() const;
    // On the object itself first, then outwards.
    template <class T>
    T* FindInParents(Search search = Search::Active) const;
    // On the object itself first, then depth-first through its children.
    template <class T>
    T* FindInChildren(Search search = Search::Active) const;
    template <class T>
    std::vector<T*> FindAllInChildren(Search search = Search::Active) const;
    void* FindInChildren(void* (*as)(Component&)) const; // also what is switched off
    std::span<Component* const> GetComponents() const { return _components; }

    // Adds one in mid-game. It gets what it needs from the scene's scope, and is awake when this returns.
    template <class T>
    T& Add()
    {
        return static_cast<T&>(AddComponent(typeid(T)));
    }
    template <class T>
    T& GetOrAdd()
    {
        T* const found = Find<T>();
        return found ? *found : Add<T>();
    }
    Component& AddComponent(const std::type_info& type);
    // The component ends at once. It must not be the one whose step is running.
    void Remove(Component& component);

private:
    friend class Component;
    friend class World;
    friend class Scene;

    GameObject() = default;
    ~GameObject() override = default;

    void MarkMoved();
    void UpdateAffine() const;
    void UpdateActive();
    void MarkDying();
    void WakeComponents();
    void VisitComponents(FunctionRef<void(Component&)> visit); // also of what is below it
    void TellParentChanged();
    void TellChildrenChanged();
    std::vector<GameObject*>& GetSiblings() const;
    template <class T, class Visit>
    bool VisitChildren(Search search, Visit visit) const;

    std::string _name;
    std::string _tag;
    World* _world = nullptr;
    Scene* _scene = nullptr;
    GameObject* _parent = nullptr;
    std::vector<GameObject*> _children;
    std::vector<Component*> _components;

    Vector2 _position{0};
    Vector2 _scale{1};
    float _rotation = 0;
    int _layer = 0;
    mutable Affine _affine;
    mutable bool _isMoved = false;
    bool _isActiveSelf = true;
    bool _isActive = false; // until it enters the world
    bool _isInWorld = false;
    bool _isDying = false;
    bool _isActor = false;
};

template <class T>
T& GameObject::Get() const
{
    if (T* found = Find<T>())
        return *found;
    throw std::logic_error("\"" + GetPath() + "\" has no " + ClassName(typeid(T)) + ". Add it to its template.");
}

template <class T>
std::vector<T*> GameObject::FindAll() const
{
    std::vector<T*> all;
    for (Component* component : _components)
        if (T* found = component->GetClass().template As<T>(*component))
            all.push_back(found);
    return all;
}

template <class T>
T* GameObject::FindInParents(Search search) const
{
    for (const GameObject* object = this; object; object = object->_parent)
        if (search == Search::All || object->_isActive)
            if (T* found = object->Find<T>())
                return found;
    return nullptr;
}

template <class T, class Visit>
bool GameObject::VisitChildren(Search search, Visit visit) const
{
    if (_isDying || (search == Search::Active && !_isActive))
        return false;
    for (Component* component : _components)
        if (T* found = component->GetClass().template As<T>(*component); found && visit(*found))
            return true;
    for (const GameObject* child : _children)
        if (child->VisitChildren<T>(search, visit))
            return true;
    return false;
}

template <class T>
T* GameObject::FindInChildren(Search search) const
{
    T* first = nullptr;
    VisitChildren<T>(search, [&](T& found) {
        first = &found;
        return true;
    });
    return first;
}

template <class T>
std::vector<T*> GameObject::FindAllInChildren(Search search) const
{
    std::vector<T*> all;
    VisitChildren<T>(search, [&](T& found) {
        all.push_back(&found);
        return false;
    });
    return all;
}
