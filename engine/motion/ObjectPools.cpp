#include "engine/motion/ObjectPools.hpp"

#include "engine/scene/Templates.hpp"

// Objects stay in the scene that served their components. Those that went with theirs are forgotten here.
GameObject* ObjectPools::FindFree(const std::string& name, const Scene* scene)
{
    auto& free = _free[name];
    std::erase_if(free, [](const Ref<GameObject>& object) { return !object || object->IsDying(); });
    const auto found = std::find_if(free.rbegin(), free.rend(),
                                    [&](const Ref<GameObject>& object) { return &object->GetScene() == scene; });
    if (found == free.rend())
        return nullptr;
    GameObject* const object = found->Get();
    free.erase(std::next(found).base());
    return object;
}

GameObject& ObjectPools::Take(const TemplateName& name, std::optional<Vector2> position, GameObject* parent)
{
    GameObject* object = FindFree(name.name, parent ? &parent->GetScene() : _world->GetActiveScene());
    if (object)
    {
        const Prototype::Node& drawn = _templates->Get(name.name).GetNodes().front();
        object->SetParent(parent);
        object->SetLocal(position.value_or(drawn.position), drawn.rotation, drawn.scale);
        object->Get<PooledObject>()._isTaken = true;
        object->SetActive(true);
    }
    else
    {
        object = &_templates->Create(name, parent, position);
        PooledObject& pooled = object->GetOrAdd<PooledObject>();
        pooled._template = name.name;
        pooled._isTaken = true;
    }
    return *object;
}

void ObjectPools::Prepare(const TemplateName& name)
{
    _templates->Get(name.name);
}

bool ObjectPools::Return(GameObject& object)
{
    auto* const pooled = object.Find<PooledObject>();
    if (!pooled || pooled->_template.empty())
    {
        object.Destroy();
        return true;
    }
    if (!std::exchange(pooled->_isTaken, false))
        return false;
    pooled->_use.Renew();
    object.SetActive(false);
    object.SetParent(nullptr);
    _free[pooled->_template].push_back(&object);
    return true;
}

void ObjectPools::ReturnIn(GameObject& object, Clock clock, double seconds)
{
    const Owner& use = object.GetOrAdd<PooledObject>().GetUse();
    _calls->In(use, clock, seconds, [this, ref = Ref<GameObject>(&object)] { Return(*ref); });
}
