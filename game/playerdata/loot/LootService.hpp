// Rolls what creatures, chests, sources and spinners give, and tells what they may give.
#pragma once

#include "engine/base/Needed.hpp"
#include "game/contracts/Rewards.hpp"

#include <string_view>

class Config;
class IRandom;
struct LootItem;
struct LuckySpinnerRow;

class LootService
{
public:
    // Each entry of the table by its own chance, in their order. Nothing for an id without a table.
    std::vector<ItemId> Roll(std::string_view lootId) const;
    // What surely comes; of a pool, any one of it.
    std::vector<ItemId> GetGuaranteedItems(std::string_view lootId) const;
    // Each once.
    std::vector<ItemId> GetPossibleItems(std::string_view lootId) const;

    // One prize out of the spinner's three pools. Empty if they hold nothing that can be drawn.
    RewardCollection Spin(const LuckySpinnerRow& spinner) const;
    RewardCollection GetPossibleRewards(const LuckySpinnerRow& spinner) const;

private:
    ItemId Draw(const LootItem& entry) const;

    Needed<const Config> _config;
    Needed<IRandom> _random;
};
