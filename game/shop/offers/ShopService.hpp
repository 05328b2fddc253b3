// The shop as the player finds it: packs of gems and coins, what they hold at his level and when they can be had again,
// the offers of these days, and what is free or new among it all.
#pragma once

#include "engine/base/Scope.hpp"
#include "game/contracts/Payment.hpp"
#include "game/contracts/ShopPopups.hpp"
#include "game/shop/offers/ShopOfferInfo.hpp"

class Config;
class IExperienceService;
class IPlayerAttention;
class PurchaseService;
class RewardService;
struct OfferPurchaseCompletedEvent;
struct PopupHiddenEvent;
struct ProgressionData;
struct PurchaseData;
struct ShopData;

// A pack was bought and rests; the timer lives as long as the shop.
struct CurrencyPackCooldownStartedEvent
{
    std::string currencyPackId;
    CountdownTimer& countdownTimer;
};

// What a row of the table `costs` asks for.
Cost MakeCost(const CostRow& row);

class ShopService : public Owner
{
public:
    void Initialize();
    void OnApplication(ApplicationNotice notice);

    const IBindableProperty<bool>& GetIsFeatureUnlocked() const { return _isFeatureUnlocked; }
    const IBindableProperty<bool>& GetIsAnyFreeItemAvailable() const { return _isAnyFreeItemAvailable; }
    const IBindableProperty<bool>& GetIsAnyNewItemAvailable() const { return _isNewOfferAvailable; }
    // The marks on the tab of that section; null if it never has that one.
    const IBindableProperty<bool>* GetRedBadgeActive(ShopSection section) const;
    const IBindableProperty<bool>* GetNewBadgeActive(ShopSection section) const;

    // --- packs
    CurrencyAmount GetCurrencyPackCurrencyAmount(const CurrencyPackRow& pack) const;
    // Null if it never rested in this run.
    CountdownTimer* FindCurrencyPackTimer(const std::string& packId) const;
    Cost GetCost(const std::string& costId) const;
    // False for a price that this game does not know, as of a newer balance: it is nothing, but not for free.
    bool IsForSale(const std::string& costId) const;
    Refusal BuyCurrencyPack(const CurrencyPackRow& pack);

    // --- offers, in the order of the balance
    const std::vector<std::unique_ptr<ShopOfferInfo>>& GetOffers() const { return _offers; }
    std::vector<ShopOfferInfo*> GetActiveOffers() const;
    ShopOfferInfo* FindOffer(const std::string& id) const;
    Refusal BuyOffer(ShopOfferInfo& offer, PurchaseReason reason);
    // Shows it alone on a plate. Nothing for an id that there is not.
    void TryForceShopOffer(const std::string& shopOfferId, bool requiresPlayerInputEnabled);

private:
    void OnGameAction(const GameActionTriggeredEvent& event);
    void OnOfferPurchaseCompleted(const OfferPurchaseCompletedEvent& event);
    void Unlock();
    void InitializeShop();
    void PurgeRecord();

    void StartPackTimers();
    void StartPackTimer(const std::string& packId, DateTime endUtc);
    bool IsPackFree(const CurrencyPackRow& pack) const;
    void ProcessCurrencyPackPurchase(const CurrencyPackRow& pack, const Cost& cost);
    bool PayOutPack(const std::string& packId, PurchaseId purchaseId);

    void ProcessOfferPurchase(const ShopOfferRow& row, const Cost& cost);
    bool CanPurchase(const ShopOfferRow& row) const;
    void MarkAsPurchased(const ShopOfferRow& row);
    bool PayOutOffer(const std::string& offerId, PurchaseId purchaseId);
    void GiveAndPresent(const RewardCollection& goods, const RewardChange& why, const Cost& cost);
    void ShowGoods();
    void OnPopupHidden(const PopupHiddenEvent& event);

    void OnForceTriggered(ShopOfferInfo& offer, PurchaseReason reason, bool requiresPlayerInputEnabled);
    Promise<> ShowPlate(ShopOfferInfo* offer, PurchaseReason reason, bool requiresPlayerInputEnabled);

    void RefreshFreePacks();
    void RefreshFreeOffers();
    void RefreshNewOffers();
    void RefreshFreeItems();

    BindableProperty<bool> _isFeatureUnlocked{false}, _isAnyFreeItemAvailable{false};
    BindableProperty<bool> _isFreePackAvailable{false}, _isFreeOfferAvailable{false}, _isNewOfferAvailable{false};
    std::vector<std::unique_ptr<ShopOfferInfo>> _offers;
    std::map<std::string, std::unique_ptr<CountdownTimer>> _packTimers;
    RewardCollection _toShow; // his already, but he has not seen it

    Needed<ProgressionData> _progression;
    Needed<PurchaseData> _purchaseData;
    Needed<ShopData> _shop;
    Needed<const Config> _config;
    Needed<IGameActionsService> _actions;
    Needed<ITimeProviderService> _calendar;
    Needed<DelayedCalls> _calls;
    Needed<EventManager> _events;
    Needed<PurchaseService> _purchases;
    Needed<IPaymentService> _payments;
    Needed<RewardService> _rewards;
    Needed<const IExperienceService> _experience;
    Needed<IPlayerAttention> _attention;
};
