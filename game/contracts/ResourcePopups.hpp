// What the popups about money and goods are told.
#pragma once

#include "game/contracts/Rewards.hpp"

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

// PopupId::ResourcesClaim only shows what the player was given.
struct ResourcesClaimPayload
{
    RewardCollection goods;
    bool isBackgroundOpaque = false;
};
