// Knows which actors of some kinds are near: those alive whose hitboxes lie within its trigger circle, first come
// first.
#pragma once

#include "engine/physics/ColliderShapes.hpp"
#include "engine/physics/Physics.hpp"
#include "game/actors/Entity.hpp"

// Everyone of these kinds who is alive and can be hit there, once each.
std::vector<Entity*> FindEntitiesInCircle(const Physics& physics, Vector2 centre, float radius, EntityType types);

class EntityDetector : public Component, public ContactListener
{
public:
    static void Describe(Fields<EntityDetector>& fields);

    // Whoever is outside the new circle is dropped; whoever is new in it comes with the next physics step.
    void Setup(float radius);

    const std::vector<Entity*>& GetDetectedEntities() const { return _detected; }
    EntityType GetTargetEntityTypes() const { return static_cast<EntityType>(_targetTypes); }
    Entity* GetClosestEntity() const;

    Signal<Entity&> detectedEntityAdded;
    Signal<Entity&> detectedEntityRemoved;
    Signal<const std::vector<Entity*>&> detectedEntitiesChanged;

    void OnContactEnter(const Contact& contact) override;
    void OnContactExit(const Contact& contact) override;

private:
    Entity* FindTarget(const Collider& collider) const;
    void Remove(Entity& entity);
    void OnEntityDisabled(Entity& entity);

    Needed<Physics> _physics;
    Ref<CircleCollider> _circle;
    std::vector<EntityType> _types; // as templates write them
    int _targetTypes = 0;
    std::vector<Entity*> _detected; // they tell before they are gone

protected:
    void Awake() override;
    void OnDestroy() override;
};
