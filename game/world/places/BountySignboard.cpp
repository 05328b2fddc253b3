#include "game/world/places/BountySignboard.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/settings/WorldSettings.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/Toasts.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/playerdata/items/ItemsService.hpp"

void BountySignboard::Describe(Fields<BountySignboard>& fields)
{
    fields.Add<&BountySignboard::_itemId>("item");
    fields.Add<&BountySignboard::_reward>("reward");
    fields.Add<&BountySignboard::_itemIcon>("itemIcon");
    fields.Add<&BountySignboard::_currencyIcon>("currencyIcon");
    fields.Add<&BountySignboard::_rewardText>("rewardText");
    fields.Add<&BountySignboard::_place>("place");
    fields.Add<&BountySignboard::_arrowPlace>("arrowAt");
}

void BountySignboard::SetItemId(ItemId itemId)
{
    _itemId = itemId;
    _isItemIdOverridden = true;
}

void BountySignboard::Start()
{
    const ItemInfo info = _items->GetInfo(_itemId);
    if (!info)
    {
        _place->canInteract = false;
        return;
    }
    if (_isItemIdOverridden)
    {
        const float factor = _config->worldSettings.tramperRewardMultiplier;
        const auto& [currency, price] = info.item->price;
        _reward = {currency, static_cast<std::int64_t>(std::floor(factor * static_cast<float>(price)))};
    }
    _itemIcon->SetSprite(NameOf(_itemId));
    _currencyIcon->SetSprite(NameOf(_reward.currency));
    _rewardText->SetText("+" + std::to_string(_reward.amount));
    _place->used.AddListener<&BountySignboard::TryToTrade>(this);
    ListenTo<ItemAssignedEvent, ItemRemovedEvent>(*_events, *this, &BountySignboard::UpdateArrow);
    UpdateArrow();
}

void BountySignboard::UpdateArrow()
{
    if (_items->GetAmount(_itemId) == 0)
        _arrow.Release();
    else if (!_arrow)
        _arrow = _arrows->ShowArrow(*_arrowPlace, {.manualInteractableId = ManualInteractableId::BountySignboard});
}

// The thing and its price change hands together, whether or not anybody is there to see it.
void BountySignboard::TryToTrade()
{
    const GameLevel* const level = _gameplay->GetCurrentGameLevel();
    const RewardChange why{.reason = RewardChangeReason::BountySignboard,
                           .details = std::string(NameOf(_itemId)),
                           .itemId = _itemId,
                           .biomeId = level ? level->GetBiomeId() : BiomeId::None};
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    const bool isSold = _events->Together([&] {
        if (!_items->Take({_itemId, 1}, ItemTransactionReason::Sell))
            return false;
        _currencies->Change(_reward, why);
        _events->Ask(GetCurrencyRewardEvent{
            .currencyAmount = _reward,
            .collectPosition = (hero ? hero->GetPosition() : GetObject().GetPosition()) + Vector2(0, 2),
            .why = why,
            .isVisualsOnly = true});
        return true;
    });
    if (isSold)
        _feedbacks->Play(*this, "ui-purchase", {.at = GetObject().GetPosition()});
    else
        _events->Ask(TrailhandInfoToastRequestEvent{
            .text = _texts->Format("TOAST_NOTHING_TO_TRADE",
                                   {_texts->Get(_items->GetInfo(_itemId).item->nameIdentifier)})});
}

void TramperSpawner::Describe(Fields<TramperSpawner>& fields)
{
    fields.Add<&TramperSpawner::_tramper>("tramper");
    fields.Add<&TramperSpawner::_itemId>("item");
}

void TramperSpawner::Start()
{
    if (_itemId != ItemId::None && !NameOf(_itemId).empty())
        _templates->Create<BountySignboard>(_tramper, &GetObject()).SetItemId(_itemId);
}
