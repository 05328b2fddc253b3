#include "game/screens/items/ItemInfoPopup.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/Hop.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/contracts/Popups.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/localization/LocalizedText.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/hero/Meals.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemUpgradesService.hpp"
#include "game/playerdata/items/ItemUseService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/record/InventoryData.hpp"
#include "game/progression/LevelProgressionService.hpp"
#include "game/progression/RecipeGameplayUIService.hpp"
#include "game/progression/VendorStoreService.hpp"
#include "game/screens/ConfirmationPopup.hpp"
#include "game/ui/CostButton.hpp"
#include "game/ui/CurrencyAmountDisplay.hpp"
#include "game/ui/ItemStackDisplay.hpp"
#include "game/ui/LockBadge.hpp"
#include "game/ui/RecipeIngredientDisplay.hpp"
#include "game/ui/StatVisuals.hpp"
#include "game/ui/UiArrowHint.hpp"

namespace
{
// Heights of the plate's parts: its edges, the picture, what stands over the stats, each stat, and the two rows below.
constexpr float PlateEdges = 106, PictureHeight = 216, StatsBegin = 100, StatHeight = 54;
constexpr float UpgradeHeight = 134, ButtonsHeight = 94;
} // namespace

// --- what it is

void ItemInfoDisplay::Describe(Fields<ItemInfoDisplay>& fields)
{
    fields.Add<&ItemInfoDisplay::_name>("name");
    fields.Add<&ItemInfoDisplay::_description>("description");
    fields.Add<&ItemInfoDisplay::_picture>("picture");
    fields.Add<&ItemInfoDisplay::_gearScore>("gearScore");
    fields.Add<&ItemInfoDisplay::_gearScoreText>("gearScoreText");
    fields.Add<&ItemInfoDisplay::_gearScoreGain>("gearScoreGain").Optional();
    fields.Add<&ItemInfoDisplay::_statList>("stats");
}

void ItemInfoDisplay::Setup(const ItemStack& stack, bool isCompared, bool canRaise)
{
    const ItemInfo info = _items->GetInfo(stack.itemId);
    if (!info)
        return;
    _name->SetKey(info.item->nameIdentifier);
    _description->SetKey(info.item->descriptionIdentifier);
    _picture->Setup(*info.item, stack.amount, stack.level, true);
    const int score = info.GetGearScore(stack.level);
    _gearScore->SetActive(score > 0);
    _gearScoreText->SetText(std::to_string(score));
    const bool hasNext = canRaise && !info.IsTopLevel(stack.level);
    if (_gearScoreGain)
    {
        _gearScoreGain->GetObject().SetActive(hasNext);
        if (hasNext)
            _gearScoreGain->SetText("+" + std::to_string(info.GetGearScore(stack.level + 1) - score));
    }
    const std::vector<InternalStatModifier> stats = info.GetInternalStatModifiers(stack.level);
    _stats = static_cast<int>(stats.size());
    _statList->Setup(stats, isCompared ? info.item->itemSpecificType : ItemSpecificType::None,
                     hasNext ? info.GetInternalStatModifiers(stack.level + 1) : std::vector<InternalStatModifier>());
    if (info.consumable && info.consumable->statModifier.IsValid())
    {
        _statList->AddPassing(info.consumable->statModifier, info.consumable->duration);
        ++_stats;
    }
    if (!info.IsEquipment())
    {
        _statList->AddOwned(_items->GetAmount(stack.itemId));
        ++_stats;
    }
}

// --- its next level

void UpgradeItemButton::Describe(Fields<UpgradeItemButton>& fields)
{
    fields.Add<&UpgradeItemButton::_money>("money");
    fields.Add<&UpgradeItemButton::_blueprints>("blueprints");
    fields.Add<&UpgradeItemButton::_button>("button");
    fields.Add<&UpgradeItemButton::_ready>("ready");
    fields.Add<&UpgradeItemButton::_arrow>("arrow");
    fields.Add<&UpgradeItemButton::_maxed>("maxed");
}

void UpgradeItemButton::Setup(const ItemStack& stack, bool canTeach, std::function<void()> upgrade)
{
    const ItemLevelRow* const row = _upgrades->FindPrice(stack);
    _maxed->SetActive(!row);
    _button->SetActive(row != nullptr);
    const CurrencyAmount price = row ? row->currencyPrice : CurrencyAmount();
    const AbstractRewardAmount blueprints = row ? row->abstractRewardPrice : AbstractRewardAmount();
    _money->GetObject().SetActive(price.IsValid());
    _blueprints->GetObject().SetActive(blueprints.IsValid());
    if (!row)
        return;
    if (price.IsValid())
        _money->Follow(price);
    if (blueprints.IsValid())
        _blueprints->Follow(blueprints);
    const bool isReady = _upgrades->CanUpgrade(stack).IsOk();
    _ready->SetActive(isReady);
    _arrow->SetShown(isReady && canTeach && !_record->wasItemUpgradeIntroduced);
    _button->Setup({.price = price, .abstractReward = blueprints}, std::move(upgrade),
                   std::string(_texts->Get("STR_UPGRADE")));
}

// --- the plate

void ItemInfoPopup::Describe(Fields<ItemInfoPopup>& fields)
{
    fields.Add<&ItemInfoPopup::_plate>("plate");
    fields.Add<&ItemInfoPopup::_info>("info");
    fields.Add<&ItemInfoPopup::_upgrade>("upgrade");
    fields.Add<&ItemInfoPopup::_buttons>("buttons");
    fields.Add<&ItemInfoPopup::_main>("main");
    fields.Add<&ItemInfoPopup::_mainArrow>("mainArrow");
    fields.Add<&ItemInfoPopup::_takeOff>("takeOff");
    fields.Add<&ItemInfoPopup::_discard>("discard");
    fields.Add<&ItemInfoPopup::_split>("split");
    fields.Add<&ItemInfoPopup::_mainText>("mainText");
    fields.Add<&ItemInfoPopup::_price>("price");
    fields.Add<&ItemInfoPopup::_lock>("lock");
    fields.Add<&ItemInfoPopup::_raised>("raised");
    fields.Add<&ItemInfoPopup::_sparks>("sparks");
}

void ItemInfoPopup::OnShow()
{
    if (!GetInfo())
        return Hide();
    _main->tapped.AddListener<&ItemInfoPopup::Act>(this);
    _main->refused.AddListener<&ItemInfoPopup::Act>(this);
    _takeOff->tapped.AddListener<&ItemInfoPopup::Act>(this);
    _discard->tapped.AddListener<&ItemInfoPopup::AskToDiscard>(this);
    _split->tapped.AddListener<&ItemInfoPopup::Split>(this);
    _split->refused.AddListener<&ItemInfoPopup::Split>(this);
    _events->AddListener<&ItemInfoPopup::OnAssigned>(this);
    ListenTo<ItemUpgradedEvent, EquipmentUpgradedEvent>(*_events, *this, &ItemInfoPopup::ShowUpgrade);
    Setup();
}

ItemInfo ItemInfoPopup::GetInfo() const
{
    return _items->GetInfo(GetPayload().itemId);
}

ItemStack ItemInfoPopup::GetStack() const
{
    const ItemInfoPopupPayload& payload = GetPayload();
    const ItemStack* const stack =
        IsWorn() ? _equipment->FindStack(GetInfo().item->itemSpecificType) : _items->FindStack(payload.slot);
    return stack && stack->itemId == payload.itemId ? *stack : ItemStack{payload.itemId, CountToBuy(), 0};
}

// What the mission wants, or the pinned recipe lacks, is bought at once, as far as money and room go.
int ItemInfoPopup::CountToBuy() const
{
    if (GetPayload().mainAction != Action::Buy)
        return 1;
    const CurrencyAmount price = _store->GetStorePrice(GetPayload().itemId, GetPayload().vendorId);
    const std::int64_t affordable = _currencies->GetAmount(price.currency) / std::max<std::int64_t>(price.amount, 1);
    const ItemId item = GetPayload().itemId;
    const int wanted = std::max(_journey->CountWanted(PlayerTaskAction::BuyItem, item), _pins->CountMissing(item));
    const int most = std::min(wanted, _items->GetRoom(GetPayload().slot.container, item));
    return static_cast<int>(std::clamp<std::int64_t>(affordable, 1, std::max(most, 1)));
}

ItemContainerType ItemInfoPopup::GetOther() const
{
    return GetPayload().slot.container == ItemContainerType::Trunk ? ItemContainerType::Saddlebag
                                                                   : ItemContainerType::Trunk;
}

void ItemInfoPopup::Setup()
{
    const ItemInfo info = GetInfo();
    const ItemStack stack = GetStack();
    const bool isLocked = GetPayload().mainAction == Action::Buy && !_levels->IsUnlocked(info.item->levelLock);
    const bool lies = _items->FindStack(GetPayload().slot) != nullptr;
    const bool canDiscard = lies && _actions->GetTimesTriggered(_config->featureSettings.showDestroyItemsTrigger) > 0;
    const bool hasUpgrades =
        (IsWorn() || GetPayload().mainAction == Action::Equip) && info.IsEquipment() && info.levels.size() > 1;

    _info->Setup(stack, !IsWorn() && info.IsEquipment(), hasUpgrades);
    ShowMainButton(stack);
    _upgrade->GetObject().SetActive(hasUpgrades);
    if (hasUpgrades)
        _upgrade->Setup(stack, !_mainArrow->IsActiveSelf(), [this] { Upgrade(); });
    _discard->GetObject().SetActive(canDiscard);
    _split->GetObject().SetActive(lies && stack.amount > 1);
    _split->SetInteractable(_items->CountEmptySlots(GetPayload().slot.container) > 0);
    _takeOff->GetObject().SetActive(IsWorn() && info.item->itemSpecificType != ItemSpecificType::Hand);
    const auto buttons = _buttons->GetChildren();
    const bool hasButtons = !isLocked && std::ranges::any_of(buttons, &GameObject::IsActiveSelf);
    _buttons->SetActive(hasButtons);
    _lock->Setup(info.item->levelLock);
    _lock->SetLockedState(isLocked, false);

    const float top = std::max(PictureHeight, StatsBegin + StatHeight * static_cast<float>(_info->CountStats()));
    _plate->SetSize(
        {_plate->GetSize().x, PlateEdges + top + (hasUpgrades ? UpgradeHeight : 0) + (hasButtons ? ButtonsHeight : 0)});
}

// --- the main button

void ItemInfoPopup::ShowMainButton(const ItemStack& stack)
{
    const CurrencyAmount price = GetPrice(stack);
    _main->GetObject().SetActive(!GetMainText().empty());
    _main->SetInteractable(CanAct(stack));
    _mainText->SetText(GetMainText());
    const Action action = GetPayload().mainAction;
    const bool isWantedMeal = action == Action::Use && IsAskedToEat(*_journey) && Heals(GetInfo());
    _mainArrow->SetActive(isWantedMeal || (action == Action::Equip && !_record->wasItemEquipmentIntroduced));
    _price->GetObject().SetActive(price.IsValid());
    _price->Setup(price);
}

std::string ItemInfoPopup::GetMainText() const
{
    switch (GetPayload().mainAction)
    {
    case Action::Use:
        return std::string(_texts->Get("STR_USE"));
    case Action::Sell:
        return std::string(_texts->Get("STR_SELL"));
    case Action::Buy:
        return std::string(_texts->Get("STR_BUY"));
    case Action::Equip:
        return std::string(_texts->Get("STR_EQUIP"));
    case Action::Transfer:
        return std::string(
            _texts->Get(GetOther() == ItemContainerType::Trunk ? "TRANSFER_TO_TRUNK" : "TRANSFER_TO_SADDLEBAG"));
    default:
        return "";
    }
}

CurrencyAmount ItemInfoPopup::GetPrice(const ItemStack& stack) const
{
    switch (GetPayload().mainAction)
    {
    case Action::Buy:
        return _store->GetStorePrice(stack.itemId, GetPayload().vendorId).Times(stack.amount);
    case Action::Sell:
        return GetInfo().item->price.Times(stack.amount);
    default:
        return {};
    }
}

bool ItemInfoPopup::CanAct(const ItemStack& stack) const
{
    return GetPayload().mainAction != Action::Transfer || _items->GetRoom(GetOther(), stack.itemId, stack.level) > 0;
}

// What was bought closes the plate as it arrives, which may take a while.
void ItemInfoPopup::Act()
{
    if (!IsHiding() && DoMainAction().IsOk() && GetPayload().mainAction != Action::Buy)
        Hide();
}

Refusal ItemInfoPopup::DoMainAction()
{
    const ItemInfoPopupPayload& payload = GetPayload();
    switch (payload.mainAction)
    {
    case Action::Use:
        if (const Refusal wasted = CanEnjoy(GetInfo(), _gameplay->GetTrailhandEntity(), *_journey); !wasted.IsOk())
            return Tell(*_events, wasted);
        return _uses->Consume(payload.slot);
    case Action::Sell:
        return _store->Sell(payload.slot);
    case Action::Buy:
        return _store->Buy(payload.itemId, payload.vendorId, payload.slot, CountToBuy());
    case Action::Equip:
        return _equipment->Equip(payload.slot);
    case Action::Unequip:
        return TakeOff();
    case Action::Transfer:
        return Transfer();
    default:
        return {RefusalReason::Unsuitable};
    }
}

void ItemInfoPopup::OnAssigned(const ItemAssignedEvent& event)
{
    if (event.reason == ItemTransactionReason::Buy && event.itemId == GetPayload().itemId)
        Hide();
}

Refusal ItemInfoPopup::SayFull(ItemContainerType container)
{
    return Tell(*_events, {RefusalReason::NoRoom, ItemsService::GetFullText(container)});
}

// What does not fit stays.
Refusal ItemInfoPopup::Transfer()
{
    const int moved = _items->Transfer(GetPayload().slot, GetOther());
    const bool isRestLeft = _items->FindStack(GetPayload().slot) != nullptr;
    const Refusal full = isRestLeft ? SayFull(GetOther()) : Refusal();
    return moved > 0 ? Refusal() : full;
}

Refusal ItemInfoPopup::TakeOff()
{
    const auto stacks = _items->GetStacks(ItemContainerType::Saddlebag);
    const auto free = std::ranges::find_if(stacks, &ItemStack::IsEmpty);
    if (free == stacks.end())
        return SayFull(ItemContainerType::Saddlebag);
    return _equipment->Unequip(GetInfo().item->itemSpecificType,
                               {ItemContainerType::Saddlebag, static_cast<int>(free - stacks.begin())});
}

// --- the others

void ItemInfoPopup::AskToDiscard()
{
    const auto discard = [plate = Ref<ItemInfoPopup>(this)] {
        if (plate && plate->_uses->Discard(plate->GetPayload().slot).IsOk())
            plate->Hide();
    };
    _events->Ask(OpenPopup(ConfirmationPopupPayload{std::string(_texts->Get("CONFIRMATION_DISCARD_ITEM_BODY")),
                                                    std::string(_texts->Get("STR_DISCARD")), discard}));
}

void ItemInfoPopup::Split()
{
    if (_items->Split(GetPayload().slot))
        Hide();
    else
        Tell(*_events, {RefusalReason::NoRoom, "TOAST_CONTAINER_FULL"});
}

void ItemInfoPopup::Upgrade()
{
    if (IsWorn())
        _upgrades->Upgrade(GetInfo().item->itemSpecificType);
    else
        _upgrades->Upgrade(GetPayload().slot);
}

void ItemInfoPopup::ShowUpgrade()
{
    Setup();
    _hops.resize(_raised.size());
    for (std::size_t i = 0; i < _raised.size(); ++i)
        Hop(_hops[i], *_tweens, *this, *_raised[i], 0.3f, 2, 0.5f);
    _sparks->Play("Burst");
}
