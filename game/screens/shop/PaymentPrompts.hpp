// The small popups between the player and a payment.
#pragma once

#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/NameIn.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/PaymentPopups.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/contracts/ShopPopups.hpp"
#include "game/core/localization/TextKey.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/time/CountdownTimer.hpp"

class AddressableImage;
class Button;
class CostButton;
class CurrencyDisplay;
class Localization;
class LocalizedText;
class OffersService;
class PurchaseService;
class RewardList;
class ShopModule;
class TrailhandService;
class UiText;

// A video or a price, and a clock that counts down to the moment when it is free.
class AdOrCurrencyPopup : public Popup<AdOrCurrencyPopupPayload>
{
public:
    static void Describe(Fields<AdOrCurrencyPopup>& fields);
    void Construct() override;

protected:
    void OnShow() override;

private:
    void ShowWays(bool isFree);
    void ShowCooldown(double seconds);
    void OnCountdownCompleted() { ShowWays(true); }
    void TakeByVideo() { Take(CostType::Ad); }
    void TakeForFree() { Take(CostType::Free); }
    void Take(CostType way);

    Needed<DelayedCalls> _calls;
    Needed<ITimeProviderService> _calendar;
    Needed<const Localization> _texts;
    Ref<UiText> _title;
    Ref<AddressableImage> _keyArt;
    Ref<CostButton> _purchaseButton;
    Ref<Button> _videoAdButton, _freeButton;
    Ref<UiText> _videoAdButtonText;
    Ref<GameObject> _cooldown;
    Ref<UiText> _cooldownText;
    Ref<CurrencyDisplay> _purse;
    CountdownTimer _timer;
};

// "Take the coach to Larkspur Rise?"
class PurchaseConfirmationPopup : public Popup<PurchaseConfirmationPopupPayload>
{
public:
    static void Describe(Fields<PurchaseConfirmationPopup>& fields);

protected:
    void OnShow() override;

private:
    Ref<UiText> _confirmationText;
    Ref<CostButton> _purchaseButton;
    Ref<CurrencyDisplay> _purse;
};

// What is missing of a price, and gems for it. One button buys that, and with it what the player wanted.
class LackOfResourcesPopup : public Popup<LackOfResourcesPopupPayload>
{
public:
    static void Describe(Fields<LackOfResourcesPopup>& fields);

protected:
    void OnShow() override;

private:
    void ShowMissing();
    void CountAnew();
    void Buy();

    Needed<Templates> _templates;
    Needed<EventManager> _events;
    Ref<GameObject> _resources;
    TemplateName _resource;
    Ref<CostButton> _costButton;
    Ref<LocalizedText> _about;
    TextKey _usual, _withPatterns; // which says where patterns come from
    SellMissingGoodsRequest _request;
};

// Too few gems. Its button leads to the packs.
class NotEnoughHardCurrencyPopup : public BasePopup
{
public:
    static void Describe(Fields<NotEnoughHardCurrencyPopup>& fields);

protected:
    void OnShow() override;

private:
    void OpenShop();

    Needed<EventManager> _events;
    Ref<Button> _button;
};

// The best horse: for good, or for a while and a video.
class PremiumHorseTrialPopup : public BasePopup
{
public:
    static void Describe(Fields<PremiumHorseTrialPopup>& fields);

protected:
    void OnShow() override;

private:
    void ShowPrice();
    void Buy();
    void WatchVideo();

    Needed<TrailhandService> _hero;
    Needed<OffersService> _offers;
    Needed<PurchaseService> _purchases;
    Needed<const Localization> _texts;
    Ref<Button> _purchaseButton, _videoButton;
    Ref<UiText> _purchaseButtonText, _videoButtonText;
};

// "Thank you kindly!" After a second a tap ends it.
class CelebrationPopup : public Popup<CelebrationPopupPayload>
{
public:
    static void Describe(Fields<CelebrationPopup>& fields);

    bool CanClose() const override { return _canClose; }

protected:
    void OnShow() override;
    void OnHide() override;

private:
    Needed<Tweens> _tweens;
    Needed<Feedbacks> _feedbacks;
    Ref<GameObject> _tapToContinue;
    NameIn<Feedbacks> _shots{"ui-purchase"};
    bool _canClose = false;
};

// What a player finds whose progress had to be wiped. It is his already.
class CompensationGiftPopup : public Popup<ResourcesClaimPayload>
{
public:
    static void Describe(Fields<CompensationGiftPopup>& fields);

protected:
    void OnShow() override;

private:
    Ref<RewardList> _rewards;
};

// Lies over the game while the store is asked, so that nobody buys twice.
class LoadingScreen : public Component
{
public:
    static void Describe(Fields<LoadingScreen>& fields);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnBusy(bool isBusy);

    Needed<ShopModule> _store;
    Needed<ITimeScaleService> _time;
    Needed<EventManager> _events;
    Ref<GameObject> _container;
    std::vector<Hold> _holds;
};
