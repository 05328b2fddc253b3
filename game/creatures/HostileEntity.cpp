#include "game/creatures/HostileEntity.hpp"

#include "game/actors/PhysicsLayers.hpp"
#include "game/contracts/Experience.hpp"

void HostileEntity::Describe(Fields<HostileEntity>&) {}
void PredatorEntity::Describe(Fields<PredatorEntity>&) {}
void EnemyEntity::Describe(Fields<EnemyEntity>&) {}

void HostileEntity::Kill(Component* source)
{
    NonPlayerEntity::Kill(source);
    if (WasDamagedByTrailhand())
        GetEvents().Raise(GainExperienceEvent{GetSettings().experienceReward,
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
