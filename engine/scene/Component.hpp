// One ability of an object in the world: what moves it, draws it, or lets it be roped. Small ones are combined in
// templates.
//
// Its life: it is handed what it needs (Needed.hpp), then Construct, Awake and OnEnable before its creation returns;
// Start before its first step and its first drawing; Update and LateUpdate once a frame; OnDisable and OnDestroy, which
// still find the whole object. Awake comes only once its object is active for the first time, and OnDestroy only after
// an Awake. A class is stepped only if it overrides Update or LateUpdate. List each class in its folder's types
// function (ComponentTypes.hpp).
#pragma once

#include "engine/base/Geometry.hpp"
#include "engine/base/Owner.hpp"
#include "engine/base/Scope.hpp"
#include "engine/scene/Ref.hpp"

class GameObject;
class World;
class ComponentTypes;
struct ComponentClass;
struct PoolWords;
template <class Record>
class Fields;

class Component : public Referable, public Owner
{
public:
    GameObject& GetObject() const { return *_object; }
    World& GetWorld() const;
    const ComponentClass& GetClass() const { return *_class; }

    // Its own switch; its object has another one (GameObject::SetActive).
    bool IsEnabled() const { return _isEnabled; }
    void SetEnabled(bool isEnabled);
    // Both switches on, those of the objects above it too, and awake.
    bool IsRunning() const { return _isRunning; }

    static void Describe(Fields<Component>& fields);

protected:
    // For what has to be ready before any part of its object begins, also if that is not active yet.
    virtual void Construct() {}
    virtual void Awake() {}
    virtual void OnEnable() {}
    virtual void Start() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}

    virtual void OnApplication(ApplicationNotice) {}
    // Its object, or one above it, got another parent or place among its siblings.
    virtual void OnParentChanged() {}
    // Its object gained, lost or reordered children, or one of them was switched on or off.
    virtual void OnChildrenChanged() {}
    virtual void OnLayerChanged() {}

private:
    friend class ComponentPool;
    friend struct ComponentClass;
    friend class GameObject;
    friend class World;

    std::uint64_t GetBit() const { return std::uint64_t{1} << _bit; }

    GameObject* _object = nullptr;
    const ComponentClass* _class = nullptr;
    PoolWords* _words = nullptr; // its pool's, and its bit in them
    std::uint8_t _bit = 0;
    bool _isEnabled = true;
    bool _isAwake = false;
    bool _isRunning = false;
    bool _hasStarted = false;
};
