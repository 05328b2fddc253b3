#include "game/actors/EntityDetector.hpp"

#include "engine/base/Fields.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/PhysicsLayers.hpp"

std::vector<Entity*> FindEntitiesInCircle(const Physics& physics, Vector2 centre, float radius, EntityType types)
{
    Physics::Found found;
    physics.FindInCircle(centre, radius, MaskOf(PhysicsLayers::Hitboxes), found);
    std::vector<Entity*> entities;
    for (const Collider* const hitbox : found)
    {
        Entity* const entity = hitbox->GetObject().FindInParents<Entity>(Search::All);
        if (entity && entity->IsAlive() && IsAmong(entity->GetEntityType(), types) &&
            std::find(entities.begin(), entities.end(), entity) == entities.end())
            entities.push_back(entity);
    }
    return entities;
}

void EntityDetector::Describe(Fields<EntityDetector>& fields)
{
    fields.Add<&EntityDetector::_circle>("circle");
    fields.Add<&EntityDetector::_types>("types");
}

void EntityDetector::Awake()
{
    for (const EntityType type : _types)
        _targetTypes |= static_cast<int>(type);
    if (_circle)
        _circle->SetWanted(static_cast<std::uint16_t>(_targetTypes)); // a cow in a herd has no use for cows
}

void EntityDetector::OnDestroy()
{
    while (!_detected.empty())
        Remove(*_detected.back());
}

Entity* EntityDetector::FindTarget(const Collider& collider) const
{
    if (collider.GetObject().GetLayer() != PhysicsLayers::Hitboxes)
        return nullptr;
    Entity* const entity = collider.GetObject().FindInParents<Entity>(Search::All);
    return entity && entity->IsAlive() && IsAmong(entity->GetEntityType(), GetTargetEntityTypes()) ? entity : nullptr;
}

void EntityDetector::OnContactEnter(const Contact& contact)
{
    Entity* const entity = FindTarget(contact.other);
    if (!entity)
        return;
    if (std::find(_detected.begin(), _detected.end(), entity) == _detected.end())
    {
        entity->disabled.AddListener<&EntityDetector::OnEntityDisabled>(this);
        _detected.push_back(entity);
        detectedEntityAdded.Notify(*entity);
    }
    detectedEntitiesChanged.Notify(_detected);
}

void EntityDetector::OnContactExit(const Contact& contact)
{
    Entity* const entity = FindTarget(contact.other);
    if (entity && std::find(_detected.begin(), _detected.end(), entity) != _detected.end())
        OnEntityDisabled(*entity);
}

void EntityDetector::OnEntityDisabled(Entity& entity)
{
    Remove(entity);
    detectedEntitiesChanged.Notify(_detected);
}

void EntityDetector::Remove(Entity& entity)
{
    entity.disabled.RemoveListener<&EntityDetector::OnEntityDisabled>(this);
    std::erase(_detected, &entity);
    detectedEntityRemoved.Notify(entity);
}

void EntityDetector::Setup(float radius)
{
    _circle->SetRadius(radius);
    if (_detected.empty())
        return;
    Physics::Found found;
    _physics->FindInCircle(_circle->GetObject().GetPosition(), radius, MaskOf(PhysicsLayers::Hitboxes), found);
    const std::size_t before = _detected.size();
    for (std::size_t i = _detected.size(); i-- > 0;)
    {
        Entity& entity = *_detected[i];
        if (std::none_of(found.begin(), found.end(), [&](Collider* each) { return FindTarget(*each) == &entity; }))
            Remove(entity);
    }
    if (_detected.size() != before)
        detectedEntitiesChanged.Notify(_detected);
}

Entity* EntityDetector::GetClosestEntity() const
{
    const Vector2 here = GetObject().GetPosition();
    const auto distance = [&](const Entity* entity) {
        const Vector2 way = entity->GetPosition() - here;
        return glm::dot(way, way);
    };
    const auto closest = std::min_element(_detected.begin(), _detected.end(),
                                          [&](const Entity* a, const Entity* b) { return distance(a) < distance(b); });
    return closest == _detected.end() ? nullptr : *closest;
}
