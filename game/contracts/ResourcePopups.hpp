// What the popups about money and goods are told.
#pragma once

#include "game/contracts/Levels.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/contracts/ids/PopupId.hpp"

// What the boss left, which is the player's already.
struct BossDefeatedPopupPayload
{
    static constexpr PopupId popupId = PopupId::BossDefeated;
    RewardCollection rewards;
    NonPlayerEntityId bossEntityId;
    bool waitsBeforeLeaving = false; // for what still flies to the purse

    static void Describe(Fields<BossDefeatedPopupPayload>& fields);
};

// The hero was too slow.
struct LevelTimerFinishedPopupPayload
{
    LevelLoadReason reason = LevelLoadReason::BossTimerFinished; // of his way back
    PopupId popupId = reason == LevelLoadReason::PredatorCaveTimerFinished ? PopupId::CaveLevelTimerFinished
                                                                           : PopupId::BossLevelTimerFinished;

    static void Describe(Fields<LevelTimerFinishedPopupPayload>& fields);
};

// Only shows what the player was given.
struct ResourcesClaimPopupPayload
{
    static constexpr PopupId popupId = PopupId::ResourcesClaim;
    RewardCollection goods;
    bool isBackgroundOpaque = false;

    static void Describe(Fields<ResourcesClaimPopupPayload>& fields);
};

// What a player finds whose progress had to be wiped. It is his already.
struct CompensationGiftPopupPayload
{
    static constexpr PopupId popupId = PopupId::CompensationGift;
    RewardCollection goods;

    static void Describe(Fields<CompensationGiftPopupPayload>& fields);
};
