/*
 * Ties the rows for places in the world to their names in the tables, with limits for plain
 * numbers, and works out what a chest pays. Each Describe stands alone and only fills the Fields
 * object it is given, so their order does not matter. ChestRow::GetReward is the one calculation:
 * it reads currencyReward and growthRatio and leaves the row unchanged.
 */
#include "game/config/rows/WorldRows.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Rounding.hpp"

void BiomeRow::Describe(Fields<BiomeRow>& fields)
{
    fields.Add<&BiomeRow::id>("id");
    fields.Add<&BiomeRow::biomeId>("biomeId");
    fields.Add<&BiomeRow::nameIdentifier>("nameIdentifier");
}

// Like BiomeRow, this one is keyed by biomeId, so the biome and not the text id tells the areas
// apart.
void BossAreaRow::Describe(Fields<BossAreaRow>& fields)
{
    fields.Add<&BossAreaRow::id>("id");
    fields.Add<&BossAreaRow::biomeId>("biomeId");
    fields.Add<&BossAreaRow::bossEntityId>("bossEntityId");
    fields.Add<&BossAreaRow::nameIdentifier>("nameIdentifier");
    fields.Add<&BossAreaRow::revealItem>("revealItem");
    fields.Add<&BossAreaRow::gearScore>("gearScore", AtLeast(0));
    fields.Add<&BossAreaRow::bossTime>("bossTime", AtLeast(0));
    // The limits above cover plain numbers only; the amounts inside these three lists get none
    // here.
    fields.Add<&BossAreaRow::itemRewards>("itemRewards");
    fields.Add<&BossAreaRow::currencyRewards>("currencyRewards");
    fields.Add<&BossAreaRow::abstractRewards>("abstractRewards");
}

void ChestRow::Describe(Fields<ChestRow>& fields)
{
    fields.Add<&ChestRow::id>("id");
    fields.Add<&ChestRow::type>("type");
    fields.Add<&ChestRow::chestPrefabName>("chestPrefabName");
    fields.Add<&ChestRow::keyRequest>("keyRequest");
    fields.Add<&ChestRow::currencyReward>("currencyReward");
    // With a floor of 0, a higher hero level never makes a positive reward smaller.
    fields.Add<&ChestRow::growthRatio>("growthRatio", AtLeast(0));
    // A probability, so 1 is the ceiling: 0.25 means loot in one chest out of four on average.
    fields.Add<&ChestRow::lootChance>("lootChance", AtLeast(0), AtMost(1));
    fields.Add<&ChestRow::lootSettings>("lootSettings");
    fields.Add<&ChestRow::enemySpawn>("enemySpawn");
}

// Growth is linear, not compound: every level adds the same part of the base amount. With 100 as
// the base, a ratio of 0.25, level 2 and a share of 0.75, the factor is 1.5, the amount 150 and
// then 112.5, which rounds to the even 112. The currency is passed on as it is.
CurrencyAmount ChestRow::GetReward(int heroLevel, float share) const
{
    float factor = 1;
    // At level 0 or below the loop does not run and the factor stays 1. Adding step by step can
    // differ in the last float digits from 1 + heroLevel * growthRatio, enough to tip an amount
    // that lies near a half.
    for (int i = 0; i < heroLevel; ++i)
        factor += growthRatio;
    // The brackets fix the order, growth first and share last; float products can change slightly
    // when regrouped.
    const float amount = share * (factor * static_cast<float>(currencyReward.amount));
    return {currencyReward.currency, static_cast<std::int64_t>(RoundHalfToEven(amount))};
}

void ItemSourceRow::Describe(Fields<ItemSourceRow>& fields)
{
    fields.Add<&ItemSourceRow::id>("id");
    fields.Add<&ItemSourceRow::gatherToolType>("gatherToolType");
    fields.Add<&ItemSourceRow::showHealthBar>("showHealthBar");
    fields.Add<&ItemSourceRow::experienceReward>("experienceReward", AtLeast(0));
    fields.Add<&ItemSourceRow::sourceHealth>("sourceHealth", AtLeast(0));
    fields.Add<&ItemSourceRow::lootSettings>("lootSettings");
    fields.Add<&ItemSourceRow::prefabName>("prefabName");
}

void ShortcutGateRow::Describe(Fields<ShortcutGateRow>& fields)
{
    fields.Add<&ShortcutGateRow::id>("id");
    fields.Add<&ShortcutGateRow::levelLock>("levelLock");
    fields.Add<&ShortcutGateRow::videosToOpen>("videosToOpen", AtLeast(0));
    fields.Add<&ShortcutGateRow::adOrCurrencyPopupSettingsId>("adOrCurrencyPopupSettingsId");
}

// The cooldown is a Duration, but the time inside the cave is a plain whole number of seconds, and
// only that one gets a floor here.
void PredatorCaveRow::Describe(Fields<PredatorCaveRow>& fields)
{
    fields.Add<&PredatorCaveRow::id>("id");
    fields.Add<&PredatorCaveRow::scenePool>("scenePool");
    fields.Add<&PredatorCaveRow::entranceCurrency>("entranceCurrency");
    fields.Add<&PredatorCaveRow::entranceAd>("entranceAd");
    fields.Add<&PredatorCaveRow::adOrCurrencyPopupSettingsId>("adOrCurrencyPopupSettingsId");
    fields.Add<&PredatorCaveRow::rewardChestId>("rewardChestId");
    fields.Add<&PredatorCaveRow::freeWithCooldown>("freeWithCooldown");
    fields.Add<&PredatorCaveRow::cooldown>("cooldown");
    fields.Add<&PredatorCaveRow::caveSecondsDuration>("caveSecondsDuration", AtLeast(0));
}

void BonfireRow::Describe(Fields<BonfireRow>& fields)
{
    fields.Add<&BonfireRow::id>("id");
    fields.Add<&BonfireRow::timeLimitedBonfireDuration>("timeLimitedBonfireDuration");
    fields.Add<&BonfireRow::adOrCurrencyPopupSettingsId>("adOrCurrencyPopupSettingsId");
    fields.Add<&BonfireRow::freeWithCooldown>("freeWithCooldown");
    fields.Add<&BonfireRow::freeInteractionCooldownDuration>("freeInteractionCooldownDuration");
}

void SnakeOilSellerRow::Describe(Fields<SnakeOilSellerRow>& fields)
{
    fields.Add<&SnakeOilSellerRow::id>("id");
    fields.Add<&SnakeOilSellerRow::oneUse>("oneUse");
    fields.Add<&SnakeOilSellerRow::cooldown>("cooldown");
    fields.Add<&SnakeOilSellerRow::itemId>("itemId");
    fields.Add<&SnakeOilSellerRow::currency>("currency");
    // The amount before growth; the multiplier below adds to it with the hero's level.
    fields.Add<&SnakeOilSellerRow::baseAmount>("baseAmount", AtLeast(0));
    fields.Add<&SnakeOilSellerRow::progressionGrowthMultiplier>("progressionGrowthMultiplier", AtLeast(0));
    fields.Add<&SnakeOilSellerRow::adOrCurrencyPopupSettingsId>("adOrCurrencyPopupSettingsId");
}
