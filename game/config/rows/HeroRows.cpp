/*
 * Ties the hero's base values, his levels, his skills and the horses to their keys in the balance
 * document, with the bounds of their numbers. TrailhandSettingsRow stands by itself in
 * ConfigTables, while the other three are rows of a Table. Two of those describe steps: a hero
 * level or skill level holds what it gives together with what it takes to get beyond it.
 */
#include "game/config/rows/HeroRows.hpp"

#include "engine/base/Fields.hpp"

void TrailhandSettingsRow::Describe(Fields<TrailhandSettingsRow>& fields)
{
    fields.Add<&TrailhandSettingsRow::id>("id");
    fields.Add<&TrailhandSettingsRow::healthMax>("healthMax", AtLeast(0));
    // A floor as a share of speed: at 0.2 the hero keeps a fifth of it, however heavy his load.
    fields.Add<&TrailhandSettingsRow::minNormalizedSpeed>("minNormalizedSpeed", AtLeast(0), AtMost(1));
    fields.Add<&TrailhandSettingsRow::interactionTime>("interactionTime", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::staminaMax>("staminaMax", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::staminaLowThreshold>("staminaLowThreshold", AtLeast(0));
    // Together with staminaMax it gives the length of a sprint: 100 at 20 per second last 5
    // seconds.
    fields.Add<&TrailhandSettingsRow::staminaConsumePerSecond>("staminaConsumePerSecond", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::staminaRecoveryPerSecond>("staminaRecoveryPerSecond", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::staminaRecoveryDelay>("staminaRecoveryDelay", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::staminaFullyDepletedRecoveryDelay>("staminaFullyDepletedRecoveryDelay",
                                                                         AtLeast(0));
    fields.Add<&TrailhandSettingsRow::staminaFullyDepletedRecoverTime>("staminaFullyDepletedRecoverTime", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::sprintMultiplier>("sprintMultiplier", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::timeBetweenStopAndStartGathering>("timeBetweenStopAndStartGathering", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::weaponCriticalChance>("weaponCriticalChance");
    fields.Add<&TrailhandSettingsRow::weaponCriticalMultiplier>("weaponCriticalMultiplier", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::baseSpeed>("baseSpeed", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::baseDragCapacity>("baseDragCapacity", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::lassoRangeDiameter>("lassoRangeDiameter", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::lassoTimeBeforeSpinning>("lassoTimeBeforeSpinning", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::lassoTimeBeforeGoingBackToIdle>("lassoTimeBeforeGoingBackToIdle", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::lassoRopeLength>("lassoRopeLength", AtLeast(0));
    // Added on top of a throw's power: a throw of 8 with 2 here can reach 10, enough for a
    // lassoResistance of 10.
    fields.Add<&TrailhandSettingsRow::lassoRandomExtraPower>("lassoRandomExtraPower", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::frostbiteIncreasePerSecond>("frostbiteIncreasePerSecond", AtLeast(0));
    // A change per second, so it is zero or negative, unlike its counterpart above. It has to be
    // added, not subtracted: at -5, a frostbite of 20 is gone after 4 seconds.
    fields.Add<&TrailhandSettingsRow::frostbiteDecreasePerSecond>("frostbiteDecreasePerSecond", AtMost(0));
    fields.Add<&TrailhandSettingsRow::frostbiteActiveThreshold>("frostbiteActiveThreshold", AtLeast(0));
    fields.Add<&TrailhandSettingsRow::frostbiteStatModifiers>("frostbiteStatModifiers");
}

void TrailhandLevelRow::Describe(Fields<TrailhandLevelRow>& fields)
{
    fields.Add<&TrailhandLevelRow::id>("id");
    // Decides the level, which no field states: with orders 10, 20 and 30, the row of 20 is level
    // 2. A row put in between moves the later ones up by a level.
    fields.Add<&TrailhandLevelRow::order>("order");
    // For this level alone, not a running total: with 100 in the first row and 250 in the second,
    // level 3 takes 350.
    fields.Add<&TrailhandLevelRow::experience>("experience", AtLeast(0));
    fields.Add<&TrailhandLevelRow::currencyRewards>("currencyRewards");
    fields.Add<&TrailhandLevelRow::unlockableRewards>("unlockableRewards");
}

void SkillLevelRow::Describe(Fields<SkillLevelRow>& fields)
{
    fields.Add<&SkillLevelRow::id>("id");
    fields.Add<&SkillLevelRow::order>("order");
    fields.Add<&SkillLevelRow::skillsPopupTab>("skillsPopupTab");
    fields.Add<&SkillLevelRow::skillId>("skillId");
    fields.Add<&SkillLevelRow::skillLevel>("skillLevel", AtLeast(0));
    // Cost and lock belong to the step ahead, the modifier to the level already reached. To go
    // from level 2 to 3, read the row of level 2.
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
    // Only what the player is shown. A horse that shall really ride faster needs its statModifiers
    // changed as well.
    fields.Add<&HorseRow::speed>("speed", AtLeast(0));
    fields.Add<&HorseRow::statModifiers>("statModifiers");
    fields.Add<&HorseRow::levelLock>("levelLock");
    fields.Add<&HorseRow::upgradePrice>("upgradePrice");
    // IsPremium looks at this and shopOfferId, and one of them is enough. Filling in either turns
    // an ordinary horse into a premium one.
    fields.Add<&HorseRow::offerId>("offerId");
    fields.Add<&HorseRow::shopOfferId>("shopOfferId");
    fields.Add<&HorseRow::prefab>("prefab");
    fields.Add<&HorseRow::nameIdentifier>("nameIdentifier");
}
