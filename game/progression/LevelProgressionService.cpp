#include "game/progression/LevelProgressionService.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Rounding.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/Popups.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/ProgressionData.hpp"

void LevelUpData::Describe(Fields<LevelUpData>& fields)
{
    fields.Add<&LevelUpData::levelLockType>("levelLockType");
    fields.Add<&LevelUpData::startLevel>("startLevel", AtLeast(0));
    fields.Add<&LevelUpData::level>("level", AtLeast(0));
    fields.Add<&LevelUpData::currencyRewards>("currencyRewards");
    fields.Add<&LevelUpData::unlockableRewards>("unlockableRewards");
    fields.Add<&LevelUpData::extraLevelUpRewards>("extraLevelUpRewards");
}

void LevelUpPopupPayload::Describe(Fields<LevelUpPopupPayload>& fields)
{
    fields.Add<&LevelUpPopupPayload::levelUpData>("levelUpData");
}

void LevelProgressionService::RegisterLevelProvider(const ILevelProvider& provider)
{
    if (!Contains<const ILevelProvider*>(_providers, &provider))
        _providers.push_back(&provider);
}

const ILevelProvider* LevelProgressionService::FindProvider(LevelLockType type) const
{
    const auto found = std::ranges::find(_providers, type, &ILevelProvider::GetLevelLockType);
    return found == _providers.end() ? nullptr : *found;
}

bool LevelProgressionService::IsUnlocked(LevelLockType type, int level) const
{
    const ILevelProvider* const provider = FindProvider(type);
    return provider && provider->GetCurrentLevel() >= level;
}

std::optional<int> LevelProgressionService::FindCurrentLevel(LevelLockType type) const
{
    const ILevelProvider* const provider = FindProvider(type);
    return provider ? std::optional(provider->GetCurrentLevel()) : std::nullopt;
}

bool LevelProgressionService::IsUnlockableUnlocked(UnlockableId id) const
{
    if (id == UnlockableId::None)
        return false;
    if (IsUnlockableIdAcquired(id))
        return true;
    const std::optional<LevelLock> lock = FindUnlockableLevelLock(id);
    return lock && IsUnlocked(*lock);
}

std::optional<LevelLock> LevelProgressionService::FindUnlockableLevelLock(UnlockableId id) const
{
    for (const ILevelProvider* const provider : _providers)
        if (const std::optional<int> level = provider->FindUnlockLevel(id))
            return LevelLock{provider->GetLevelLockType(), *level};
    return std::nullopt;
}

void LevelProgressionService::AddAcquiredUnlockableId(UnlockableId id)
{
    AddOnce(_record->acquiredUnlockableIds, id);
}

bool LevelProgressionService::IsUnlockableIdAcquired(UnlockableId id) const
{
    return Contains(_record->acquiredUnlockableIds, id);
}

void LevelProgressionService::UnlockUnlockableId(UnlockableId id)
{
    if (!IsUnlockableIdAcquired(id))
        _events->Raise(UnlockableIdUnlockedEvent{id});
}

// --- a new level

void LevelProgressionService::ProcessLevelUp(LevelLockType type, int level, std::span<const CurrencyAmount> pays,
                                             std::span<const UnlockableId> unlocks)
{
    const bool isFirst = !_untold.Contains(type);
    LevelUpData& levelUp = _untold[type];
    if (isFirst)
        levelUp = {.levelLockType = type, .startLevel = level - 1};
    levelUp.level = level;
    levelUp.unlockableRewards.insert(levelUp.unlockableRewards.end(), unlocks.begin(), unlocks.end());
    AddNews(levelUp);
    Pay(levelUp, pays);
    if (isFirst)
        Tell(type).IgnoreErrors();
    _events->Raise(ProgressionLevelUpEvent{type, level});
}

void LevelProgressionService::Pay(LevelUpData& levelUp, std::span<const CurrencyAmount> pays)
{
    const RewardChangeReason reason = levelUp.levelLockType == LevelLockType::Trailhand
                                          ? RewardChangeReason::TrailhandLevelUp
                                          : RewardChangeReason::Default;
    const RewardChange why{reason, std::to_string(levelUp.level)};
    for (const CurrencyAmount& pay : pays)
    {
        std::int64_t& sum = levelUp.currencyRewards[pay.currency];
        sum = SaturatingAdd(sum, pay.amount);
    }
    for (const CurrencyAmount& pay : pays)
        _currencies->Change(pay, why);
}

// Buildings count from where the player last heard of a level; skills only at the level itself.
void LevelProgressionService::AddNews(LevelUpData& levelUp) const
{
    const Config& config = *_config;
    const auto isNewBuilding = [&](const BuildingUpgradeRow& row) {
        return row.levelLock.levelLockType == levelUp.levelLockType && row.levelLock.level > levelUp.startLevel &&
               row.levelLock.level <= levelUp.level;
    };
    const auto isNewSkill = [&](const SkillLevelRow& row) {
        return row.levelLock == LevelLock{levelUp.levelLockType, levelUp.level};
    };
    if (std::ranges::any_of(config.buildingUpgrades, isNewBuilding))
        AddOnce(levelUp.extraLevelUpRewards, ExtraLevelUpReward::NewBuildingUpgrades);
    if (std::ranges::any_of(config.skillLevels, isNewSkill))
        AddOnce(levelUp.extraLevelUpRewards, ExtraLevelUpReward::NewTrailhandSkills);
}

Promise<> LevelProgressionService::Tell(LevelLockType type)
{
    const Promise<> turn = _attention->GetTurn(Attention::LevelUp);
    co_await turn;
    const LevelUpData levelUp = _untold.Get(type);
    _untold.Erase(type);
    _events->Ask(OpenPopup(LevelUpPopupPayload{levelUp}));
    for (const UnlockableId id : levelUp.unlockableRewards)
        UnlockUnlockableId(id);
}
