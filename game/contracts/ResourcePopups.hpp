// What the popups about money and goods are told.
#pragma once

#include "game/contracts/Rewards.hpp"
#include "game/contracts/ids/CreatureIds.hpp"

#include <functional>

// PopupId::LackOfResources sells what the player lacks, for hard currency.
struct LackOfResourcesPayload
{
    RewardCollection missing;
    RewardChange why;
    // Called when the player has bought what was missing. He owns it then, and pays with it as if he always had.
    std::function<void()> bought;
};

// PopupId::NotEnoughHardCurrency
struct NotEnoughHardCurrencyPayload
{
};

// PopupId::BossDefeated shows what the boss left, which is the player's already.
struct BossDefeatedPopupPayload
{
    RewardCollection rewards;
    NonPlayerEntityId bossEntityId;
    bool waitsBeforeLeaving = false; // for what still flies to the purse
};

// PopupId::ResourcesClaim only shows what the player was given.
struct ResourcesClaimPayload
{
    RewardCollection goods;
    bool isBackgroundOpaque = false;
};
