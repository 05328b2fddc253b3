/*
 * Ties creatures, spawners and populations to their keys in the balance document, with the bounds
 * of their numbers. The rows form a chain: a spawner lists ids of populations, and a population
 * names its creature by nonPlayerEntityId, which is also the Key of the creatures' table. A bound
 * concerns its own field alone, so the order within a pair such as calmTimeMin and calmTimeMax is
 * up to the document.
 */
#include "game/config/rows/CreatureRows.hpp"

#include "engine/base/Fields.hpp"

// The texts are the document's keys and equal the members' names. A text changed here no longer
// matches documents that use the old one.
void CreatureRow::Describe(Fields<CreatureRow>& fields)
{
    // Has to be unique: Table::Add refuses a second row with the same id and keeps the first.
    fields.Add<&CreatureRow::id>("id");
    // The Key of the table. Rows may share it, as Add compares ids only; Find by the enum then
    // gives the first of them.
    fields.Add<&CreatureRow::nonPlayerEntityId>("nonPlayerEntityId");
    fields.Add<&CreatureRow::entityType>("entityType");
    fields.Add<&CreatureRow::biome>("biome");
    fields.Add<&CreatureRow::nameIdentifier>("nameIdentifier");
    fields.Add<&CreatureRow::descriptionIdentifier>("descriptionIdentifier");
    fields.Add<&CreatureRow::experienceReward>("experienceReward", AtLeast(0));
    fields.Add<&CreatureRow::collectReward>("collectReward");
    fields.Add<&CreatureRow::timeToCatch>("timeToCatch", AtLeast(0));
    fields.Add<&CreatureRow::dragWeight>("dragWeight", AtLeast(0));
    fields.Add<&CreatureRow::lassoResistance>("lassoResistance", AtLeast(0));
    // A share, hence the upper bound: 0.3 costs the hero three tenths of his speed.
    // TrailhandSettingsRow::minNormalizedSpeed limits what dragging can take from him.
    fields.Add<&CreatureRow::normalizedSpeedDragPenalty>("normalizedSpeedDragPenalty", AtLeast(0), AtMost(1));
    fields.Add<&CreatureRow::healthMax>("healthMax", AtLeast(0));
    fields.Add<&CreatureRow::chargeDamage>("chargeDamage", AtLeast(0));
    fields.Add<&CreatureRow::attackDamage>("attackDamage", AtLeast(0));
    fields.Add<&CreatureRow::rangeAttackDamage>("rangeAttackDamage", AtLeast(0));
    fields.Add<&CreatureRow::runSpeed>("runSpeed", AtLeast(0));
    fields.Add<&CreatureRow::runSpeedMax>("runSpeedMax", AtLeast(0));
    fields.Add<&CreatureRow::runAcceleration>("runAcceleration", AtLeast(0));
    fields.Add<&CreatureRow::runMaxRadius>("runMaxRadius", AtLeast(0));
    fields.Add<&CreatureRow::chargeSpeed>("chargeSpeed", AtLeast(0));
    fields.Add<&CreatureRow::huntingSpeed>("huntingSpeed", AtLeast(0));
    fields.Add<&CreatureRow::lootSettings>("lootSettings");
    // A factor, so it starts at 1 where the row's other numbers start at 0: 1 leaves the
    // animation's speed as it is, 2 doubles it.
    fields.Add<&CreatureRow::warnedAnimationSpeedMultiplier>("warnedAnimationSpeedMultiplier", AtLeast(0));
    fields.Add<&CreatureRow::calmTimeMin>("calmTimeMin", AtLeast(0));
    fields.Add<&CreatureRow::calmTimeMax>("calmTimeMax", AtLeast(0));
    fields.Add<&CreatureRow::calmMovementRadius>("calmMovementRadius", AtLeast(0));
    fields.Add<&CreatureRow::calmSpeed>("calmSpeed", AtLeast(0));
    fields.Add<&CreatureRow::eatTimeMin>("eatTimeMin", AtLeast(0));
    fields.Add<&CreatureRow::eatTimeMax>("eatTimeMax", AtLeast(0));
    fields.Add<&CreatureRow::chargeTime>("chargeTime", AtLeast(0));
    fields.Add<&CreatureRow::chargeKnockbackSettings>("chargeKnockbackSettings");
    fields.Add<&CreatureRow::chargeSelfKnockbackSettings>("chargeSelfKnockbackSettings");
    fields.Add<&CreatureRow::timeToBurrow>("timeToBurrow", AtLeast(0));
    fields.Add<&CreatureRow::huntingTargetDistance>("huntingTargetDistance", AtLeast(0));
    fields.Add<&CreatureRow::attackDistance>("attackDistance", AtLeast(0));
    fields.Add<&CreatureRow::areaAttackRange>("areaAttackRange", AtLeast(0));
    // Degrees; 360 is the whole circle around the creature.
    fields.Add<&CreatureRow::areaAttackAngle>("areaAttackAngle", AtLeast(0), AtMost(360));
    fields.Add<&CreatureRow::attackCooldown>("attackCooldown", AtLeast(0));
    fields.Add<&CreatureRow::attackKnockbackSettings>("attackKnockbackSettings");
    // Multiplies with rangeProjectilesPerBurst: 3 bursts of 5 are 15 projectiles. The bounds of
    // the two together allow 100 times 100, or 10,000.
    fields.Add<&CreatureRow::rangeBursts>("rangeBursts", AtLeast(0), AtMost(100));
    fields.Add<&CreatureRow::rangeTimeBetweenBursts>("rangeTimeBetweenBursts", AtLeast(0));
    fields.Add<&CreatureRow::rangeProjectilesPerBurst>("rangeProjectilesPerBurst", AtLeast(0), AtMost(100));
    fields.Add<&CreatureRow::rangeBurstAngle>("rangeBurstAngle", AtLeast(0), AtMost(360));
    fields.Add<&CreatureRow::rangeRandomSpreadAngle>("rangeRandomSpreadAngle", AtLeast(0), AtMost(360));
    fields.Add<&CreatureRow::rangeProjectileId>("rangeProjectileId");
    fields.Add<&CreatureRow::rangeProjectileSpeed>("rangeProjectileSpeed", AtLeast(0));
    fields.Add<&CreatureRow::rangeProjectileMaxDistance>("rangeProjectileMaxDistance", AtLeast(0));
    fields.Add<&CreatureRow::rangeAttackCooldown>("rangeAttackCooldown", AtLeast(0));
    fields.Add<&CreatureRow::rangeKnockbackSettings>("rangeKnockbackSettings");
    fields.Add<&CreatureRow::rangeSelfKnockbackSettings>("rangeSelfKnockbackSettings");
    fields.Add<&CreatureRow::stompScale>("stompScale", AtLeast(0));
    fields.Add<&CreatureRow::stompDamage>("stompDamage", AtLeast(0));
    fields.Add<&CreatureRow::unburrowSightRadius>("unburrowSightRadius", AtLeast(0));
    fields.Add<&CreatureRow::sensorSightRadius>("sensorSightRadius", AtLeast(0));
    fields.Add<&CreatureRow::sensorLoseSightDelay>("sensorLoseSightDelay", AtLeast(0));
    // Zero has to stay allowed: it lifts the limit instead of tying the creature to its spawn.
    fields.Add<&CreatureRow::sensorMaxDistanceFromSpawn>("sensorMaxDistanceFromSpawn", AtLeast(0));
    fields.Add<&CreatureRow::sensorCanSwitchToCloserTarget>("sensorCanSwitchToCloserTarget");
}

// This row has no enum Key, so it is found by id alone, the one a level sets on its spawner.
void SpawnerRow::Describe(Fields<SpawnerRow>& fields)
{
    fields.Add<&SpawnerRow::id>("id");
    fields.Add<&SpawnerRow::maxPopulation>("maxPopulation", AtLeast(0), AtMost(100));
    // An interval in spite of its name: 5 means five seconds until the next creature, and a
    // smaller number fills the gaps faster.
    fields.Add<&SpawnerRow::spawnRate>("spawnRate", AtLeast(0));
    fields.Add<&SpawnerRow::populationDataList>("populationDataList");
}

void PopulationRow::Describe(Fields<PopulationRow>& fields)
{
    fields.Add<&PopulationRow::id>("id");
    // Not a Key here, so several populations may name the same creature, say with other levels or
    // weights, and are told apart by id.
    fields.Add<&PopulationRow::nonPlayerEntityId>("nonPlayerEntityId");
    // Without a lower bound on purpose of its meaning: 0 and negative numbers both stand for as
    // many as fit.
    fields.Add<&PopulationRow::maxPerSpawner>("maxPerSpawner");
    // Counts in relation to the other weights: of two populations with 30 and 10, the first is
    // three times as likely.
    fields.Add<&PopulationRow::spawnChanceWeight>("spawnChanceWeight", AtLeast(0));
    fields.Add<&PopulationRow::minLevel>("minLevel", AtLeast(0));
    fields.Add<&PopulationRow::maxLevel>("maxLevel", AtLeast(0));
    fields.Add<&PopulationRow::conditionGameActionId>("conditionGameActionId");
}
