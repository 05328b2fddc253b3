// What belongs to the hero as a person: the horses he owns, the one he rides, the one that was lent to him, and whether
// he gathers by himself.
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/Payment.hpp"

class Config;
class IRewardedVideos;
class LevelProgressionService;
class RewardService;
struct ProgressionData;

class TrailhandService : public ITrailhandService, public Owner
{
public:
    void Construct();
    void Initialize();

    // --- horses
    const HorseRow* GetCurrentHorse() const override;
    HorseId GetCurrentHorseId() const;
    bool HasHorse() const { return GetCurrentHorseId() != HorseId::None; }
    bool IsHorseBought(HorseId horse) const;
    // Bought, or won.
    bool IsHorseOwned(HorseId horse) const;
    // Waits for a level of the hero.
    bool IsHorseLocked(HorseId horse) const;
    // He rides it at once. Premium ones are sold by the shop.
    Refusal CanBuyHorse(HorseId horse) const;
    Refusal BuyHorse(HorseId horse);
    // None puts him on foot. One that the balance does not know changes nothing.
    void SetHorse(HorseId horse);

    // --- the best horse, lent for a video
    bool IsPremiumHorseTrialRunning() const { return _isTrialRunning; }
    float GetPremiumHorseTrialDuration() const;
    // False if there is no video to show; the player is told then.
    bool TryShowPremiumHorseTrialVideoAd();

    // --- gathering by himself. Off at each start.
    const IBindableProperty<bool>& GetIsAutoLootActive() const { return _isAutoLootActive; }
    void SetAutoLootState(bool isActive);

private:
    void GiveFirstHorse();
    void TakeBackLentHorse();
    Terms GetTerms(HorseId horse) const;
    void AddHorse(HorseId horse);
    void GrantHorse(HorseId horse);
    void StartTrial();
    void EndTrial();

    Needed<const Config> _config;
    Needed<ProgressionData> _record;
    Needed<RewardService> _rewards;
    Needed<const LevelProgressionService> _levels;
    Needed<IPaymentService> _payments;
    Needed<IRewardedVideos> _videos;
    Needed<DelayedCalls> _calls;
    Needed<EventManager> _events;
    BindableProperty<bool> _isAutoLootActive{false};
    bool _isTrialRunning = false;
    DelayedCall _trialEnd;
};
