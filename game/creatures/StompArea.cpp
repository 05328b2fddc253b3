#include "game/creatures/StompArea.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/physics/Physics.hpp"
#include "game/actors/EntityDetector.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/creatures/BrittleCover.hpp"

void StompArea::Describe(Fields<StompArea>& fields)
{
    fields.Add<&StompArea::_blow>("blow");
}

void StompArea::Awake()
{
    auto* const animator = GetObject().FindInChildren<Animator>(Search::All);
    animator->Called("DamageTargets").AddListener<&StompArea::DamageTargets>(this);
    animator->Left("Stomp").AddListener<&StompArea::Return>(this);
}

void StompArea::Setup(float scale, int damage, EntityType types)
{
    GetObject().SetLocalScale(Vector2(scale));
    _scale = scale;
    _damage = damage;
    _types = types;
}

void StompArea::DamageTargets()
{
    if (!_blow.empty())
        _feedbacks->Play(*this, _blow, {.at = GetObject().GetPosition()});
    for (Entity* const entity : FindEntitiesInCircle(*_physics, GetObject().GetPosition(), Radius * _scale, _types))
        entity->ProcessDamage(_damage, this);
    Physics::Found covers;
    _physics->FindInCircle(GetObject().GetPosition(), Radius * _scale, MaskOf(PhysicsLayers::Obstacles), covers);
    for (const Collider* const cover : covers)
        if (auto* const brittle = cover->GetObject().Find<BrittleCover>())
            brittle->Break();
}

void StompArea::Return()
{
    _pools->Return(GetObject());
}
