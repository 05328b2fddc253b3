#include "game/screens/shop/PaymentPrompts.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/contracts/Input.hpp"
#include "game/core/format/TimeFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/hud/CurrencyDisplay.hpp"
#include "game/progression/TrailhandService.hpp"
#include "game/screens/TapToContinue.hpp"
#include "game/shop/offers/OffersService.hpp"
#include "game/shop/store/ShopModule.hpp"
#include "game/ui/CostButton.hpp"
#include "game/ui/CostCell.hpp"
#include "game/ui/RewardList.hpp"

// ------------------------------------------------------------------------------------------------- a video or a price

void AdOrCurrencyPopup::Describe(Fields<AdOrCurrencyPopup>& fields)
{
    fields.Add<&AdOrCurrencyPopup::_title>("title");
    fields.Add<&AdOrCurrencyPopup::_keyArt>("keyArt");
    fields.Add<&AdOrCurrencyPopup::_purchaseButton>("purchaseButton");
    fields.Add<&AdOrCurrencyPopup::_videoAdButton>("videoAdButton");
    fields.Add<&AdOrCurrencyPopup::_videoAdButtonText>("videoAdButtonText");
    fields.Add<&AdOrCurrencyPopup::_freeButton>("freeButton");
    fields.Add<&AdOrCurrencyPopup::_cooldown>("cooldown");
    fields.Add<&AdOrCurrencyPopup::_cooldownText>("cooldownText");
    fields.Add<&AdOrCurrencyPopup::_purse>("purse");
}

void AdOrCurrencyPopup::Construct()
{
    Popup::Construct();
    _timer.Construct(*_calls, *_calendar);
}

void AdOrCurrencyPopup::OnShow()
{
    const AdOrCurrencyPopupPayload& payload = GetPayload();
    _title->SetText(_texts->Get(payload.titleIdentifier));
    _videoAdButtonText->SetText(_texts->Get(payload.videoAdButtonIdentifier));
    _keyArt->Setup(payload.keyart);
    _purse->SetCurrency(payload.price.currency);
    _purchaseButton->Setup({.price = payload.price}, [this] { Take(CostType::CurrencyAmount); });
    _videoAdButton->tapped.AddListener<&AdOrCurrencyPopup::TakeByVideo>(this);
    _freeButton->tapped.AddListener<&AdOrCurrencyPopup::TakeForFree>(this);
    payload.taken.Finally(*this, [this] { Hide(); });
    ShowWays(payload.isFree);
    if (payload.isFree || payload.freeUtc == DateTime())
        return;
    _timer.GetSeconds().Bind<&AdOrCurrencyPopup::ShowCooldown>(this);
    _timer.countdownCompleted.AddListener<&AdOrCurrencyPopup::OnCountdownCompleted>(this);
    _timer.Init(payload.freeUtc);
}

void AdOrCurrencyPopup::ShowWays(bool isFree)
{
    _purchaseButton->SetActive(!isFree);
    _videoAdButton->GetObject().SetActive(!isFree);
    _freeButton->GetObject().SetActive(isFree);
    _cooldown->SetActive(!isFree && GetPayload().freeUtc != DateTime());
}

void AdOrCurrencyPopup::ShowCooldown(double seconds)
{
    const std::string left =
        FormatTime(*_texts, seconds, TimeFormat::Countdown, {.hasLongSuffixes = true, .hasSpaces = true});
    _cooldownText->SetText(_texts->Format("STR_FREE_IN", {left}));
}

void AdOrCurrencyPopup::Take(CostType way)
{
    if (!IsHiding() && GetPayload().take)
        GetPayload().take(way);
}

// ----------------------------------------------------------------------------------------------------- are you sure?

void PurchaseConfirmationPopup::Describe(Fields<PurchaseConfirmationPopup>& fields)
{
    fields.Add<&PurchaseConfirmationPopup::_confirmationText>("confirmationText");
    fields.Add<&PurchaseConfirmationPopup::_purchaseButton>("purchaseButton");
    fields.Add<&PurchaseConfirmationPopup::_purse>("purse");
}

void PurchaseConfirmationPopup::OnShow()
{
    const PurchaseConfirmationPopupPayload& payload = GetPayload();
    _confirmationText->SetText(payload.confirmationText);
    _purse->SetCurrency(payload.price.currency);
    _purchaseButton->Setup({.price = payload.price}, [this] {
        if (!IsHiding() && GetPayload().buy)
            GetPayload().buy();
    });
    payload.bought.Finally(*this, [this] { Hide(); });
}

// --------------------------------------------------------------------------------------------------- something is
// missing

void LackOfResourcesPopup::Describe(Fields<LackOfResourcesPopup>& fields)
{
    fields.Add<&LackOfResourcesPopup::_resources>("resources");
    fields.Add<&LackOfResourcesPopup::_resource>("resource");
    fields.Add<&LackOfResourcesPopup::_costButton>("costButton");
    fields.Add<&LackOfResourcesPopup::_about>("about");
    fields.Add<&LackOfResourcesPopup::_usual>("usual");
    fields.Add<&LackOfResourcesPopup::_withPatterns>("withPatterns");
}

void LackOfResourcesPopup::OnShow()
{
    _request = GetPayload().request;
    ShowMissing();
    // He may come back with what he bought in the shop.
    _events->Listen<PopupHideEvent>(*this, [this](const PopupHideEvent& event) {
        if (event.popupId == PopupId::Shop)
            CountAnew();
    });
}

void LackOfResourcesPopup::ShowMissing()
{
    _resources->DestroyChildren();
    int count = 0;
    const auto add = [&](auto id, std::int64_t amount) {
        ++count;
        _templates->Create<CostCell>(_resource.name, _resources.Get()).ShowMissing(NameOf(id), amount);
    };
    for (const CurrencyAmount& money : _request.missing.currencyRewards)
        add(money.currency, money.amount);
    for (const ItemAmount& item : _request.missing.itemRewards)
        add(item.itemId, item.amount);
    for (const AbstractRewardAmount& reward : _request.missing.abstractRewards)
        add(reward.abstractRewardId, reward.amount);
    _about->SetKey((_request.missing.abstractRewards.empty() ? _usual : _withPatterns).key);
    // Many are smaller.
    constexpr int InFullSize = 3;
    _resources->SetLocalScale(
        Vector2(static_cast<float>(InFullSize) / static_cast<float>(std::max(count, InFullSize))));
    _costButton->Setup({.price = {Currency::HardCurrency, _request.price.value_or(0)}}, [this] { Buy(); });
}

void LackOfResourcesPopup::CountAnew()
{
    if (_request.countAnew)
        _request.countAnew(_request);
    _request.missing.IsEmpty() ? Hide() : ShowMissing();
}

// Without the gems he is led to the shop, and this waits.
void LackOfResourcesPopup::Buy()
{
    if (!IsHiding() && _request.buy && _request.buy().IsOk())
        Hide();
}

// --------------------------------------------------------------------------------------------------------------- too
// few gems

void NotEnoughHardCurrencyPopup::Describe(Fields<NotEnoughHardCurrencyPopup>& fields)
{
    fields.Add<&NotEnoughHardCurrencyPopup::_button>("button");
}

void NotEnoughHardCurrencyPopup::OnShow()
{
    _button->tapped.AddListener<&NotEnoughHardCurrencyPopup::OpenShop>(this);
}

void NotEnoughHardCurrencyPopup::OpenShop()
{
    _events->Ask(RequestPopupEvent(
        PopupId::Shop, ShopPopupPayload{ShopPopupOpenReason::NotEnoughHardCurrency, ShopSection::CurrencyPacks}));
    Hide();
}

// --------------------------------------------------------------------------------------------------------------- a
// horse to try

void PremiumHorseTrialPopup::Describe(Fields<PremiumHorseTrialPopup>& fields)
{
    fields.Add<&PremiumHorseTrialPopup::_purchaseButton>("purchaseButton");
    fields.Add<&PremiumHorseTrialPopup::_purchaseButtonText>("purchaseButtonText");
    fields.Add<&PremiumHorseTrialPopup::_videoButton>("videoButton");
    fields.Add<&PremiumHorseTrialPopup::_videoButtonText>("videoButtonText");
}

void PremiumHorseTrialPopup::OnShow()
{
    // "m" would read as metres, as it does on the compass.
    const std::string time = FormatTime(*_texts, static_cast<double>(_hero->GetPremiumHorseTrialDuration()),
                                        TimeFormat::Static, {.hasLongSuffixes = true});
    _purchases->GetIsInitialized().Bind<&PremiumHorseTrialPopup::ShowPrice>(this);
    _videoButtonText->SetText(_texts->Format("PREMIUM_HORSE_TRIAL_POPUP_WATCH_AD_BUTTON", {time}));
    _purchaseButton->tapped.AddListener<&PremiumHorseTrialPopup::Buy>(this);
    _videoButton->tapped.AddListener<&PremiumHorseTrialPopup::WatchVideo>(this);
}

void PremiumHorseTrialPopup::ShowPrice()
{
    const std::string price = _purchases->GetPriceOrDots(_offers->GetOfferPurchaseId(OfferId::SuperHorseOffer));
    _purchaseButtonText->SetText(_texts->Format("PREMIUM_HORSE_TRIAL_POPUP_PURCHASE_BUTTON", {price}));
}

void PremiumHorseTrialPopup::Buy()
{
    Hide();
    _offers->TryTriggerOffer(OfferId::SuperHorseOffer, PurchaseReason::Trial);
}

void PremiumHorseTrialPopup::WatchVideo()
{
    if (_hero->TryShowPremiumHorseTrialVideoAd())
        Hide();
}

// -------------------------------------------------------------------------------------------------------------------
// thank you

void CelebrationPopup::Describe(Fields<CelebrationPopup>& fields)
{
    fields.Add<&CelebrationPopup::_tapToContinue>("tapToContinue");
    fields.Add<&CelebrationPopup::_shots>("shots");
}

void CelebrationPopup::OnShow()
{
    _feedbacks->Play(*this, _shots.name);
    ShowTapToContinue(*_tweens, *this, *_tapToContinue, _canClose);
}

void CelebrationPopup::OnHide()
{
    if (const auto& hideStarted = GetPayload().popupHideStarted)
        hideStarted();
}

// --- the store is asked

void LoadingScreen::Describe(Fields<LoadingScreen>& fields)
{
    fields.Add<&LoadingScreen::_container>("container");
}

void LoadingScreen::OnEnable()
{
    _store->onBusy.AddListener<&LoadingScreen::OnBusy>(this);
}

void LoadingScreen::OnDisable()
{
    _store->onBusy.RemoveListener<&LoadingScreen::OnBusy>(this);
    _holds.clear();
}

// Nor does the close key take away what is below.
void LoadingScreen::OnBusy(bool isBusy)
{
    constexpr const char* Why = "the store is asked";
    _container->SetActive(isBusy);
    _holds.clear();
    if (!isBusy)
        return;
    _holds.push_back(_time->AddTimeScaleOverride(Why, 0));
    for (const InputType type : {InputType::Player, InputType::Editor})
        _holds.push_back(BlockInput(*_events, type, Why));
}

// ------------------------------------------------------------------------------------------------------------------------
// a gift

void CompensationGiftPopup::Describe(Fields<CompensationGiftPopup>& fields)
{
    fields.Add<&CompensationGiftPopup::_rewards>("rewards");
}

void CompensationGiftPopup::OnShow()
{
    _rewards->Show(GetPayload().goods);
}
