// Adverts that the player chooses to watch for a reward.
//
//     const auto video = _videos->Show("HorseTrial", {});
//     if (video)
//         video->earned.Then(*this, [this] { LendHorse(); }).IgnoreErrors();
//
// What is earned belongs to a service: it may come when the popup that offered the video has gone.
#pragma once

#include "engine/base/Promise.hpp"
#include "game/contracts/Rewards.hpp"

// The player has watched one and earned what it pays.
struct RewardedVideoSeenEvent
{
    std::string placement;
};

// There is one now, perhaps after a while without.
struct RewardedVideoAvailableEvent
{
};

// A video on the screen, and what comes of it.
struct RewardedVideo
{
    RewardedVideo()
    {
        ended.IgnoreErrors();
        earned.IgnoreErrors();
    }

    // It has left the screen, and the game goes on. Rejected if it broke off.
    Promise<> ended;
    // It pays, once: as it ends, or some time later. Rejected as soon as it is sure that it never will.
    Promise<> earned;
};

class IRewardedVideos
{
public:
    virtual ~IRewardedVideos() = default;
    virtual bool IsAvailable() const = 0;
    // Nothing while one is on, or if there is none; the player is told then. The placement and what it pays are for the
    // statistics.
    virtual std::optional<RewardedVideo> Show(const std::string& placement, const RewardCollection& pays) = 0;
};
