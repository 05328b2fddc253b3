#include "game/creatures/HostileEntity.hpp"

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
#include "game/contracts/Experience.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/creatures/NonPlayerEntitySensor.hpp"

void HostileEntity::Kill(Component* source)
{
    NonPlayerEntity::Kill(source);
    if (WasDamagedByTrailhand())
        GetEvents().Ask(GainExperienceEvent{GetSettings().experienceReward,
                                            GetEntityType() == EntityType::Predator ? ExperienceReason::KillPredator
                                                                                    : ExperienceReason::KillEnemy,
                                            &GetObject()});
}

int PredatorEntity::GetChargeColliderLayer() const
{
    return PhysicsLayers::PredatorsCharge;
}

int EnemyEntity::GetChargeColliderLayer() const
{
    return PhysicsLayers::EnemiesCharge;
}
