// Stands in until the game has videos to show.
#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/IRewardedVideos.hpp"
#include "game/contracts/ScreenMessages.hpp"

class NoRewardedVideos : public IRewardedVideos
{
public:
    void Construct(EventManager& events) { _events = &events; }
    bool IsAvailable() const override { return false; }
    std::optional<Promise<bool>> Show(const std::string&, const RewardCollection&) override
    {
        _events->Ask(ShowToastMessageEvent{"TOAST_NO_VIDEO_AVAILABLE"});
        return {};
    }

private:
    EventManager* _events = nullptr;
};
