#include "game/world/places/OfferSpots.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/Popups.hpp"
#include "game/input/WorldTaps.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/progression/TrailhandService.hpp"

// --- Cinder

void PremiumHorsePillar::Describe(Fields<PremiumHorsePillar>& fields)
{
    fields.Add<&PremiumHorsePillar::_pillar>("pillar");
    fields.Add<&PremiumHorsePillar::_place>("place");
}

void PremiumHorsePillar::Start()
{
    if (_rewards->Has(AbstractRewardId::HellStallion))
        return GetObject().Destroy();
    _events->AddListener<&PremiumHorsePillar::OnGameAction>(this);
    _events->AddListener<&PremiumHorsePillar::OnTrialStarted>(this);
    _events->AddListener<&PremiumHorsePillar::OnTrialFinished>(this);
    _events->AddListener<&PremiumHorsePillar::OnReward>(this);
    _place->used.AddListener<&PremiumHorsePillar::Use>(this);
    const std::string& trigger = _config->featureSettings.unlockPremiumHorseTrialTrigger;
    SetShown(_actions->GetTimesTriggered(trigger) > 0 && !_hero->IsPremiumHorseTrialRunning(), false);
}

void PremiumHorsePillar::SetShown(bool isShown, bool hasPuff)
{
    _pillar->SetActive(isShown);
    _place->canInteract = isShown;
    if (hasPuff)
        _feedbacks->Play(*this, "puff", {.at = GetObject().GetPosition()});
}

void PremiumHorsePillar::Use()
{
    _events->Ask(OpenPopup(PremiumHorseTrialPopupPayload{}));
}

void PremiumHorsePillar::OnGameAction(const GameActionTriggeredEvent& event)
{
    if (event.gameActionId == _config->featureSettings.unlockPremiumHorseTrialTrigger &&
        !_hero->IsPremiumHorseTrialRunning())
        SetShown(true, false);
}

void PremiumHorsePillar::OnReward(const AbstractRewardAmountChangedEvent& event)
{
    if (event.abstractRewardId == AbstractRewardId::HellStallion && event.GetDelta() > 0)
        GetObject().Destroy();
}

// --- offers

void OfferSpot::Describe(Fields<OfferSpot>& fields)
{
    fields.Add<&OfferSpot::_offer>("offer");
    fields.Add<&OfferSpot::_purchaseReason>("reason");
    fields.Add<&OfferSpot::_reward>("reward");
    fields.Add<&OfferSpot::_figure>("figure");
}

void OfferSpot::Awake()
{
    _events->AddListener<&OfferSpot::OnOffersChanged>(this);
    _events->AddListener<&OfferSpot::OnReward>(this);
    _events->Listen<WorldTappedEvent>(*this, [this](const WorldTappedEvent& tap) {
        if (tap.IsOn(*_figure))
            TryTriggerOffer(true);
    });
    UpdateState(_record->areOffersAvailable && _events->IsTaken<TriggerOfferRequest>());
}

void OfferSpot::UpdateState(bool areOffersAvailable)
{
    _canInteract = areOffersAvailable && !_rewards->Has(_reward);
    _figure->SetActive(_canInteract);
}

void OfferSpot::TryTriggerOffer(bool wasAskedFor)
{
    if (_canInteract)
        _events->Ask(TriggerOfferRequest{_offer, _purchaseReason, wasAskedFor});
}

void OfferSpot::OnReward(const AbstractRewardAmountChangedEvent& event)
{
    if (event.abstractRewardId == _reward && event.GetDelta() > 0)
        UpdateState(_canInteract);
}
