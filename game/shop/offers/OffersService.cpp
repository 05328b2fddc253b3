#include "game/shop/offers/OffersService.hpp"

#include "engine/base/TimeProviderService.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/Purchases.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/record/ShopData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

void OffersService::Initialize()
{
    _events->AddListener<&OffersService::OnGameAction>(this);
    _events->Take<&OffersService::OnTriggerOffer>(this);
    _events->Take<&OffersService::OnHoldOffers>(this);
    _purchases->RegisterPurchaseTypePayoutHandler(PurchaseType::OldOffer,
                                                  [this](const std::string& id, PurchaseId) { return PayOut(id); });
    if (_progression->areOffersAvailable)
        SetUnlocked();
}

void OffersService::SetUnlocked()
{
    _progression->areOffersAvailable = true;
    _isFeatureUnlocked.SetValue(true);
    _events->Raise(OffersAvailabilityChangedEvent{true});
}

void OffersService::OnGameAction(const GameActionTriggeredEvent& event)
{
    const Config& config = *_config;
    if (!_isFeatureUnlocked.GetValue())
    {
        if (event.gameActionId == config.featureSettings.unlockOffersTrigger)
            SetUnlocked();
        return;
    }
    for (const OfferRow& offer : config.offers)
        if (Contains(offer.gameActionTriggers, event.gameActionId))
            TryTriggerOffer(offer.offerId, PurchaseReason::Forced);
}

const OfferRow* OffersService::Find(OfferId offerId) const
{
    return offerId == OfferId::None ? nullptr : _config->offers.Find(offerId);
}

bool OffersService::IsOfferBought(OfferId offerId) const
{
    const OfferRow* const offer = Find(offerId);
    const bool isOwned =
        offer && std::ranges::any_of(offer->abstractRewards, [this](const AbstractRewardAmount& reward) {
            return _rewards->Has(reward.abstractRewardId);
        });
    return isOwned || Contains(_purchaseData->offerPurchases, offerId);
}

PurchaseId OffersService::GetOfferPurchaseId(OfferId offerId) const
{
    const OfferRow* const offer = Find(offerId);
    return offer ? offer->purchaseId : PurchaseId::None;
}

// --- showing

void OffersService::OnTriggerOffer(const TriggerOfferRequest& request)
{
    if (request.wasAskedFor || !WasSeenToday(request.offerId))
        TryTriggerOffer(request.offerId, request.purchaseReason);
}

bool OffersService::WasSeenToday(OfferId offerId) const
{
    const DateTime* const seen = _purchaseData->offersSeen.Find(offerId);
    return seen && seen->GetDate() == _calendar->GetCurrentDateTime().GetDate();
}

void OffersService::TryTriggerOffer(OfferId offerId, PurchaseReason reason)
{
    const OfferRow* const offer = Find(offerId);
    if (!offer || IsOfferBought(offerId))
        return;
    // Who asks for one himself sees it at once, also over another screen.
    if (reason != PurchaseReason::Forced && !_blocks.IsHeld())
        Show(*offer, reason);
    else
        ShowInTurn(offerId, reason).IgnoreErrors();
}

Promise<> OffersService::ShowInTurn(OfferId offerId, PurchaseReason reason)
{
    do
    {
        const Promise<> turn = _attention->GetTurn(Attention::Offer);
        co_await turn;
    } while (_blocks.IsHeld());
    const OfferRow* const offer = Find(offerId);
    if (offer && !IsOfferBought(offerId)) // perhaps meanwhile
        Show(*offer, reason);
}

void OffersService::Show(const OfferRow& offer, PurchaseReason reason)
{
    _purchaseReason = reason;
    _purchaseData->offersSeen[offer.offerId] = _calendar->GetCurrentDateTime();
    _events->Ask(
        OpenPopup(OfferPopupPayload{offer.popupId, offer.offerId, offer.purchaseId, reason, offer.currencyRewards}));
}

// --- selling

void OffersService::PurchaseOffer(OfferId offerId, PurchaseReason reason)
{
    if (const OfferRow* const offer = Find(offerId); offer && !IsOfferBought(offerId))
        _purchases->MakePurchase(offer->purchaseId, PurchaseType::OldOffer, std::string(NameOf(offerId)), reason);
}

bool OffersService::PayOut(const std::string& id)
{
    const auto offerId = FromName<OfferId>(id);
    const OfferRow* const offer = offerId ? Find(*offerId) : nullptr;
    if (!offer || NameOf(offer->offerId) != id)
        return false;
    _rewards->Give({offer->currencyRewards, {}, offer->abstractRewards}, {RewardChangeReason::Offer, id});
    AddOnce(_purchaseData->offerPurchases, offer->offerId);
    _events->Ask(OpenPopup(CelebrationPopupPayload{}));
    _events->Raise(OfferPurchaseCompletedEvent{offer->offerId, offer->purchaseId, _purchaseReason});
    return true;
}
