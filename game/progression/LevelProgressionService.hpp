// Whether a level is reached, for every lock in the game, and what a new level brings. What it pays is the player's at
// once; a popup tells him when he has an eye for it, of several levels together if they came meanwhile.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/OrderedMap.hpp"
#include "engine/base/Promise.hpp"
#include "game/contracts/Amounts.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Locks.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/contracts/ids/PopupId.hpp"

#include <optional>
#include <span>

class Config;
class IPlayerAttention;
class IPlayerCurrencyService;
struct ProgressionData;

// Who knows the level of one kind: the hero's, so far.
class ILevelProvider
{
public:
    virtual ~ILevelProvider() = default;
    virtual LevelLockType GetLevelLockType() const = 0;
    virtual int GetCurrentLevel() const = 0;
    // Nothing if no level opens it.
    virtual std::optional<int> FindUnlockLevel(UnlockableId id) const = 0;
};

// News that a level brings beside money and crafters.
// clang-format off
#define EXTRA_LEVEL_UP_REWARDS(X) X(None, 0) X(NewBuildingUpgrades, 841619) X(NewTrailhandSkills, 247169)
DEFINE_IDS(ExtraLevelUpReward, EXTRA_LEVEL_UP_REWARDS);
// clang-format on

struct LevelUpData
{
    LevelLockType levelLockType = LevelLockType::None;
    int startLevel = 0; // before the first of them
    int level = 0;
    OrderedMap<Currency, std::int64_t> currencyRewards{};
    std::vector<UnlockableId> unlockableRewards{};
    std::vector<ExtraLevelUpReward> extraLevelUpRewards{}; // each once

    static void Describe(Fields<LevelUpData>& fields);
};

struct LevelUpPopupPayload
{
    static constexpr PopupId popupId = PopupId::LevelUp;
    LevelUpData levelUpData;

    static void Describe(Fields<LevelUpPopupPayload>& fields);
};

class LevelProgressionService : public Owner
{
public:
    void RegisterLevelProvider(const ILevelProvider& provider);

    // One of a type that nobody provides is never open.
    bool IsUnlocked(const LevelLock& lock) const { return IsUnlocked(lock.levelLockType, lock.level); }
    bool IsUnlocked(LevelLockType type, int level) const;
    // Nothing if nobody provides it.
    std::optional<int> FindCurrentLevel(LevelLockType type) const;

    // --- what a level opens by itself: the crafters
    bool IsUnlockableUnlocked(UnlockableId id) const;
    std::optional<LevelLock> FindUnlockableLevelLock(UnlockableId id) const;
    // Acquired is what the player has been shown in the world.
    void AddAcquiredUnlockableId(UnlockableId id);
    bool IsUnlockableIdAcquired(UnlockableId id) const;
    // Tells of it, until it is acquired.
    void UnlockUnlockableId(UnlockableId id);

    // The level has risen to that one.
    void ProcessLevelUp(LevelLockType type, int level, std::span<const CurrencyAmount> pays,
                        std::span<const UnlockableId> unlocks);

private:
    const ILevelProvider* FindProvider(LevelLockType type) const;
    void Pay(LevelUpData& levelUp, std::span<const CurrencyAmount> pays);
    void AddNews(LevelUpData& levelUp) const;
    Promise<> Tell(LevelLockType type);

    Needed<ProgressionData> _record;
    Needed<const Config> _config;
    Needed<IPlayerCurrencyService> _currencies;
    Needed<IPlayerAttention> _attention;
    Needed<EventManager> _events;
    std::vector<const ILevelProvider*> _providers;
    OrderedMap<LevelLockType, LevelUpData> _untold;
};
