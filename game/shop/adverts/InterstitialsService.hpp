// Decides when an advert comes between two trips: deeds add up to one, time away takes some off again, and it waits
// until the player can act and nothing hunts him. "No more ads" ends them for good.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Scope.hpp"

class AdsService;
class IConfigService;
class IPlayerAttention;
class IPlayerDataService;
class ITimeProviderService;
class RewardService;
class TrailhandNearEntitiesChecker;
struct AdsData;
struct GameActionTriggeredEvent;
struct InputStateChangedEvent;

struct InterstitialGameActionRetriggerValueChangedEvent
{
    int interstitialRetriggerValue;
    int delta;
};

class InterstitialsService : public Owner
{
public:
    void Initialize();
    void OnApplication(ApplicationNotice notice);
    void Dispose();

    int GetInterstitialRetriggerValue() const;
    int GetInterstitialTriggerNeededValue() const;
    bool AreNoInterstitialAdsBought() const;
    // A tester brings the next one as near as it gets.
    void SetInterstitialRetriggerValue(int value);

private:
    void OnGameAction(const GameActionTriggeredEvent& event);
    void OnInputStateChanged(const InputStateChangedEvent& event);
    void OnNoAdsGranted();
    void TakeOffTimeAway();
    void StampTime();
    void CheckThreshold();
    Promise<> ShowInTurn();
    AdsData& GetRecord() const;

    Needed<AdsService> _ads;
    Needed<IPlayerDataService> _record;
    Needed<IConfigService> _config;
    Needed<const ITimeProviderService> _calendar;
    Needed<RewardService> _rewards;
    Needed<IPlayerAttention> _attention;
    Needed<const TrailhandNearEntitiesChecker> _nearby;
    Needed<EventManager> _events;
    bool _isWaiting = false; // for its turn
};
