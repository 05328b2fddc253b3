#include "game/config/rows/ItemRows.hpp"

#include "engine/base/Fields.hpp"

void ItemRow::Describe(Fields<ItemRow>& fields)
{
    fields.Add<&ItemRow::id>("id");
    fields.Add<&ItemRow::itemId>("itemId");
    fields.Add<&ItemRow::itemType>("itemType");
    fields.Add<&ItemRow::itemSpecificType>("itemSpecificType");
    fields.Add<&ItemRow::maxStackAmount>("maxStackAmount");
    fields.Add<&ItemRow::showNewFeedback>("showNewFeedback");
    fields.Add<&ItemRow::isTradeable>("isTradeable");
    fields.Add<&ItemRow::autoTransfer>("autoTransfer");
    fields.Add<&ItemRow::price>("price");
    fields.Add<&ItemRow::hardCurrencyConversion>("hardCurrencyConversion");
    fields.Add<&ItemRow::levelLock>("levelLock");
    fields.Add<&ItemRow::nameIdentifier>("nameIdentifier");
    fields.Add<&ItemRow::descriptionIdentifier>("descriptionIdentifier");
    fields.Add<&ItemRow::upgrades>("upgrades");
}

void ItemLevelRow::Describe(Fields<ItemLevelRow>& fields)
{
    fields.Add<&ItemLevelRow::id>("id");
    fields.Add<&ItemLevelRow::level>("level");
    fields.Add<&ItemLevelRow::statModifiers>("statModifiers");
    fields.Add<&ItemLevelRow::abstractRewardPrice>("abstractRewardPrice");
    fields.Add<&ItemLevelRow::currencyPrice>("currencyPrice");
    fields.Add<&ItemLevelRow::gearScore>("gearScore");
}

void WeaponRow::Describe(Fields<WeaponRow>& fields)
{
    fields.Add<&WeaponRow::id>("id");
    fields.Add<&WeaponRow::itemId>("itemId");
    fields.Add<&WeaponRow::weaponType>("weaponType");
    fields.Add<&WeaponRow::rangeWeaponType>("rangeWeaponType");
    fields.Add<&WeaponRow::isMultistrike>("isMultistrike");
    fields.Add<&WeaponRow::multistrikeTargets>("multistrikeTargets");
    fields.Add<&WeaponRow::multistrikeAimTime>("multistrikeAimTime");
    fields.Add<&WeaponRow::multistrikeTimeBetweenShots>("multistrikeTimeBetweenShots");
    fields.Add<&WeaponRow::attackRadius>("attackRadius");
    fields.Add<&WeaponRow::rangeBursts>("rangeBursts");
    fields.Add<&WeaponRow::rangeTimeBetweenBursts>("rangeTimeBetweenBursts");
    fields.Add<&WeaponRow::rangeProjectilesPerBurst>("rangeProjectilesPerBurst");
    fields.Add<&WeaponRow::rangeBurstAngle>("rangeBurstAngle");
    fields.Add<&WeaponRow::rangeRandomSpreadAngle>("rangeRandomSpreadAngle");
    fields.Add<&WeaponRow::customVfxName>("customVfxName");
    fields.Add<&WeaponRow::rangeProjectileId>("rangeProjectileId");
    fields.Add<&WeaponRow::rangeProjectileSpeed>("rangeProjectileSpeed");
    fields.Add<&WeaponRow::rangeProjectileMaxDistance>("rangeProjectileMaxDistance");
    fields.Add<&WeaponRow::rangeProjectilePenetration>("rangeProjectilePenetration");
    fields.Add<&WeaponRow::rangeMagazineSize>("rangeMagazineSize");
    fields.Add<&WeaponRow::rangeReloadTime>("rangeReloadTime");
    fields.Add<&WeaponRow::meleeDamageDelay>("meleeDamageDelay");
    fields.Add<&WeaponRow::meleeAttackAngle>("meleeAttackAngle");
    fields.Add<&WeaponRow::meleeAttackRange>("meleeAttackRange");
    fields.Add<&WeaponRow::cooldownTime>("cooldownTime");
    fields.Add<&WeaponRow::statModifiers>("statModifiers");
    fields.Add<&WeaponRow::selfKnockbackSettings>("selfKnockbackSettings");
    fields.Add<&WeaponRow::knockbackSettings>("knockbackSettings");
}

void ConsumableRow::Describe(Fields<ConsumableRow>& fields)
{
    fields.Add<&ConsumableRow::id>("id");
    fields.Add<&ConsumableRow::itemIds>("itemIds");
    fields.Add<&ConsumableRow::health>("health");
    fields.Add<&ConsumableRow::statModifier>("statModifier");
    fields.Add<&ConsumableRow::duration>("duration");
}
