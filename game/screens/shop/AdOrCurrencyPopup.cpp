#include "game/screens/shop/AdOrCurrencyPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/core/format/TimeFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/hud/CurrencyDisplay.hpp"
#include "game/ui/CostButton.hpp"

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
