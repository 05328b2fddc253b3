#include "game/config/rows/CreatureRows.hpp"

#include "engine/base/Fields.hpp"

void CreatureRow::Describe(Fields<CreatureRow>& fields)
{
    fields.Add<&CreatureRow::id>("id");
    fields.Add<&CreatureRow::nonPlayerEntityId>("nonPlayerEntityId");
    fields.Add<&CreatureRow::entityType>("entityType");
    fields.Add<&CreatureRow::biome>("biome");
    fields.Add<&CreatureRow::nameIdentifier>("nameIdentifier");
    fields.Add<&CreatureRow::descriptionIdentifier>("descriptionIdentifier");
    fields.Add<&CreatureRow::experienceReward>("experienceReward");
    fields.Add<&CreatureRow::collectReward>("collectReward");
    fields.Add<&CreatureRow::timeToCatch>("timeToCatch");
    fields.Add<&CreatureRow::dragWeight>("dragWeight");
    fields.Add<&CreatureRow::lassoResistance>("lassoResistance");
    fields.Add<&CreatureRow::normalizedSpeedDragPenalty>("normalizedSpeedDragPenalty");
    fields.Add<&CreatureRow::healthMax>("healthMax");
    fields.Add<&CreatureRow::chargeDamage>("chargeDamage");
    fields.Add<&CreatureRow::attackDamage>("attackDamage");
    fields.Add<&CreatureRow::rangeAttackDamage>("rangeAttackDamage");
    fields.Add<&CreatureRow::runSpeed>("runSpeed");
    fields.Add<&CreatureRow::runSpeedMax>("runSpeedMax");
    fields.Add<&CreatureRow::runAcceleration>("runAcceleration");
    fields.Add<&CreatureRow::runMaxRadius>("runMaxRadius");
    fields.Add<&CreatureRow::chargeSpeed>("chargeSpeed");
    fields.Add<&CreatureRow::huntingSpeed>("huntingSpeed");
    fields.Add<&CreatureRow::lootSettings>("lootSettings");
    fields.Add<&CreatureRow::warnedAnimationSpeedMultiplier>("warnedAnimationSpeedMultiplier");
    fields.Add<&CreatureRow::calmTimeMin>("calmTimeMin");
    fields.Add<&CreatureRow::calmTimeMax>("calmTimeMax");
    fields.Add<&CreatureRow::calmMovementRadius>("calmMovementRadius");
    fields.Add<&CreatureRow::calmSpeed>("calmSpeed");
    fields.Add<&CreatureRow::eatTimeMin>("eatTimeMin");
    fields.Add<&CreatureRow::eatTimeMax>("eatTimeMax");
    fields.Add<&CreatureRow::chargeTime>("chargeTime");
    fields.Add<&CreatureRow::chargeKnockbackSettings>("chargeKnockbackSettings");
    fields.Add<&CreatureRow::chargeSelfKnockbackSettings>("chargeSelfKnockbackSettings");
    fields.Add<&CreatureRow::timeToBurrow>("timeToBurrow");
    fields.Add<&CreatureRow::huntingTargetDistance>("huntingTargetDistance");
    fields.Add<&CreatureRow::attackDistance>("attackDistance");
    fields.Add<&CreatureRow::areaAttackRange>("areaAttackRange");
    fields.Add<&CreatureRow::areaAttackAngle>("areaAttackAngle");
    fields.Add<&CreatureRow::attackCooldown>("attackCooldown");
    fields.Add<&CreatureRow::attackKnockbackSettings>("attackKnockbackSettings");
    fields.Add<&CreatureRow::rangeBursts>("rangeBursts");
    fields.Add<&CreatureRow::rangeTimeBetweenBursts>("rangeTimeBetweenBursts");
    fields.Add<&CreatureRow::rangeProjectilesPerBurst>("rangeProjectilesPerBurst");
    fields.Add<&CreatureRow::rangeBurstAngle>("rangeBurstAngle");
    fields.Add<&CreatureRow::rangeRandomSpreadAngle>("rangeRandomSpreadAngle");
    fields.Add<&CreatureRow::rangeProjectileId>("rangeProjectileId");
    fields.Add<&CreatureRow::rangeProjectileSpeed>("rangeProjectileSpeed");
    fields.Add<&CreatureRow::rangeProjectileMaxDistance>("rangeProjectileMaxDistance");
    fields.Add<&CreatureRow::rangeAttackCooldown>("rangeAttackCooldown");
    fields.Add<&CreatureRow::rangeKnockbackSettings>("rangeKnockbackSettings");
    fields.Add<&CreatureRow::rangeSelfKnockbackSettings>("rangeSelfKnockbackSettings");
    fields.Add<&CreatureRow::stompScale>("stompScale");
    fields.Add<&CreatureRow::stompDamage>("stompDamage");
    fields.Add<&CreatureRow::unburrowSightRadius>("unburrowSightRadius");
    fields.Add<&CreatureRow::sensorSightRadius>("sensorSightRadius");
    fields.Add<&CreatureRow::sensorLoseSightDelay>("sensorLoseSightDelay");
    fields.Add<&CreatureRow::sensorMaxDistanceFromSpawn>("sensorMaxDistanceFromSpawn");
    fields.Add<&CreatureRow::sensorCanSwitchToCloserTarget>("sensorCanSwitchToCloserTarget");
}

void SpawnerRow::Describe(Fields<SpawnerRow>& fields)
{
    fields.Add<&SpawnerRow::id>("id");
    fields.Add<&SpawnerRow::maxPopulation>("maxPopulation");
    fields.Add<&SpawnerRow::spawnRate>("spawnRate");
    fields.Add<&SpawnerRow::populationDataList>("populationDataList");
}

void PopulationRow::Describe(Fields<PopulationRow>& fields)
{
    fields.Add<&PopulationRow::id>("id");
    fields.Add<&PopulationRow::nonPlayerEntityId>("nonPlayerEntityId");
    fields.Add<&PopulationRow::maxPerSpawner>("maxPerSpawner");
    fields.Add<&PopulationRow::spawnChanceWeight>("spawnChanceWeight");
    fields.Add<&PopulationRow::minLevel>("minLevel");
    fields.Add<&PopulationRow::maxLevel>("maxLevel");
    fields.Add<&PopulationRow::conditionGameActionId>("conditionGameActionId");
}
