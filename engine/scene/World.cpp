#include "engine/scene/World.hpp"

#include "engine/base/Faults.hpp"
#include "engine/base/SlicedWork.hpp"
#include "engine/scene/Resolver.hpp"

namespace
{
// Those that came last mostly go first.
template <class T>
void RemoveLatest(std::vector<T*>& list, T* item)
{
    const auto found = std::find(list.rbegin(), list.rend(), item);
    if (found != list.rend())
        list.erase(std::next(found).base());
}
} // namespace

World::World(const ComponentTypes& types) : _types(&types) {}

Scene& World::AddScene(std::string name, Scope& scope)
{
    Scene& scene = *_scenes.emplace_back(std::make_unique<Scene>());
    scene._name = std::move(name);
    scene._world = this;
    scene._scope = &scope;
    if (!_activeScene)
        _activeScene = &scene;
    return scene;
}

void World::RemoveScene(Scene& scene)
{
    // What has no ability of its own only keeps others together: they go one by one.
    const auto destroy = [this](const auto& self, GameObject& object) -> void {
        while (object._components.empty() && !object._children.empty())
            self(self, *object._children.back());
        const std::size_t before = _objectCount;
        DestroyObject(object);
        Breathe(2 * static_cast<int>(before - _objectCount));
    };
    while (!scene._roots.empty())
        destroy(destroy, *scene._roots.back());
    if (_activeScene == &scene)
        _activeScene = nullptr;
    std::erase_if(_scenes, [&](const auto& each) { return each.get() == &scene; });
    if (!_activeScene && !_scenes.empty())
        _activeScene = _scenes.front().get();
}

Scene* World::FindScene(std::string_view name) const
{
    for (const auto& scene : _scenes)
        if (scene->GetName() == name)
            return scene.get();
    return nullptr;
}

std::vector<Scene*> World::GetScenes() const
{
    std::vector<Scene*> scenes;
    for (const auto& scene : _scenes)
        scenes.push_back(scene.get());
    return scenes;
}

GameObject& World::Create(std::string name, GameObject* parent)
{
    if (!parent && !_activeScene)
        throw std::logic_error("\"" + name + "\" has no scene to be in. Load a scene first.");
    GameObject& object = Prepare(std::move(name), parent, parent ? parent->GetScene() : *_activeScene);
    Enter(object, object.GetScene().GetScope());
    return object;
}

GameObject& World::Prepare(std::string name, GameObject* parent, Scene& scene)
{
    auto* const object = new GameObject();
    object->_name = std::move(name);
    object->_world = this;
    object->_scene = &scene;
    object->_parent = parent;
    object->_isMoved = true;
    object->GetSiblings().push_back(object);
    ++_objectCount;
    return *object;
}

Component& World::PrepareComponent(GameObject& object, const ComponentClass& componentClass)
{
    Component& component = *componentClass.Note([&] { return &GetPool(componentClass).Create(); });
    component._object = &object;
    object._components.push_back(&component);
    return component;
}

void World::Enter(GameObject& root, const Scope& scope)
{
    GameObject* const roots[] = {&root};
    Enter(roots, scope);
}

void World::Enter(std::span<GameObject* const> roots, const Scope& scope)
{
    std::vector<GameObject*> entering(roots.begin(), roots.end());
    const std::vector<Ref<GameObject>> entered(roots.begin(), roots.end());
    for (std::size_t i = 0; i < entering.size(); ++i)
        entering.insert(entering.end(), entering[i]->_children.begin(), entering[i]->_children.end());
    for (GameObject* object : entering)
    {
        object->_isInWorld = true;
        for (std::size_t i = 0; i < object->_components.size(); ++i)
        {
            Component& component = *object->_components[i];
            const HeldBreath held;
            Construct(component, scope);
        }
        Breathe(1);
    }
    for (const auto& root : entered)
    {
        if (root)
            root->UpdateActive();
        if (root && root->_parent)
            root->_parent->TellChildrenChanged();
    }
}

void World::Construct(Component& component, const Scope& scope)
{
    const ComponentClass& itsClass = component.GetClass();
    Resolver(scope, component.GetObject()).Hand(&component, itsClass.GetNeeds(), itsClass.name);
    component.Construct();
}

ComponentPool& World::GetPool(const ComponentClass& componentClass)
{
    if (_pools.size() <= componentClass.number)
        _pools.resize(componentClass.number + 1);
    auto& pool = _pools[componentClass.number];
    if (!pool)
        pool = std::make_unique<ComponentPool>(componentClass);
    return *pool;
}

void World::Guard(Component& component, const char* step, void (Component::*call)())
{
    const HeldBreath held;
    try
    {
        (component.*call)();
    }
    catch (...)
    {
        ComponentPool::LogFailedStep(component, step);
    }
}

void World::Run(Component& component)
{
    if (component._object->_isDying) // nothing would switch it off again
        return;
    const Ref<Component> self(&component);
    component._isRunning = true;
    component._words->running |= component.GetBit();
    Guard(component, "OnEnable", &Component::OnEnable);
    if (!self || !component._isRunning) // it switched itself off, or ended
        return;
    if (component._hasStarted)
        component._words->stepped |= component.GetBit();
    else
        _unstarted.push_back(self);
}

void World::Halt(Component& component)
{
    component._isRunning = false;
    component._words->running &= ~component.GetBit();
    component._words->stepped &= ~component.GetBit();
    Guard(component, "OnDisable", &Component::OnDisable);
}

void World::StartNew()
{
    // A Start may create others, which start in this round too: they are drawn in this frame.
    for (std::size_t i = 0; i < _unstarted.size(); ++i)
    {
        Component* const component = _unstarted[i].Get();
        if (!component || !component->_isRunning || component->_hasStarted)
            continue;
        component->_hasStarted = true;
        const Ref<Component> self(component);
        Guard(*component, "Start", &Component::Start);
        if (self && component->_isRunning)
            component->_words->stepped |= component->GetBit();
        Breathe(1);
    }
    _unstarted.clear();
}

void World::Update()
{
    for (std::size_t i = 0; i < _pools.size(); ++i)
        if (_pools[i] && _pools[i]->GetCount() > 0)
            _pools[i]->Update();
}

void World::LateUpdate()
{
    for (std::size_t i = 0; i < _pools.size(); ++i)
        if (_pools[i] && _pools[i]->GetCount() > 0)
            _pools[i]->LateUpdate();
}

void World::DestroyDying()
{
    // What ends now may condemn others: they end with it.
    for (std::size_t i = 0; i < _dying.size(); ++i)
        if (GameObject* const object = _dying[i].Get())
            DestroyObject(*object);
    _dying.clear();
}

void World::DestroyObject(GameObject& object)
{
    const Ref<GameObject> self(&object);
    object.MarkDying();
    object.VisitComponents([this](Component& component) {
        if (component._isRunning)
            Halt(component);
    });
    if (self)
        object.VisitComponents([](Component& component) {
            if (std::exchange(component._isAwake, false))
                Guard(component, "OnDestroy", &Component::OnDestroy);
        });
    // Nothing that one of them lets go of reaches another that is half gone.
    if (self)
        object.VisitComponents([](Component& component) { component.End(); });
    if (self)
        TakeApart(object);
}

void World::TakeApart(GameObject& object)
{
    const Ref<GameObject> self(&object);
    while (!object._children.empty())
        TakeApart(*object._children.back());
    while (!object._components.empty())
        DestroyComponent(*object._components.back());
    if (!self)
        return;
    RemoveLatest(object.GetSiblings(), &object);
    GameObject* const parent = object._parent;
    delete &object;
    --_objectCount;
    if (parent && !parent->_isDying)
        parent->TellChildrenChanged();
}

void World::DestroyComponent(Component& component)
{
    if (component._isRunning)
        Halt(component);
    if (component._isAwake)
        Guard(component, "OnDestroy", &Component::OnDestroy);
    RemoveLatest(component._object->_components, &component);
    GetPool(component.GetClass()).Destroy(component);
}

void World::Tell(ApplicationNotice notice)
{
    std::vector<Ref<Component>> told;
    ForEach<Component>([&](Component& component) { told.emplace_back(&component); });
    for (const auto& ref : told)
        if (Component* const component = ref.Get(); component && component->_isRunning && !component->_object->_isDying)
            Guarded([&] { component->OnApplication(notice); }, component->GetClass().type);
}

void World::Clear()
{
    while (!_scenes.empty())
        RemoveScene(*_scenes.back());
    _unstarted.clear();
    _dying.clear();
}

void Component::SetEnabled(bool isEnabled)
{
    if (_isEnabled == isEnabled)
        return;
    _isEnabled = isEnabled;
    // Between its Awake and its first OnEnable it is not running yet, and need not be halted.
    if (!isEnabled && _isRunning)
        GetWorld().Halt(*this);
    else if (isEnabled && !_isRunning && _isAwake && _object->_isActive)
        GetWorld().Run(*this);
}

void Component::Describe(Fields<Component>& fields)
{
    fields.Add<&Component::_isEnabled>("enabled");
}
