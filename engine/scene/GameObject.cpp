#include "engine/scene/GameObject.hpp"

#include "engine/base/SlicedWork.hpp"
#include "engine/scene/Resolver.hpp"
#include "engine/scene/World.hpp"

std::string GameObject::GetPath() const
{
    return _parent ? _parent->GetPath() + "/" + _name : _name;
}

void GameObject::SetLayer(int layer)
{
    if (_layer == layer)
        return;
    _layer = layer;
    for (std::size_t i = 0; i < _components.size(); ++i)
        if (_components[i]->_isAwake)
            _components[i]->OnLayerChanged();
}

// --- switches

void GameObject::SetActive(bool isActive)
{
    if (_isActiveSelf == isActive)
        return;
    _isActiveSelf = isActive;
    if (!_isInWorld)
        return;
    const Ref<GameObject> self(this);
    UpdateActive();
    if (self && _parent)
        _parent->TellChildrenChanged();
}

// Brings components in step with the switches of this object and those above it, outer ones first.
void GameObject::UpdateActive()
{
    const bool isActive = _isInWorld && _isActiveSelf && (!_parent || _parent->_isActive);
    if (isActive == _isActive)
        return;
    _isActive = isActive;

    const Ref<GameObject> self(this);
    if (isActive)
    {
        WakeComponents();
        Breathe(2);
    }
    else
        for (std::size_t i = 0; self && !_isActive && i < _components.size(); ++i)
            if (_components[i]->_isRunning)
                _world->Halt(*_components[i]);

    // A component's answer may have switched or destroyed this very object.
    for (std::size_t i = 0; self && _isActive == isActive && i < _children.size(); ++i)
        _children[i]->UpdateActive();
}

void GameObject::WakeComponents()
{
    const Ref<GameObject> self(this);
    for (std::size_t i = 0; self && i < _components.size(); ++i)
    {
        Component& component = *_components[i];
        if (!component._isAwake)
        {
            component._isAwake = true;
            World::Guard(component, "Awake", &Component::Awake);
        }
    }
    for (std::size_t i = 0; self && _isActive && i < _components.size(); ++i)
        if (Component& component = *_components[i]; component._isEnabled && !component._isRunning)
            _world->Run(component);
}

void GameObject::VisitComponents(FunctionRef<void(Component&)> visit)
{
    const Ref<GameObject> self(this);
    for (std::size_t i = 0; self && i < _components.size(); ++i)
        visit(*_components[i]);
    for (std::size_t i = 0; self && i < _children.size(); ++i)
        _children[i]->VisitComponents(visit);
}

void GameObject::Destroy()
{
    if (_isDying)
        return;
    MarkDying();
    _world->_dying.emplace_back(this);
    if (_parent)
        _parent->TellChildrenChanged();
}

void GameObject::DestroyChildren()
{
    for (GameObject* child : std::vector(_children))
        child->Destroy();
}

void GameObject::DestroyNow()
{
    _world->DestroyObject(*this);
}

void GameObject::MarkDying()
{
    if (_isDying)
        return;
    _isDying = true;
    for (GameObject* child : _children)
        child->MarkDying();
}

// --- the tree

std::vector<GameObject*>& GameObject::GetSiblings() const
{
    return _parent ? _parent->_children : _scene->_roots;
}

void GameObject::SetParent(GameObject* parent, bool keepsPlace)
{
    if (parent == _parent)
        return;
    if (parent && parent->IsWithin(*this))
        throw std::logic_error("\"" + GetPath() + "\" cannot be put under its own child " + parent->GetPath() + ".");

    const Affine before = GetAffine();
    GameObject* const formerParent = _parent;
    std::erase(GetSiblings(), this);
    _parent = parent;
    if (parent && parent->_scene != _scene)
    {
        std::vector<GameObject*> moved{this};
        for (std::size_t i = 0; i < moved.size(); ++i)
        {
            moved[i]->_scene = parent->_scene;
            moved.insert(moved.end(), moved[i]->_children.begin(), moved[i]->_children.end());
        }
    }
    GetSiblings().push_back(this);
    if (keepsPlace)
    {
        const Affine local = (parent ? parent->GetAffine().Inverse() : Affine()) * before;
        _position = local.at;
        _rotation = ToDegrees(std::atan2(local.x.y, local.x.x));
        const bool isMirrored = local.x.x * local.y.y - local.x.y * local.y.x < 0;
        _scale = {glm::length(local.x), isMirrored ? -glm::length(local.y) : glm::length(local.y)};
    }
    _isMoved = false;
    MarkMoved();
    if (!_isInWorld)
        return;
    const Ref<GameObject> self(this);
    UpdateActive();
    if (self)
        TellParentChanged();
    if (formerParent)
        formerParent->TellChildrenChanged();
    if (self && _parent)
        _parent->TellChildrenChanged();
}

std::size_t GameObject::GetSiblingIndex() const
{
    const auto& siblings = GetSiblings();
    return static_cast<std::size_t>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void GameObject::SetSiblingIndex(std::size_t index)
{
    auto& siblings = GetSiblings();
    const std::size_t current = GetSiblingIndex();
    index = std::min(index, siblings.size() - 1);
    if (index == current)
        return;
    siblings.erase(siblings.begin() + static_cast<std::ptrdiff_t>(current));
    siblings.insert(siblings.begin() + static_cast<std::ptrdiff_t>(index), this);
    TellParentChanged();
    if (_parent)
        _parent->TellChildrenChanged();
}

bool GameObject::IsWithin(const GameObject& ancestor) const
{
    for (const GameObject* object = this; object; object = object->_parent)
        if (object == &ancestor)
            return true;
    return false;
}

GameObject* GameObject::FindChild(std::string_view path) const
{
    const GameObject* object = this;
    while (object && !path.empty())
    {
        const std::string_view name = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(path.size(), name.size() + 1));
        if (name == ".")
            continue;
        if (name == "..")
        {
            object = object->_parent;
            continue;
        }
        const auto& children = object->_children;
        const auto found = std::find_if(children.begin(), children.end(),
                                        [&](GameObject* child) { return !child->_isDying && child->_name == name; });
        object = found == children.end() ? nullptr : *found;
    }
    return const_cast<GameObject*>(object);
}

GameObject* GameObject::GetActor() const
{
    const GameObject* object = this;
    while (object && !object->_isActor)
        object = object->_parent;
    return const_cast<GameObject*>(object);
}

void GameObject::TellParentChanged()
{
    const Ref<GameObject> self(this);
    for (std::size_t i = 0; self && i < _components.size(); ++i)
        if (_components[i]->_isAwake)
            _components[i]->OnParentChanged();
    for (std::size_t i = 0; self && i < _children.size(); ++i)
        _children[i]->TellParentChanged();
}

void GameObject::TellChildrenChanged()
{
    const Ref<GameObject> self(this);
    for (std::size_t i = 0; self && i < _components.size(); ++i)
        if (_components[i]->_isAwake)
            _components[i]->OnChildrenChanged();
}

// --- its place

void GameObject::SetLocalPosition(Vector2 position)
{
    if (position == _position)
        return;
    _position = position;
    if (_isMoved)
        return;
    // Only its place has changed: to find that now is quicker than to find all of its affine later.
    _affine.at = _parent ? _parent->_affine * position : position;
    for (GameObject* child : _children)
        child->MarkMoved();
}

void GameObject::SetLocalRotation(float degrees)
{
    if (degrees == _rotation)
        return;
    _rotation = degrees;
    MarkMoved();
}

void GameObject::SetLocalScale(Vector2 scale)
{
    if (scale == _scale)
        return;
    _scale = scale;
    MarkMoved();
}

void GameObject::SetLocal(Vector2 position, float degrees, Vector2 scale)
{
    _position = position;
    _rotation = degrees;
    _scale = scale;
    MarkMoved();
}

void GameObject::SetPosition(Vector2 position)
{
    SetLocalPosition(_parent ? _parent->ToLocal(position) : position);
}

float GameObject::GetRotation() const
{
    return _parent ? _parent->GetRotation() + _rotation : _rotation;
}

void GameObject::SetRotation(float degrees)
{
    SetLocalRotation(_parent ? degrees - _parent->GetRotation() : degrees);
}

void GameObject::MarkMoved()
{
    if (_isMoved) // then so is everything below it
        return;
    _isMoved = true;
    for (GameObject* child : _children)
        child->MarkMoved();
}

void GameObject::UpdateAffine() const
{
    _affine = Affine::From(_position, _rotation, _scale);
    if (_parent)
        _affine = _parent->GetAffine() * _affine;
    _isMoved = false;
}

// --- components

void* GameObject::FindInChildren(void* (*as)(Component&)) const
{
    if (_isDying)
        return nullptr;
    for (Component* const component : _components)
        if (void* const found = as(*component))
            return found;
    for (const GameObject* const child : _children)
        if (void* const found = child->FindInChildren(as))
            return found;
    return nullptr;
}

void* Resolver::Find(const Kind& kind) const
{
    if (&kind == &KindOf<GameObject>)
        return _object;
    const auto as = _object->GetWorld().GetTypes().FindAsKind(kind);
    if (GameObject* const actor = as ? _object->GetActor() : nullptr)
        if (void* const own = actor->FindInChildren(as))
            return own;
    return _scope->Find(kind);
}

void Resolver::Hand(void* receiver, const Needs& needs, std::string_view name) const
{
    needs.Hand(receiver, name, [this](const Kind& kind) { return Find(kind); });
}

Component& GameObject::AddComponent(const std::type_info& type)
{
    const ComponentClass* const found = _world->GetTypes().Find(type);
    if (!found)
        throw std::logic_error("The component class " + ClassName(type) + " is not listed in its types function.");
    Component& component = _world->PrepareComponent(*this, *found);
    World::Construct(component, _scene->GetScope());
    if (_isActive)
    {
        component._isAwake = true;
        World::Guard(component, "Awake", &Component::Awake);
        if (component._isEnabled && !component._isRunning)
            _world->Run(component);
    }
    return component;
}

void GameObject::Remove(Component& component)
{
    _world->DestroyComponent(component);
}
