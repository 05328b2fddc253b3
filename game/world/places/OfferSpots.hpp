// Figures at the ranch that show what can be had for more than coins: Cinder on his pillar, the great mule, the horse
// at the stables.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/Offers.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/hero/ITrailhandTrigger.hpp"

class Config;
class Feedbacks;
class ManualInteractable;
class RewardService;
class TrailhandService;
struct ProgressionData;

// A ride on the best horse for a video. Whoever owns him needs no pillar.
class PremiumHorsePillar : public Component
{
public:
    static void Describe(Fields<PremiumHorsePillar>& fields);

protected:
    void Start() override;

private:
    void SetShown(bool isShown, bool hasPuff);
    void Use();
    void OnGameAction(const GameActionTriggeredEvent& event);
    void OnTrialStarted(const PremiumHorseTrialStartedEvent&) { SetShown(false, true); }
    void OnTrialFinished(const PremiumHorseTrialFinishedEvent&) { SetShown(true, true); }
    void OnReward(const AbstractRewardAmountChangedEvent& event);

    Needed<const Config> _config;
    Needed<const IGameActionsService> _actions;
    Needed<const TrailhandService> _hero;
    Needed<const RewardService> _rewards;
    Needed<Feedbacks> _feedbacks;
    Needed<EventManager> _events;
    Ref<GameObject> _pillar;
    Ref<ManualInteractable> _place;
};

// Who taps it sees the offer, as does who stays with it, once a day. It is there while the shop has offers, and until
// it is owned.
class OfferSpot : public Component, public IAutomaticInteractable
{
public:
    static void Describe(Fields<OfferSpot>& fields);

    bool CanInteract() const override { return _canInteract; }
    Vector2 GetInteractionDisplayPosition() const override { return GetObject().GetPosition() + Vector2(0, 2); }
    void Interact(TrailhandEntity&) override { TryTriggerOffer(false); }

protected:
    void Awake() override;

private:
    void UpdateState(bool areOffersAvailable);
    void TryTriggerOffer(bool wasAskedFor);
    void OnOffersChanged(const OffersAvailabilityChangedEvent& event) { UpdateState(event.areAvailable); }
    void OnReward(const AbstractRewardAmountChangedEvent& event);

    Needed<const ProgressionData> _record;
    Needed<const RewardService> _rewards;
    Needed<EventManager> _events;
    OfferId _offer = OfferId::None;
    PurchaseReason _purchaseReason = PurchaseReason::None;
    AbstractRewardId _reward = AbstractRewardId::None; // owned, it needs no offer
    Ref<GameObject> _figure;
    bool _canInteract = false;
};
