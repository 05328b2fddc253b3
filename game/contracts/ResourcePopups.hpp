// What the popups about money and goods are told.
#pragma once

#include "game/contracts/Levels.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/contracts/ids/CreatureIds.hpp"

// PopupId::BossDefeated shows what the boss left, which is the player's already.
struct BossDefeatedPopupPayload
{
    RewardCollection rewards;
    NonPlayerEntityId bossEntityId;
    bool waitsBeforeLeaving = false; // for what still flies to the purse

    static void Describe(Fields<BossDefeatedPopupPayload>& fields);
};

// PopupId::BossLevelTimerFinished, CaveLevelTimerFinished: the hero was too slow.
struct LevelTimerFinishedPopupPayload
{
    LevelLoadReason reason = LevelLoadReason::BossTimerFinished; // of his way back

    static void Describe(Fields<LevelTimerFinishedPopupPayload>& fields);
};

// PopupId::ResourcesClaim only shows what the player was given.
struct ResourcesClaimPayload
{
    RewardCollection goods;
    bool isBackgroundOpaque = false;

    static void Describe(Fields<ResourcesClaimPayload>& fields);
};
