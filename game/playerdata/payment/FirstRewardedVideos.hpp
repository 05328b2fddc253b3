// Stands in until the game has videos to show: each counts as watched after two seconds.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "game/contracts/IRewardedVideos.hpp"

class FirstRewardedVideos : public IRewardedVideos, public Owner
{
public:
    void Construct(DelayedCalls& calls, EventManager& events)
    {
        _calls = &calls;
        _events = &events;
    }
    bool IsAvailable() const override { return true; }
    std::optional<RewardedVideo> Show(const std::string& placement, const RewardCollection&) override
    {
        const RewardedVideo video;
        _calls->In(*this, Clock::Real, 2, [this, video, placement] {
            video.ended.Resolve();
            _events->Raise(RewardedVideoSeenEvent{placement});
            video.earned.Resolve();
        });
        return video;
    }

private:
    DelayedCalls* _calls = nullptr;
    EventManager* _events = nullptr;
};
