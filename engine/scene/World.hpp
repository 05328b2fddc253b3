// Everything that exists in the running game: its scenes, their objects and the pools of their components. The engine
// steps it once a frame.
#pragma once

#include "engine/scene/Scene.hpp"

#include <deque>

class World
{
public:
    explicit World(const ComponentTypes& types);
    ~World() { Clear(); }
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    const ComponentTypes& GetTypes() const { return *_types; }

    // --- scenes. The first one is active until another is made so. Objects without a parent join the active scene.
    Scene& AddScene(std::string name, Scope& scope);
    void RemoveScene(Scene& scene); // destroys its objects at once
    Scene* FindScene(std::string_view name) const;
    Scene* GetActiveScene() const { return _activeScene; }
    void SetActiveScene(Scene& scene) { _activeScene = &scene; }
    std::vector<Scene*> GetScenes() const;

    // --- objects
    // An empty object, already in the world.
    GameObject& Create(std::string name, GameObject* parent = nullptr);
    // For makers of whole trees (templates): build it with components that still sleep, then let it enter as one.
    GameObject& Prepare(std::string name, GameObject* parent, Scene& scene);
    Component& PrepareComponent(GameObject& object, const ComponentClass& componentClass);
    // Hands every component what it needs, then wakes those that are active.
    void Enter(GameObject& root, const Scope& scope);
    void Enter(std::span<GameObject* const> roots, const Scope& scope);

    // Calls `visit(T&)` for each running component that is a T, in no particular order.
    template <class T, class Visit>
    void ForEach(Visit visit) const
    {
        for (std::size_t i = 0; i < _pools.size(); ++i)
            if (_pools[i])
                _pools[i]->ForEachRunning([&](Component& component) {
                    T* const found = component.GetClass().template As<T>(component);
                    if (found)
                        visit(*found);
                    return found != nullptr; // else none of its class is one
                });
    }

    // --- the parts of a frame, in this order; see Engine.cpp
    void StartNew();
    void Update();
    void LateUpdate();
    void DestroyDying();

    void Tell(ApplicationNotice notice);

    // Destroys everything. Whoever owns the scopes calls this before they end.
    void Clear();

    std::size_t GetObjectCount() const { return _objectCount; }

private:
    friend class GameObject;
    friend class Component;

    ComponentPool& GetPool(const ComponentClass& componentClass);
    void Run(Component& component);
    void Halt(Component& component);
    // Every OnDisable, then every OnDestroy comes before the first part is gone, so that each still finds the others.
    void DestroyObject(GameObject& object);
    void TakeApart(GameObject& object);
    void DestroyComponent(Component& component);
    // Hands it what it needs.
    static void Construct(Component& component, const Scope& scope);
    static void Guard(Component& component, const char* step, void (Component::*call)());

    const ComponentTypes* _types;
    std::vector<std::unique_ptr<ComponentPool>> _pools; // by the number of their class
    std::vector<std::unique_ptr<Scene>> _scenes;
    Scene* _activeScene = nullptr;
    std::vector<Ref<Component>> _unstarted;
    std::vector<Ref<GameObject>> _dying;
    std::size_t _objectCount = 0;
};

inline World& Component::GetWorld() const
{
    return _object->GetWorld();
}
