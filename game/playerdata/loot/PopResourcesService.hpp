// Now and then an icon comes up on the screen: something for a video. It hides by itself after a while. What it offers
// grows with the hero's level and with how often it was offered since the game was started.
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Scope.hpp"
#include "game/contracts/Rewards.hpp"

class Config;
class EventManager;
class IExperienceService;
class IRandom;
class IRewardedVideos;
class ITimeProviderService;
class RewardService;
struct GameActionTriggeredEvent;
struct PopResourceRow;
struct ProgressionData;

struct PopResourcesInfo
{
    const PopResourceRow* row = nullptr; // null before the first one
    int amount = 0;                      // of its currency, its item, or each of them
    DateTime endDateTime;                // UTC
};

struct PopResourcesIconAppearedEvent
{
};
struct PopResourcesClickedEvent
{
    PopResourcesInfo info;
};

class PopResourcesService : public Owner
{
public:
    void Construct();
    void Initialize();
    void OnApplication(ApplicationNotice notice);

    const IBindableProperty<bool>& GetIsVisible() const { return _isVisible; }
    // What is offered, or was last.
    const PopResourcesInfo& GetInfo() const { return _info; }

    // The player tapped the icon. Without a video to show it stays.
    void TryShowRewardedVideo();

private:
    void WaitToShow();
    void TryToShow();
    void Hide();
    const PopResourceRow* ChooseRow(int level) const;
    std::uint32_t& CountShown(const PopResourceRow& row);
    void Reward(const RewardCollection& goods, const std::string& rowId);
    void OnGameAction(const GameActionTriggeredEvent& event);

    Needed<DelayedCalls> _calls;
    Needed<IRewardedVideos> _videos;
    Needed<const Config> _config;
    Needed<const IExperienceService> _experience;
    Needed<const ITimeProviderService> _time;
    Needed<ProgressionData> _record;
    Needed<RewardService> _rewards;
    Needed<IRandom> _random;
    Needed<EventManager> _events;

    BindableProperty<bool> _isVisible{false};
    PopResourcesInfo _info;
    DelayedCall _next;
    std::map<std::pair<Currency, ItemId>, std::uint32_t> _shown;
};
