// Adverts that the player chooses to watch for a reward.
#pragma once

#include "engine/base/Promise.hpp"
#include "game/contracts/Rewards.hpp"

// The player has watched one and earned what it pays.
struct RewardedVideoSeenEvent
{
    std::string placement;
};

class IRewardedVideos
{
public:
    virtual ~IRewardedVideos() = default;
    virtual bool IsAvailable() const = 0;
    // Resolves when the video has closed: true if it was watched and earns the reward, once. Nothing if there is none
    // to show; the player is told then. The placement and what it pays are for the statistics.
    virtual std::optional<Promise<bool>> Show(const std::string& placement, const RewardCollection& pays) = 0;
};
