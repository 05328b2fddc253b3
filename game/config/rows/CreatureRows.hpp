// Cattle, predators and outlaws, and who brings them into the levels.
#pragma once

#include "game/config/Table.hpp"
#include "game/contracts/Amounts.hpp"
#include "game/contracts/Knockback.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"

#include <string>
#include <vector>

// Table `nonPlayerEntitySettings`. Health and damages are those of level 0 (SettingsRow::entityLevelScaling). Seconds,
// world units and degrees. Behaviour trees read it: "$Row.runSpeed".
struct CreatureRow
{
    std::string id;
    NonPlayerEntityId nonPlayerEntityId = NonPlayerEntityId::None;
    EntityType entityType = EntityType();
    BiomeId biome = BiomeId::None; // whose yard it is delivered to
    std::string nameIdentifier;
    std::string descriptionIdentifier;
    int experienceReward = 0; // when caught or killed

    // Roping
    CurrencyAmount collectReward; // when delivered
    float timeToCatch = 0;
    float dragWeight = 0;
    int lassoResistance = 0;              // a throw of that power catches it
    float normalizedSpeedDragPenalty = 0; // share of the hero's speed that dragging it costs

    int healthMax = 0;
    int chargeDamage = 0;
    int attackDamage = 0;
    int rangeAttackDamage = 0;

    // Running away and after
    float runSpeed = 0;
    float runSpeedMax = 0;
    float runAcceleration = 0;
    float runMaxRadius = 0;
    float chargeSpeed = 0;
    float huntingSpeed = 0;

    std::string lootSettings;                 // what it leaves when killed (LootRow)
    float warnedAnimationSpeedMultiplier = 1; // of its run

    // At peace
    float calmTimeMin = 0;
    float calmTimeMax = 0;
    float calmMovementRadius = 0;
    float calmSpeed = 0;
    float eatTimeMin = 0;
    float eatTimeMax = 0;

    float chargeTime = 0;
    Knockback chargeKnockbackSettings;
    Knockback chargeSelfKnockbackSettings;
    float timeToBurrow = 0;
    float huntingTargetDistance = 0;

    // Close attacks
    float attackDistance = 0;
    float areaAttackRange = 0;
    float areaAttackAngle = 0;
    float attackCooldown = 0;
    Knockback attackKnockbackSettings;

    // Shots
    int rangeBursts = 0;
    float rangeTimeBetweenBursts = 0;
    int rangeProjectilesPerBurst = 0;
    float rangeBurstAngle = 0;
    float rangeRandomSpreadAngle = 0;
    ProjectileId rangeProjectileId = ProjectileId::None;
    float rangeProjectileSpeed = 0;
    float rangeProjectileMaxDistance = 0;
    float rangeAttackCooldown = 0;
    Knockback rangeKnockbackSettings;
    Knockback rangeSelfKnockbackSettings;

    float stompScale = 0;
    int stompDamage = 0;

    // Senses
    float unburrowSightRadius = 0;
    float sensorSightRadius = 0;
    float sensorLoseSightDelay = 0;
    float sensorMaxDistanceFromSpawn = 0; // 0: follows anywhere
    bool sensorCanSwitchToCloserTarget = false;

    static constexpr auto Key = &CreatureRow::nonPlayerEntityId;
    static void Describe(Fields<CreatureRow>& fields);
};

// Table `entitySpawnersSettings`; levels set the ids on their creature spawners.
struct SpawnerRow
{
    std::string id;
    int maxPopulation = 0;
    float spawnRate = 0;                         // seconds until the next one, while some are missing
    std::vector<std::string> populationDataList; // whom it may call (PopulationRow)

    static void Describe(Fields<SpawnerRow>& fields);
};

// Table `entityPopulationData`.
struct PopulationRow
{
    std::string id;
    NonPlayerEntityId nonPlayerEntityId = NonPlayerEntityId::None;
    int maxPerSpawner = 0; // 0 or less: as many as fit
    int spawnChanceWeight = 0;
    int minLevel = 0;
    int maxLevel = 0;
    std::string conditionGameActionId; // only after it has happened

    static void Describe(Fields<PopulationRow>& fields);
};
