// The cards of the shop: a pack of money, an offer, and the plate that shows one offer alone. Each has one button,
// which takes whatever the row asks for.
#pragma once

#include "engine/scene/Templates.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/shop/offers/ShopOfferPlate.hpp"
#include "game/shop/offers/ShopService.hpp"

class AddressableImage;
class Button;
class CostButton;
class Localization;
class PurchaseService;
class RewardCell;
class RoundedPolygon;
class UiText;

class ShopCurrencyPackDisplay : public Component
{
public:
    static void Describe(Fields<ShopCurrencyPackDisplay>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(ShopService& shop, PurchaseService& purchases, const Localization& texts, EventManager& events);

    void Setup(const CurrencyPackRow& pack);

private:
    void OnCooldownStarted(const CurrencyPackCooldownStartedEvent& event);
    void AttachTimer(CountdownTimer& timer);
    void ShowTime(double seconds);

    ShopService* _shop = nullptr;
    PurchaseService* _purchases = nullptr;
    const Localization* _texts = nullptr;
    EventManager* _events = nullptr;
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
    static void Enter(ComponentTypes& types);
    void Construct(ShopService& shop, PurchaseService& purchases, IConfigService& config, Templates& templates,
                   const Localization& texts, EventManager& events);

    void Setup(ShopOfferInfo& offer, PurchaseReason reason);

protected:
    void OnDisable() override; // he has seen it

private:
    void ShowRewards(const ShopOfferRow& row);
    void ShowTime(double seconds);
    void HideIfOver();

    ShopService* _shop = nullptr;
    PurchaseService* _purchases = nullptr;
    IConfigService* _config = nullptr;
    Templates* _templates = nullptr;
    const Localization* _texts = nullptr;
    EventManager* _events = nullptr;
    Ref<UiText> _title, _titleShadow, _firstSubtitle, _secondSubtitle;
    Ref<GameObject> _tag;
    Ref<UiText> _tagText;
    Ref<GameObject> _timer;
    Ref<RoundedPolygon> _timerBackground;
    Ref<UiText> _timerText;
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
    static void Enter(ComponentTypes& types);
    void Construct(EventManager& events) { _events = &events; }
    void Setup(ItemId itemId) { _itemId = itemId; }

protected:
    void Awake() override;

private:
    void ShowInfo();

    EventManager* _events = nullptr;
    ItemId _itemId = ItemId::None;
};

class ShopOfferPlatePopup : public Popup<ShopOfferPlatePopupPayload>
{
public:
    static void Describe(Fields<ShopOfferPlatePopup>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(ShopService& shop, Templates& templates, EventManager& events);

protected:
    void OnShow() override;

private:
    ShopService* _shop = nullptr;
    Templates* _templates = nullptr;
    EventManager* _events = nullptr;
    Ref<GameObject> _plate;
    TemplateName _offer, _bigOffer;
};
