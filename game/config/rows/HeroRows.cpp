#include "game/config/rows/HeroRows.hpp"

#include "engine/base/Fields.hpp"

void TrailhandSettingsRow::Describe(Fields<TrailhandSettingsRow>& fields)
{
    fields.Add<&TrailhandSettingsRow::id>("id");
    fields.Add<&TrailhandSettingsRow::healthMax>("healthMax");
    fields.Add<&TrailhandSettingsRow::minNormalizedSpeed>("minNormalizedSpeed");
    fields.Add<&TrailhandSettingsRow::interactionTime>("interactionTime");
    fields.Add<&TrailhandSettingsRow::staminaMax>("staminaMax");
    fields.Add<&TrailhandSettingsRow::staminaLowThreshold>("staminaLowThreshold");
    fields.Add<&TrailhandSettingsRow::staminaConsumePerSecond>("staminaConsumePerSecond");
    fields.Add<&TrailhandSettingsRow::staminaRecoveryPerSecond>("staminaRecoveryPerSecond");
    fields.Add<&TrailhandSettingsRow::staminaRecoveryDelay>("staminaRecoveryDelay");
    fields.Add<&TrailhandSettingsRow::staminaFullyDepletedRecoveryDelay>("staminaFullyDepletedRecoveryDelay");
    fields.Add<&TrailhandSettingsRow::staminaFullyDepletedRecoverTime>("staminaFullyDepletedRecoverTime");
    fields.Add<&TrailhandSettingsRow::sprintMultiplier>("sprintMultiplier");
    fields.Add<&TrailhandSettingsRow::timeBetweenStopAndStartGathering>("timeBetweenStopAndStartGathering");
    fields.Add<&TrailhandSettingsRow::weaponCriticalChance>("weaponCriticalChance");
    fields.Add<&TrailhandSettingsRow::weaponCriticalMultiplier>("weaponCriticalMultiplier");
    fields.Add<&TrailhandSettingsRow::baseSpeed>("baseSpeed");
    fields.Add<&TrailhandSettingsRow::baseDragCapacity>("baseDragCapacity");
    fields.Add<&TrailhandSettingsRow::lassoRangeDiameter>("lassoRangeDiameter");
    fields.Add<&TrailhandSettingsRow::lassoTimeBeforeSpinning>("lassoTimeBeforeSpinning");
    fields.Add<&TrailhandSettingsRow::lassoTimeBeforeGoingBackToIdle>("lassoTimeBeforeGoingBackToIdle");
    fields.Add<&TrailhandSettingsRow::lassoRopeLength>("lassoRopeLength");
    fields.Add<&TrailhandSettingsRow::lassoRandomExtraPower>("lassoRandomExtraPower");
    fields.Add<&TrailhandSettingsRow::frostbiteIncreasePerSecond>("frostbiteIncreasePerSecond");
    fields.Add<&TrailhandSettingsRow::frostbiteDecreasePerSecond>("frostbiteDecreasePerSecond");
    fields.Add<&TrailhandSettingsRow::frostbiteActiveThreshold>("frostbiteActiveThreshold");
    fields.Add<&TrailhandSettingsRow::frostbiteStatModifiers>("frostbiteStatModifiers");
}

void TrailhandLevelRow::Describe(Fields<TrailhandLevelRow>& fields)
{
    fields.Add<&TrailhandLevelRow::id>("id");
    fields.Add<&TrailhandLevelRow::order>("order");
    fields.Add<&TrailhandLevelRow::experience>("experience");
    fields.Add<&TrailhandLevelRow::currencyRewards>("currencyRewards");
    fields.Add<&TrailhandLevelRow::unlockableRewards>("unlockableRewards");
}

void SkillLevelRow::Describe(Fields<SkillLevelRow>& fields)
{
    fields.Add<&SkillLevelRow::id>("id");
    fields.Add<&SkillLevelRow::order>("order");
    fields.Add<&SkillLevelRow::skillsPopupTab>("skillsPopupTab");
    fields.Add<&SkillLevelRow::skillId>("skillId");
    fields.Add<&SkillLevelRow::skillLevel>("skillLevel");
    fields.Add<&SkillLevelRow::levelCost>("levelCost");
    fields.Add<&SkillLevelRow::levelLock>("levelLock");
    fields.Add<&SkillLevelRow::statModifier>("statModifier");
    fields.Add<&SkillLevelRow::nameIdentifier>("nameIdentifier");
    fields.Add<&SkillLevelRow::descriptionIdentifier>("descriptionIdentifier");
    fields.Add<&SkillLevelRow::levelSprite>("levelSprite");
}

void HorseRow::Describe(Fields<HorseRow>& fields)
{
    fields.Add<&HorseRow::id>("id");
    fields.Add<&HorseRow::order>("order");
    fields.Add<&HorseRow::horseId>("horseId");
    fields.Add<&HorseRow::speed>("speed");
    fields.Add<&HorseRow::statModifiers>("statModifiers");
    fields.Add<&HorseRow::levelLock>("levelLock");
    fields.Add<&HorseRow::upgradePrice>("upgradePrice");
    fields.Add<&HorseRow::offerId>("offerId");
    fields.Add<&HorseRow::shopOfferId>("shopOfferId");
    fields.Add<&HorseRow::prefab>("prefab");
    fields.Add<&HorseRow::nameIdentifier>("nameIdentifier");
}
