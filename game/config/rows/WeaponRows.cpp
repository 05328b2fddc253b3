/*
 * Ties each member of WeaponRow to the name it goes by in the table and, where a number has
 * limits, to its range. Describe is static and works on member pointers, so it needs no row; all
 * it does is fill the Fields object handed in. Rows are keyed by itemId, not by the text id.
 */
#include "game/config/rows/WeaponRows.hpp"

#include "engine/base/Fields.hpp"

void WeaponRow::Describe(Fields<WeaponRow>& fields)
{
    fields.Add<&WeaponRow::id>("id");
    fields.Add<&WeaponRow::itemId>("itemId");
    fields.Add<&WeaponRow::weaponType>("weaponType");
    fields.Add<&WeaponRow::rangeWeaponType>("rangeWeaponType");
    fields.Add<&WeaponRow::isMultistrike>("isMultistrike");
    // Counts of targets, bursts and projectiles have a ceiling as well as a floor; times,
    // distances and speeds only a floor.
    fields.Add<&WeaponRow::multistrikeTargets>("multistrikeTargets", AtLeast(0), AtMost(100));
    fields.Add<&WeaponRow::multistrikeAimTime>("multistrikeAimTime", AtLeast(0));
    fields.Add<&WeaponRow::multistrikeTimeBetweenShots>("multistrikeTimeBetweenShots", AtLeast(0));
    fields.Add<&WeaponRow::attackRadius>("attackRadius", AtLeast(0));
    // Capped apart from the projectiles per burst, so the two together can still reach 100 * 100 =
    // 10000 projectiles.
    fields.Add<&WeaponRow::rangeBursts>("rangeBursts", AtLeast(0), AtMost(100));
    fields.Add<&WeaponRow::rangeTimeBetweenBursts>("rangeTimeBetweenBursts", AtLeast(0));
    fields.Add<&WeaponRow::rangeProjectilesPerBurst>("rangeProjectilesPerBurst", AtLeast(0), AtMost(100));
    // An opening of 90 reaches 45 degrees to either side; 360 is the full circle, hence the
    // ceiling.
    fields.Add<&WeaponRow::rangeBurstAngle>("rangeBurstAngle", AtLeast(0), AtMost(360));
    fields.Add<&WeaponRow::rangeRandomSpreadAngle>("rangeRandomSpreadAngle", AtLeast(0), AtMost(360));
    fields.Add<&WeaponRow::customVfxName>("customVfxName");
    fields.Add<&WeaponRow::rangeProjectileId>("rangeProjectileId");
    fields.Add<&WeaponRow::rangeProjectileSpeed>("rangeProjectileSpeed", AtLeast(0));
    fields.Add<&WeaponRow::rangeProjectileMaxDistance>("rangeProjectileMaxDistance", AtLeast(0));
    fields.Add<&WeaponRow::rangeProjectilePenetration>("rangeProjectilePenetration");
    // Zero has to stay in range, as it stands for a weapon that never reloads.
    fields.Add<&WeaponRow::rangeMagazineSize>("rangeMagazineSize", AtLeast(0));
    fields.Add<&WeaponRow::rangeReloadTime>("rangeReloadTime", AtLeast(0));
    fields.Add<&WeaponRow::meleeDamageDelay>("meleeDamageDelay", AtLeast(0));
    fields.Add<&WeaponRow::meleeAttackAngle>("meleeAttackAngle", AtLeast(0), AtMost(360));
    fields.Add<&WeaponRow::meleeAttackRange>("meleeAttackRange", AtLeast(0));
    fields.Add<&WeaponRow::cooldownTime>("cooldownTime", AtLeast(0));
    fields.Add<&WeaponRow::statModifiers>("statModifiers");
    fields.Add<&WeaponRow::selfKnockbackSettings>("selfKnockbackSettings");
    fields.Add<&WeaponRow::knockbackSettings>("knockbackSettings");
}
