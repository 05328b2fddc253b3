// Somebody who wants one kind of thing, and pays for each: a board by the road, or a tramper. An arrow hangs over those
// for whom the player has something.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/Guidance.hpp"
#include "game/contracts/Items.hpp"

class Config;
class Feedbacks;
class GameplayManagementService;
class IPlayerCurrencyService;
class ItemsService;
class Localization;
class ManualInteractable;
class UiImage;
class UiText;

class BountySignboard : public Component
{
public:
    static void Describe(Fields<BountySignboard>& fields);

    // A tramper's pays a share of what the thing is worth. Before its first frame.
    void SetItemId(ItemId itemId);
    ItemId GetItemId() const { return _itemId; }

protected:
    void Start() override;

private:
    void TryToTrade();
    void UpdateArrow();

    Needed<const Config> _config;
    Needed<ItemsService> _items;
    Needed<IPlayerCurrencyService> _currencies;
    Needed<IArrowHintService> _arrows;
    Needed<GameplayManagementService> _gameplay;
    Needed<Feedbacks> _feedbacks;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;

    ItemId _itemId = ItemId::None;
    bool _isItemIdOverridden = false;
    CurrencyAmount _reward;
    Ref<UiImage> _itemIcon;
    Ref<UiImage> _currencyIcon;
    Ref<UiText> _rewardText;
    Ref<ManualInteractable> _place;
    Ref<GameObject> _arrowPlace;
    Hold _arrow;
};

// A tramper stands there, if the balance knows what he wants.
class TramperSpawner : public Component
{
public:
    static void Describe(Fields<TramperSpawner>& fields);

protected:
    void Start() override;

private:
    Needed<Templates> _templates;
    TemplateName _tramper{"tramper"};
    ItemId _itemId = ItemId::None;
};
