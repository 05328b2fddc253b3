// How weapons attack.
#pragma once

#include "game/config/Table.hpp"
#include "game/contracts/Knockback.hpp"
#include "game/contracts/StatModifier.hpp"
#include "game/contracts/ids/ItemIds.hpp"

#include <string>
#include <vector>

// Table `weaponSettings`: how a weapon attacks; how hard is a matter of its levels. Angles are whole openings in
// degrees.
struct WeaponRow
{
    std::string id;
    ItemId itemId = ItemId::None;
    WeaponType weaponType = WeaponType::None;
    RangeWeaponType rangeWeaponType = RangeWeaponType::None;

    // Several targets in turn
    bool isMultistrike = false;
    int multistrikeTargets = 1;
    float multistrikeAimTime = 0;
    float multistrikeTimeBetweenShots = 0;

    float attackRadius = 0;
    int rangeBursts = 1;
    float rangeTimeBetweenBursts = 0;
    int rangeProjectilesPerBurst = 1;
    float rangeBurstAngle = 0;
    float rangeRandomSpreadAngle = 0;
    std::string customVfxName;
    ProjectileId rangeProjectileId = ProjectileId::None;
    float rangeProjectileSpeed = 0;
    float rangeProjectileMaxDistance = 0;
    bool rangeProjectilePenetration = false;
    int rangeMagazineSize = 0; // 0: never reloads
    float rangeReloadTime = 0;

    float meleeDamageDelay = 0; // from the start of the blow
    float meleeAttackAngle = 0;
    float meleeAttackRange = 0;
    float cooldownTime = 0;
    std::vector<StatModifier> statModifiers; // without effect
    Knockback selfKnockbackSettings;         // of the hero
    Knockback knockbackSettings;             // of the target

    static constexpr auto Key = &WeaponRow::itemId;
    static void Describe(Fields<WeaponRow>& fields);
};
