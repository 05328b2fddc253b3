#include "game/screens/shop/ShopCards.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/polygon/RoundedPolygon.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/Purchases.hpp"
#include "game/core/format/TimeFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/shop/purchases/PurchaseService.hpp"
#include "game/ui/CostButton.hpp"
#include "game/ui/RewardCell.hpp"

namespace
{
void ShowTag(GameObject& tag, UiText& text, const Localization& texts, const std::string& key)
{
    tag.SetActive(!key.empty());
    if (!key.empty())
        text.SetText(texts.Get(key));
}

// As the balance says, or as the card has it.
void Paint(UiText& text, const std::string& colour)
{
    if (const auto parsed = ParseColour(colour))
        text.SetColour(*parsed);
}

// What it costs in real money, the store may say later than the card is there. Until then it cannot be bought.
void SetupPrice(const Component& card, CostButton& button, const PurchaseService& purchases, const Cost& cost,
                std::function<void()> buy)
{
    button.GetObject().SetName("Buy" + card.GetObject().GetName());
    if (cost.GetType() != CostType::PurchaseId)
        return button.Setup(cost, std::move(buy));
    purchases.GetIsInitialized().Bind(card, [&button, &purchases, cost, buy = std::move(buy)] {
        button.Setup(cost, buy, purchases.GetPriceOrDots(cost.purchaseId));
        button.SetInteractable(purchases.FindProduct(cost.purchaseId) != nullptr);
    });
}
} // namespace

// --- packs

void ShopCurrencyPackDisplay::Describe(Fields<ShopCurrencyPackDisplay>& fields)
{
    fields.Add<&ShopCurrencyPackDisplay::_keyArt>("keyArt");
    fields.Add<&ShopCurrencyPackDisplay::_amount>("amount");
    fields.Add<&ShopCurrencyPackDisplay::_tag>("tag");
    fields.Add<&ShopCurrencyPackDisplay::_tagText>("tagText");
    fields.Add<&ShopCurrencyPackDisplay::_costButton>("costButton");
    fields.Add<&ShopCurrencyPackDisplay::_cooldown>("cooldown");
    fields.Add<&ShopCurrencyPackDisplay::_cooldownText>("cooldownText");
}

void ShopCurrencyPackDisplay::Setup(const CurrencyPackRow& pack)
{
    _pack = &pack;
    GetObject().SetName(pack.id);
    _keyArt->Setup(pack.keyArt);
    _amount->SetText(std::to_string(_shop->GetCurrencyPackCurrencyAmount(pack).amount));
    SetupPrice(*this, *_costButton, *_purchases, _shop->GetCost(pack.costId),
               [this] { _shop->BuyCurrencyPack(*_pack); });
    ShowTag(*_tag, *_tagText, *_texts, pack.tagIdentifier);
    ShowTime(0);
    if (CountdownTimer* const timer = _shop->FindCurrencyPackTimer(pack.id))
        AttachTimer(*timer);
    _events->AddListener<&ShopCurrencyPackDisplay::OnCooldownStarted>(this);
}

void ShopCurrencyPackDisplay::OnCooldownStarted(const CurrencyPackCooldownStartedEvent& event)
{
    if (event.currencyPackId == _pack->id)
        AttachTimer(event.countdownTimer);
}

void ShopCurrencyPackDisplay::AttachTimer(CountdownTimer& timer)
{
    if (std::exchange(_timer, &timer) != &timer)
        timer.GetSeconds().Bind<&ShopCurrencyPackDisplay::ShowTime>(this);
}

void ShopCurrencyPackDisplay::ShowTime(double seconds)
{
    _costButton->SetActive(seconds <= 0);
    _cooldown->SetActive(seconds > 0);
    _cooldownText->SetText(FormatTime(*_texts, seconds, TimeFormat::Countdown));
}

// --- offers

void ShopOfferDisplay::Describe(Fields<ShopOfferDisplay>& fields)
{
    fields.Add<&ShopOfferDisplay::_title>("title");
    fields.Add<&ShopOfferDisplay::_titleShadow>("titleShadow");
    fields.Add<&ShopOfferDisplay::_firstSubtitle>("firstSubtitle");
    fields.Add<&ShopOfferDisplay::_secondSubtitle>("secondSubtitle").Optional();
    fields.Add<&ShopOfferDisplay::_tag>("tag");
    fields.Add<&ShopOfferDisplay::_tagText>("tagText");
    fields.Add<&ShopOfferDisplay::_timer>("timer");
    fields.Add<&ShopOfferDisplay::_timerBackground>("timerBackground");
    fields.Add<&ShopOfferDisplay::_timerText>("timerText");
    fields.Add<&ShopOfferDisplay::_isTimerShort>("isTimerShort");
    fields.Add<&ShopOfferDisplay::_rewards>("rewards");
    fields.Add<&ShopOfferDisplay::_reward>("reward");
    fields.Add<&ShopOfferDisplay::_rewardsInFullSize>("rewardsInFullSize", AtLeast(1));
    fields.Add<&ShopOfferDisplay::_keyArt>("keyArt");
    fields.Add<&ShopOfferDisplay::_costButton>("costButton");
}

void ShopOfferDisplay::Setup(ShopOfferInfo& offer, PurchaseReason reason)
{
    _offer = &offer;
    const ShopOfferRow& row = offer.GetShopOfferSettings();
    GetObject().SetName(row.id);
    _title->SetText(_texts->Get(row.titleIdentifier));
    Paint(*_title, row.titleColor);
    _titleShadow->SetText(_title->GetText());
    Paint(*_titleShadow, row.titleShadowColor);
    _firstSubtitle->SetText(_texts->Get(row.firstSubtitleIdentifier));
    Paint(*_firstSubtitle, row.subtitleColor);
    if (_secondSubtitle)
    {
        _secondSubtitle->SetText(row.secondSubtitleIdentifier.empty() ? "" : _texts->Get(row.secondSubtitleIdentifier));
        Paint(*_secondSubtitle, row.subtitleColor);
    }
    ShowTag(*_tag, *_tagText, *_texts, row.tagIdentifier);

    const bool hasTime = row.activeDuration > 0;
    _timer->SetActive(hasTime);
    if (hasTime)
    {
        if (const auto colour = ParseColour(row.timerBackgroundColor))
        {
            BodySettings body = _timerBackground->GetBody();
            body.colour = *colour;
            _timerBackground->SetBody(body);
        }
        Paint(*_timerText, row.timerTextColor);
        offer.GetCountdownTimer().GetSeconds().Bind<&ShopOfferDisplay::ShowTime>(this);
    }
    ShowRewards(row);
    _keyArt->SetActive(!row.keyArt.empty());
    _keyArt->Setup(row.keyArt);
    SetupPrice(*this, *_costButton, *_purchases, _shop->GetCost(row.costId),
               [this, reason] { _shop->BuyOffer(*_offer, reason); });
    offer.purchaseProcessed.AddListener<&ShopOfferDisplay::HideIfOver>(this);
    if (reason != PurchaseReason::Stables) // these sell it at any time
        offer.GetIsActive().Bind<&ShopOfferDisplay::HideIfOver>(this, false);
    _events->Raise(ShopOfferShowEvent{row.id});
}

// Items first: they are what can be explained.
void ShopOfferDisplay::ShowRewards(const ShopOfferRow& row)
{
    _rewards->DestroyChildren();
    int count = 0;
    const auto add = [&](const auto& amount) -> GameObject& {
        ++count;
        auto& cell = _templates->Create<RewardCell>(_reward, _rewards.Get());
        cell.Show(amount);
        return cell.GetObject();
    };
    for (const ItemAmount& item : row.itemRewards)
        if (_config->items.Find(item.itemId))
            add(item).template Get<ShopOfferItemRewardDisplay>().Setup(item.itemId);
    for (const CurrencyAmount& money : row.currencyRewards)
        add(money);
    for (const AbstractRewardAmount& reward : row.abstractRewards)
        add(reward);
    const int places = std::max(count, _rewardsInFullSize);
    _rewards->SetLocalScale(Vector2(static_cast<float>(_rewardsInFullSize) / static_cast<float>(places)));
}

void ShopOfferDisplay::ShowTime(double seconds)
{
    if (!_offer->GetIsActive().GetValue())
        return;
    const std::string time = FormatTime(*_texts, seconds, TimeFormat::Countdown);
    _timerText->SetText(_isTimerShort ? time : _texts->Format("SHOP_POPUP_OFFER_TIMER", {time}));
}

void ShopOfferDisplay::HideIfOver()
{
    if (!_offer->GetIsActive().GetValue())
        GetObject().SetActive(false);
}

void ShopOfferDisplay::OnDisable()
{
    if (_offer)
        _offer->MarkAsSeen();
}

void ShopOfferItemRewardDisplay::Awake()
{
    GetObject().Get<Button>().tapped.AddListener<&ShopOfferItemRewardDisplay::ShowInfo>(this);
}

void ShopOfferItemRewardDisplay::ShowInfo()
{
    if (_itemId != ItemId::None)
        _events->Ask(OpenPopup(ItemInfoPopupPayload{.itemId = _itemId}));
}
