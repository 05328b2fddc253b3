#include "game/shop/offers/ShopService.hpp"

#include "engine/base/Log.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/Offers.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/Purchases.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/record/ShopData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/shop/offers/ShopOfferPlate.hpp"
#include "game/shop/purchases/PurchaseService.hpp"

namespace
{
void Add(RewardCollection& all, const RewardCollection& more)
{
    const auto add = [](auto& amounts, const auto& others) {
        amounts.insert(amounts.end(), others.begin(), others.end());
    };
    add(all.currencyRewards, more.currencyRewards);
    add(all.itemRewards, more.itemRewards);
    add(all.abstractRewards, more.abstractRewards);
}
} // namespace

Cost MakeCost(const CostRow& row)
{
    Cost cost;
    if (row.currency != Currency::None && row.amount > 0)
        cost.price = {row.currency, row.amount};
    else if (row.purchaseId != PurchaseId::None)
        cost.purchaseId = row.purchaseId;
    else
        cost.isVideo = row.watchAd;
    return cost;
}

void ShopService::Initialize()
{
    _events->AddListener<&ShopService::OnGameAction>(this);
    _events->AddListener<&ShopService::OnOfferPurchaseCompleted>(this);
    _events->AddListener<&ShopService::OnPopupHidden>(this);
    _purchases->RegisterPurchaseTypePayoutHandler(
        PurchaseType::ShopCurrencyPack,
        [this](const std::string& id, PurchaseId purchaseId) { return PayOutPack(id, purchaseId); });
    _purchases->RegisterPurchaseTypePayoutHandler(
        PurchaseType::ShopOffer,
        [this](const std::string& id, PurchaseId purchaseId) { return PayOutOffer(id, purchaseId); });

    const std::string& trigger = _config->featureSettings.unlockShopTrigger;
    if (_progression->isShopAvailable || _actions->GetTimesTriggered(trigger) > 0)
        Unlock();
}

void ShopService::OnGameAction(const GameActionTriggeredEvent& event)
{
    if (!_isFeatureUnlocked.GetValue() && event.gameActionId == _config->featureSettings.unlockShopTrigger)
        Unlock();
}

void ShopService::Unlock()
{
    _progression->isShopAvailable = true;
    InitializeShop();
    _isFeatureUnlocked.SetValue(true);
}

void ShopService::InitializeShop()
{
    _events->TakeFor<ShowShopOfferRequest>(
        *this, [this](const ShowShopOfferRequest& request) { TryForceShopOffer(request.shopOfferId, false); });
    const ShopOfferContext context{*_shop, *_config, *_actions, *_calendar, *_calls, *_events};
    for (const ShopOfferRow& row : _config->shopOffers)
    {
        if (!IsForSale(row.costId))
        {
            Log::Warning("The offer {} is not made: nobody knows the price \"{}\".", row.id, row.costId);
            continue;
        }
        ShopOfferInfo& offer = *_offers.emplace_back(std::make_unique<ShopOfferInfo>(row, context));
        offer.GetIsActive().Bind(
            *this,
            [this] {
                RefreshFreeOffers();
                RefreshNewOffers();
            },
            false);
        offer.GetIsNew().Bind<&ShopService::RefreshNewOffers>(this, false);
        offer.forceTriggered.AddListener<&ShopService::OnForceTriggered>(this);
    }
    PurgeRecord();

    StartPackTimers();
    RefreshFreePacks();
    RefreshFreeOffers();
    RefreshNewOffers();
}

// The calendar may have been set right meanwhile.
void ShopService::OnApplication(ApplicationNotice notice)
{
    if (notice != ApplicationNotice::Resume || !_isFeatureUnlocked.GetValue())
        return;
    StartPackTimers();
    for (const auto& offer : _offers)
        offer->StartTimer();
}

// Of offers that the balance no longer has. How often they were bought stays.
void ShopService::PurgeRecord()
{
    ShopData& record = *_shop;
    std::vector<std::string> gone;
    for (const auto& [id, data] : record.shopOfferDataDictionary)
        if (!_config->shopOffers.Find(id))
            gone.push_back(id);
    for (const std::string& id : gone)
    {
        record.shopOfferDataDictionary.Erase(id);
        record.shopOfferImpressionDictionary.Erase(id);
        record.shopOfferLastImpressionSeenDictionary.Erase(id);
    }
}

Cost ShopService::GetCost(const std::string& costId) const
{
    const CostRow* const row = _config->costs.Find(costId);
    return row ? MakeCost(*row) : Cost();
}

bool ShopService::IsForSale(const std::string& costId) const
{
    const CostRow* const row = _config->costs.Find(costId);
    return row && (row->free || MakeCost(*row).GetType() != CostType::Free);
}

// --- packs

CurrencyAmount ShopService::GetCurrencyPackCurrencyAmount(const CurrencyPackRow& pack) const
{
    const float more = pack.progressionGrowthMultiplier * static_cast<float>(_experience->GetLevel()) *
                       static_cast<float>(pack.baseAmount);
    return {pack.currency, pack.baseAmount + static_cast<std::int64_t>(more)};
}

CountdownTimer* ShopService::FindCurrencyPackTimer(const std::string& packId) const
{
    const auto found = _packTimers.find(packId);
    return found == _packTimers.end() ? nullptr : found->second.get();
}

void ShopService::StartPackTimers()
{
    for (const CurrencyPackRow& pack : _config->currencyPacks)
        if (DateTime* const end = _shop->shopItemCooldownFinishDates.Find(pack.id))
        {
            *end = _calendar->ShortenRest(*end, pack.cooldownDuration);
            StartPackTimer(pack.id, *end);
        }
}

void ShopService::StartPackTimer(const std::string& packId, DateTime endUtc)
{
    auto& timer = _packTimers[packId];
    if (!timer)
    {
        timer = std::make_unique<CountdownTimer>(*_calls, *_calendar);
        timer->countdownCompleted.Listen(*this, [this, packId] {
            _shop->shopItemCooldownFinishDates.Erase(packId);
            RefreshFreePacks();
        });
    }
    timer->Init(endUtc);
}

Refusal ShopService::BuyCurrencyPack(const CurrencyPackRow& pack)
{
    const auto askTerms = [this, &pack] {
        const CountdownTimer* const timer = FindCurrencyPackTimer(pack.id);
        Terms terms{.cost = GetCost(pack.costId), .why = {RewardChangeReason::ShopCurrencyPack, pack.id}};
        if ((timer && timer->IsRunning()) || !IsForSale(pack.costId))
            terms.refusal = {RefusalReason::NotForSale};
        terms.pays.currencyRewards = {GetCurrencyPackCurrencyAmount(pack)};
        terms.purchaseType = PurchaseType::ShopCurrencyPack;
        terms.purchaseReason = PurchaseReason::Shop;
        return terms;
    };
    return _payments->Pay(*this, askTerms,
                          [this, &pack](const Cost& cost) { ProcessCurrencyPackPurchase(pack, cost); });
}

void ShopService::ProcessCurrencyPackPurchase(const CurrencyPackRow& pack, const Cost& cost)
{
    if (const double rest = pack.cooldownDuration; rest > 0)
    {
        const DateTime endUtc = _calendar->GetCurrentDateTimeUtc().AddSeconds(rest);
        StartPackTimer(pack.id, endUtc);
        _shop->shopItemCooldownFinishDates[pack.id] = endUtc;
        _events->Raise(CurrencyPackCooldownStartedEvent{pack.id, *FindCurrencyPackTimer(pack.id)});
    }
    RefreshFreePacks();
    const CostType type = cost.GetType();
    const RewardChangeReason reason =
        cost.price.currency == Currency::HardCurrency    ? RewardChangeReason::ShopCurrencyPackPaidGems
        : type == CostType::Ad || type == CostType::Free ? RewardChangeReason::ShopCurrencyPackFree
                                                         : RewardChangeReason::ShopCurrencyPack;
    const CurrencyAmount amount = GetCurrencyPackCurrencyAmount(pack);
    GiveAndPresent({.currencyRewards = {amount}, .itemRewards = {}, .abstractRewards = {}}, {reason, pack.id}, cost);
    _events->Raise(ShopCurrencyPackPurchasedEvent{pack.id, amount, cost});
}

bool ShopService::PayOutPack(const std::string& packId, PurchaseId purchaseId)
{
    const CurrencyPackRow* const pack = _config->currencyPacks.Find(packId);
    if (pack)
        ProcessCurrencyPackPurchase(*pack, {.purchaseId = purchaseId});
    return pack != nullptr;
}

// --- offers

std::vector<ShopOfferInfo*> ShopService::GetActiveOffers() const
{
    std::vector<ShopOfferInfo*> active;
    for (const auto& offer : _offers)
        if (offer->GetIsActive().GetValue())
            active.push_back(offer.get());
    return active;
}

ShopOfferInfo* ShopService::FindOffer(const std::string& id) const
{
    const auto found =
        std::ranges::find_if(_offers, [&](const auto& offer) { return offer->GetShopOfferSettings().id == id; });
    return found == _offers.end() ? nullptr : found->get();
}

Refusal ShopService::BuyOffer(ShopOfferInfo& offer, PurchaseReason reason)
{
    const ShopOfferRow& row = offer.GetShopOfferSettings();
    const auto askTerms = [this, &offer, &row, reason] {
        Terms terms{.cost = GetCost(row.costId), .why = {RewardChangeReason::ShopOffer, row.id}};
        // The stables sell a horse also when its offer does not run.
        if (!offer.CanPurchase() || !(offer.GetIsActive().GetValue() || reason == PurchaseReason::Stables))
            terms.refusal = {RefusalReason::NotForSale};
        terms.purchaseType = PurchaseType::ShopOffer;
        terms.purchaseReason = reason;
        return terms;
    };
    return _payments->Pay(*this, askTerms, [this, &row](const Cost& cost) { ProcessOfferPurchase(row, cost); });
}

bool ShopService::CanPurchase(const ShopOfferRow& row) const
{
    return !row.oneTimePurchase || !_shop->shopOfferPurchaseDictionary.Contains(row.id);
}

// What is restored may come before there is a shop.
void ShopService::MarkAsPurchased(const ShopOfferRow& row)
{
    if (!CanPurchase(row))
        return;
    ++_shop->shopOfferPurchaseDictionary[row.id];
    for (const OfferRow& popup : _config->offers)
        if (popup.connectedShopOfferId == row.id)
            AddOnce(_purchaseData->offerPurchases, popup.offerId);
    if (ShopOfferInfo* const offer = FindOffer(row.id))
        offer->ProcessPurchase();
}

// What is sold only once may have been paid for on two devices: then he gets it twice.
void ShopService::ProcessOfferPurchase(const ShopOfferRow& row, const Cost& cost)
{
    MarkAsPurchased(row);
    GiveAndPresent({row.currencyRewards, row.itemRewards, row.abstractRewards}, {RewardChangeReason::ShopOffer, row.id},
                   cost);
    _events->Raise(ShopOfferPurchasedEvent{row.id, cost});
}

bool ShopService::PayOutOffer(const std::string& offerId, PurchaseId purchaseId)
{
    const ShopOfferRow* const row = _config->shopOffers.Find(offerId);
    if (row)
        ProcessOfferPurchase(*row, {.purchaseId = purchaseId});
    return row != nullptr;
}

void ShopService::GiveAndPresent(const RewardCollection& goods, const RewardChange& why, const Cost& cost)
{
    _rewards->Give(goods, why);
    Add(_toShow, goods);
    if (cost.GetType() == CostType::PurchaseId)
        _events->Ask(OpenPopup(CelebrationPopupPayload{[this] {
            ShowGoods();
        }}));
    else
        ShowGoods();
}

// On a new phone, the store may bring back several purchases at once: what found no window is shown in the next one.
void ShopService::ShowGoods()
{
    if (_toShow.IsEmpty())
        return;
    const RewardCollection goods = std::exchange(_toShow, {});
    const RequestPopupEvent claim = OpenPopup(ResourcesClaimPopupPayload{goods, true});
    claim.hidden.Catch(*this, [this, goods](const std::exception_ptr&) { Add(_toShow, goods); });
    _events->Ask(claim);
}

void ShopService::OnPopupHidden(const PopupHiddenEvent& event)
{
    if (event.popupId == PopupId::Celebration || event.popupId == PopupId::ResourcesClaim)
        ShowGoods();
}

// The card of a great offer goes when its popup has sold it.
void ShopService::OnOfferPurchaseCompleted(const OfferPurchaseCompletedEvent& event)
{
    const Config& config = *_config;
    const OfferRow* const popup = config.offers.Find(event.offerId);
    if (const ShopOfferRow* const row = popup ? config.shopOffers.Find(popup->connectedShopOfferId) : nullptr)
        MarkAsPurchased(*row);
}

// --- what comes up by itself

void ShopService::TryForceShopOffer(const std::string& shopOfferId, bool requiresPlayerInputEnabled)
{
    if (ShopOfferInfo* const offer = FindOffer(shopOfferId))
        offer->ForceTrigger(PurchaseReason::Stables, requiresPlayerInputEnabled);
}

void ShopService::OnForceTriggered(ShopOfferInfo& offer, PurchaseReason reason, bool requiresPlayerInputEnabled)
{
    ShowPlate(&offer, reason, requiresPlayerInputEnabled).IgnoreErrors();
}

Promise<> ShopService::ShowPlate(ShopOfferInfo* offer, PurchaseReason reason, bool requiresPlayerInputEnabled)
{
    if (requiresPlayerInputEnabled)
    {
        const Promise<> turn = _attention->GetTurn(Attention::Offer);
        co_await turn;
    }
    // Its time may have run out while it waited.
    if (offer->CanPurchase() && (offer->GetIsActive().GetValue() || !requiresPlayerInputEnabled))
        _events->Ask(OpenPopup(ShopOfferPlatePopupPayload{offer, reason}));
}

// --- marks

const IBindableProperty<bool>* ShopService::GetRedBadgeActive(ShopSection section) const
{
    return section == ShopSection::Offers          ? &_isFreeOfferAvailable
           : section == ShopSection::CurrencyPacks ? &_isFreePackAvailable
                                                   : nullptr;
}

const IBindableProperty<bool>* ShopService::GetNewBadgeActive(ShopSection section) const
{
    return section == ShopSection::Offers ? &_isNewOfferAvailable : nullptr;
}

bool ShopService::IsPackFree(const CurrencyPackRow& pack) const
{
    const CostRow* const cost = _config->costs.Find(pack.costId);
    const CountdownTimer* const timer = FindCurrencyPackTimer(pack.id);
    return cost && (cost->free || cost->watchAd) && !(timer && timer->IsRunning());
}

void ShopService::RefreshFreePacks()
{
    _isFreePackAvailable.SetValue(
        std::ranges::any_of(_config->currencyPacks, [this](const CurrencyPackRow& pack) { return IsPackFree(pack); }));
    RefreshFreeItems();
}

void ShopService::RefreshFreeOffers()
{
    _isFreeOfferAvailable.SetValue(std::ranges::any_of(
        _offers, [](const auto& offer) { return offer->GetIsActive().GetValue() && offer->IsFree(); }));
    RefreshFreeItems();
}

void ShopService::RefreshFreeItems()
{
    _isAnyFreeItemAvailable.SetValue(_isFreePackAvailable.GetValue() || _isFreeOfferAvailable.GetValue());
}

void ShopService::RefreshNewOffers()
{
    _isNewOfferAvailable.SetValue(std::ranges::any_of(
        _offers, [](const auto& offer) { return offer->GetIsActive().GetValue() && offer->GetIsNew().GetValue(); }));
}
