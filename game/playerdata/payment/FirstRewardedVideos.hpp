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
    std::optional<Promise<bool>> Show(const std::string& placement, const RewardCollection&) override
    {
        return Watch(placement);
    }

private:
    Promise<bool> Watch(std::string placement)
    {
        const Promise<> watched = _calls->Wait(Clock::Real, 2);
        co_await watched;
        _events->Raise(RewardedVideoSeenEvent{placement});
        co_return true;
    }

    DelayedCalls* _calls = nullptr;
    EventManager* _events = nullptr;
};
