// The ring that a heavy foot sends out. Whoever stands in it when it has its full size is hurt, once, and cover breaks.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/physics/Physics.hpp"
#include "game/actors/Entity.hpp"

class Feedbacks;
class ObjectPools;

class StompArea : public Component
{
public:
    static constexpr float Radius = 0.5f; // at scale 1, as its picture is drawn

    static void Describe(Fields<StompArea>& fields);

    void Setup(float scale, int damage, EntityType types);

protected:
    void Awake() override;

private:
    void DamageTargets();
    void Return();

    Needed<Physics> _physics;
    Needed<Feedbacks> _feedbacks;
    NameIn<Feedbacks> _blow; // of what has to fall first
    Needed<ObjectPools> _pools;
    float _scale = 1;
    int _damage = 0;
    EntityType _types = EntityType();
};
