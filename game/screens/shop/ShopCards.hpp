// The cards of the shop: a pack of money, an offer, and the plate that shows one offer alone. Each has one button,
// which takes whatever the row asks for.
#pragma once

#include "engine/scene/Templates.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/shop/offers/ShopOfferPlate.hpp"
#include "game/shop/offers/ShopService.hpp"

class AddressableImage;
class Config;
class CostButton;
class Localization;
class PurchaseService;
class RoundedPolygon;
class UiText;

class ShopCurrencyPackDisplay : public Component
{
public:
    static void Describe(Fields<ShopCurrencyPackDisplay>& fields);

    void Setup(const CurrencyPackRow& pack);

private:
    void OnCooldownStarted(const CurrencyPackCooldownStartedEvent& event);
    void AttachTimer(CountdownTimer& timer);
    void ShowTime(double seconds);

    Needed<ShopService> _shop;
    Needed<PurchaseService> _purchases;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;
    Ref<AddressableImage> _keyArt;
    Ref<UiText> _amount;
    Ref<GameObject> _tag;
    Ref<UiText> _tagText;
    Ref<CostButton> _costButton;
    Ref<GameObject> _cooldown;
    Ref<UiText> _cooldownText;
    const CurrencyPackRow* _pack = nullptr;
    const CountdownTimer* _timer = nullptr;
};

class ShopOfferDisplay : public Component
{
public:
    static void Describe(Fields<ShopOfferDisplay>& fields);

    void Setup(ShopOfferInfo& offer, PurchaseReason reason);

protected:
    void OnDisable() override; // he has seen it

private:
    void ShowRewards(const ShopOfferRow& row);
    void ShowTime(double seconds);
    void HideIfOver();

    Needed<ShopService> _shop;
    Needed<PurchaseService> _purchases;
    Needed<const Config> _config;
    Needed<Templates> _templates;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;
    Ref<UiText> _title, _titleShadow, _firstSubtitle, _secondSubtitle;
    Ref<GameObject> _tag;
    Ref<UiText> _tagText;
    Ref<GameObject> _timer;
    Ref<RoundedPolygon> _timerBackground;
    Ref<UiText> _timerText;
    bool _isTimerShort = false; // only the time
    Ref<GameObject> _rewards;
    TemplateName _reward;
    int _rewardsInFullSize = 3; // of more, all are smaller
    Ref<AddressableImage> _keyArt;
    Ref<CostButton> _costButton;
    ShopOfferInfo* _offer = nullptr;
};

// A tap on a thing in a card tells what it is.
class ShopOfferItemRewardDisplay : public Component
{
public:
    void Setup(ItemId itemId) { _itemId = itemId; }

protected:
    void Awake() override;

private:
    void ShowInfo();

    Needed<EventManager> _events;
    ItemId _itemId = ItemId::None;
};
