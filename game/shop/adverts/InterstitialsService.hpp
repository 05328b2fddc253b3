// Decides when an advert comes between two trips: deeds add up to one, time away takes some off again, and it waits
// until the player can act and nothing hunts him. "No more ads" ends them for good.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Promise.hpp"
#include "engine/base/Scope.hpp"

class AdsService;
class Config;
class IPlayerAttention;
class ITimeProviderService;
class RewardService;
class TrailhandNearEntitiesChecker;
struct AdsData;
struct GameActionTriggeredEvent;
struct InputStateChangedEvent;
struct PurchaseData;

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

    Needed<AdsService> _ads;
    Needed<AdsData> _adverts;
    Needed<PurchaseData> _purchases;
    Needed<const Config> _config;
    Needed<const ITimeProviderService> _calendar;
    Needed<RewardService> _rewards;
    Needed<IPlayerAttention> _attention;
    Needed<const TrailhandNearEntitiesChecker> _nearby;
    Needed<EventManager> _events;
    bool _isWaiting = false; // for its turn
};
