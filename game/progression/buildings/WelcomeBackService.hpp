// Whoever was away for a while finds all that his buildings earned in one place when he comes back. He takes it as it
// is, or many times over for a video. What he does not take stays in the cash boxes.
#pragma once

#include "engine/base/DateTime.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Promise.hpp"
#include "engine/base/Scope.hpp"
#include "engine/base/Signal.hpp"
#include "game/contracts/Rewards.hpp"

class Config;
class CurrencyPassiveFarmingService;
class GameLoader;
class IPlayerCurrencyService;
class IPlayerAttention;
class IRewardedVideos;
class ITimeProviderService;
class Localization;
struct BuildingsData;
struct PlayerData;
struct ScheduleNotificationsEvent;

class WelcomeBackService : public Owner
{
public:
    void Initialize();
    void OnApplication(ApplicationNotice notice);

    // Done when the popup has gone; at once if it is too early for it, or nothing was earned.
    Promise<> TryShow();

    // --- for the popup
    void Claim();
    void ClaimAndTell(); // by the popup of what was won
    bool IsVideoAvailable() const;
    // False if there is none. What it earns is paid when it pays, even if the popup has gone by then.
    bool Multiply(float multiplier);

    Signal<> collected;  // all of it is in the purse
    Signal<> videoEnded; // It has left the screen. One that pays mostly does so in the next second.

private:
    Promise<> ShowInTurn();
    bool IsJustOver(const DateTime& moment) const;
    void Tell(const std::vector<CurrencyAmount>& paid);
    void OnVideoPaid(float multiplier);
    void OnScheduleNotifications(const ScheduleNotificationsEvent&);

    Needed<GameLoader> _loader;
    Needed<const PlayerData> _record;
    Needed<BuildingsData> _buildings;
    Needed<const Config> _config;
    Needed<CurrencyPassiveFarmingService> _farms;
    Needed<IPlayerCurrencyService> _currencies;
    Needed<IPlayerAttention> _attention;
    Needed<IRewardedVideos> _videos;
    Needed<ITimeProviderService> _calendar;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;

    DateTime _leftAt;                     // the phone put the game away
    std::vector<CurrencyAmount> _claimed; // as it was, while a video may still multiply it
};
