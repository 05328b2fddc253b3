// Brings records of older versions to how this one keeps things. Each step can run on a record that has it behind it
// without changing anything.
#pragma once

class Config;
struct PlayerData;

namespace Migrations
{
// The steps for versions above the record's, up to the game's own.
void Apply(PlayerData& record, const Config& config, int gameVersion);

// Offers bought for real money give what they are good for today.
void TurnOffersIntoRewards(PlayerData& record, const Config& config);
} // namespace Migrations
