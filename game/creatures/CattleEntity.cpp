#include "game/creatures/CattleEntity.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/behaviour/BehaviourTree.hpp"
#include "engine/physics/Body.hpp"
#include "game/actors/CullableTarget.hpp"
#include "game/actors/Entity.hpp"
#include "game/actors/EntityHealth.hpp"
#include "game/actors/EntityMovement.hpp"
#include "game/actors/EntityParts.hpp"
#include "game/actors/Locomotion.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/creatures/NonPlayerEntitySensor.hpp"

std::string CattleEntity::GetCattleUIPrefabName(NonPlayerEntityId id)
{
    return std::string(NameOf(id)) + "_UI";
}

int CattleEntity::GetChargeColliderLayer() const
{
    return PhysicsLayers::CattleCharge;
}

void CattleEntity::Attach(CattleAttachReason reason)
{
    GetEntityCollider().SetLayer(PhysicsLayers::CattleAttached);
    GetCullableTarget().SetCanBeCulled(false);
    _isAttached = true;
    SetLootable(false);
    if (reason == CattleAttachReason::Mule)
        SetHitboxActive(false);
    attached.Notify(*this);
    GetEvents().Raise(CattleAttachedEvent{*this, reason});
}

void CattleEntity::Detach()
{
    GetEntityCollider().SetLayer(PhysicsLayers::Cattle);
    _isAttached = false;
    SetLootable(IsAlive() && !_isDomesticated);
    GetCullableTarget().SetCanBeCulled(true);
    detached.Notify(*this);
}

void CattleEntity::Domesticate()
{
    _isDomesticated = true;
    SetLootable(false);
    _safety = GetHealth().MakeInvulnerable("it is at home");
}

void CattleEntity::PrepareForCollection()
{
    Detach();
    StopBehaviours();
    DisableColliders();
}

void CattleEntity::MoveToSpawnPosition()
{
    if (!_isAttached)
        NonPlayerEntity::MoveToSpawnPosition();
}

void CattleEntity::Kill(Component* source)
{
    NonPlayerEntity::Kill(source);
    if (_isAttached)
        Detach();
}
