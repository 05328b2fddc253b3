// The hero's balance: base values, experience levels, skills and horses.
#pragma once

#include "game/config/Table.hpp"
#include "game/contracts/Amounts.hpp"
#include "game/contracts/Locks.hpp"
#include "game/contracts/StatModifier.hpp"
#include "game/contracts/ids/CreatureIds.hpp"

#include <string>
#include <vector>

// The one row "main" of the table `trailhandSettings`: the hero before gear, skills and horse. Seconds and world units.
struct TrailhandSettingsRow
{
    std::string id;
    int healthMax = 0;
    float minNormalizedSpeed = 0; // however much is dragged, so much of the speed is left
    float interactionTime = 0;

    float staminaMax = 0;
    float staminaLowThreshold = 0;
    float staminaConsumePerSecond = 0;
    float staminaRecoveryPerSecond = 0;
    float staminaRecoveryDelay = 0;
    float staminaFullyDepletedRecoveryDelay = 0;
    float staminaFullyDepletedRecoverTime = 0;
    float sprintMultiplier = 0;

    float timeBetweenStopAndStartGathering = 0;
    float weaponCriticalChance = 0; // without effect: it is a stat
    float weaponCriticalMultiplier = 0;
    float baseSpeed = 0;
    float baseDragCapacity = 0;

    float lassoRangeDiameter = 0;
    float lassoTimeBeforeSpinning = 0;
    float lassoTimeBeforeGoingBackToIdle = 0;
    float lassoRopeLength = 0;
    int lassoRandomExtraPower = 0; // a throw may be up to this much stronger

    float frostbiteIncreasePerSecond = 0;
    float frostbiteDecreasePerSecond = 0;
    float frostbiteActiveThreshold = 0;
    std::vector<StatModifier> frostbiteStatModifiers;

    static void Describe(Fields<TrailhandSettingsRow>& fields);
};

// Table `trailhandLevel`: in ascending order, the n-th row is hero level n.
struct TrailhandLevelRow
{
    std::string id;
    int order = 0;
    std::int64_t experience = 0;                 // it takes to leave the level
    std::vector<CurrencyAmount> currencyRewards; // for reaching it
    std::vector<UnlockableId> unlockableRewards;

    static void Describe(Fields<TrailhandLevelRow>& fields);
};

// Table `skillsLevelsSettings`: a skill at one of its levels, and the step to the next.
struct SkillLevelRow
{
    std::string id;
    int order = 0;
    SkillsPopupTab skillsPopupTab = SkillsPopupTab::None;
    SkillId skillId = SkillId::None;
    int skillLevel = 0;
    CurrencyAmount levelCost; // of the next level
    LevelLock levelLock;      // before the next level
    StatModifier statModifier;
    std::string nameIdentifier;
    std::string descriptionIdentifier;
    std::string levelSprite;

    static void Describe(Fields<SkillLevelRow>& fields);
};

// Table `horseSettings`.
struct HorseRow
{
    std::string id;
    int order = 0;
    HorseId horseId = HorseId::None;
    float speed = 0; // as shown; the rider gets the modifiers
    std::vector<StatModifier> statModifiers;
    LevelLock levelLock;
    CurrencyAmount upgradePrice;
    OfferId offerId = OfferId::None; // either of these makes it a premium horse
    std::string shopOfferId;
    std::string prefab;
    std::string nameIdentifier;

    bool IsPremium() const { return offerId != OfferId::None || !shopOfferId.empty(); }
    static constexpr auto Key = &HorseRow::horseId;
    static void Describe(Fields<HorseRow>& fields);
};
