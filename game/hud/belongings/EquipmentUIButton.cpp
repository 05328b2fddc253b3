#include "game/hud/belongings/EquipmentUIButton.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Hop.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/contracts/Popups.hpp"
#include "game/hero/Meals.hpp"
#include "game/hud/belongings/SaddlebagUI.hpp"
#include "game/playerdata/items/ItemUpgradesService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/record/InventoryData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"
#include "game/ui/UiArrowHint.hpp"

void EquipmentUIButton::Describe(Fields<EquipmentUIButton>& fields)
{
    fields.Add<&EquipmentUIButton::_button>("button");
    fields.Add<&EquipmentUIButton::_picture>("picture");
    fields.Add<&EquipmentUIButton::_ready>("ready");
    fields.Add<&EquipmentUIButton::_arrow>("arrow");
}

void EquipmentUIButton::Awake()
{
    if (!_features->IsShown(Feature::Saddlebag))
        _hidden = HideHud(*_events, {HUDGroupId::Equipment});
    _button->tapped.AddListener<&EquipmentUIButton::Open>(this);
    _events->AddListener<&EquipmentUIButton::OnAssigned>(this);
    _events->AddListener<&EquipmentUIButton::OnAutoEquipped>(this);
    _events->AddListener<&EquipmentUIButton::OnPresented>(this);
    _events->AddListener<&EquipmentUIButton::OnSaddlebagIntroduced>(this);
    ListenTo<ItemRemovedEvent, ItemUpgradedEvent, ItemContainerUpgradedEvent, EquipmentChangedEvent,
             EquipmentUpgradedEvent, CurrencyChangedEvent, AbstractRewardAmountChangedEvent,
             PlayerJourneyMissionChangedEvent, PlayerTaskProgressEvent>(*_events, *this,
                                                                        &EquipmentUIButton::NoteChange);
}

// It hops when something comes in. What is presented to the player first comes in after that.
void EquipmentUIButton::OnAssigned(const ItemAssignedEvent& event)
{
    NoteChange();
    const bool isFound = event.type == ItemTransactionType::Assign || event.type == ItemTransactionType::Stack;
    if (event.slot.container == ItemContainerType::Saddlebag && isFound &&
        event.reason != ItemTransactionReason::Claim && !(event.isNew && IsPresented(event.itemId)))
        Hop();
}

void EquipmentUIButton::OnAutoEquipped(const ItemAutoEquippedEvent& event)
{
    if (!IsPresented(event.itemId))
        Hop();
}

void EquipmentUIButton::OnPresented(const NewFeedbackFinishedEvent& event)
{
    if (event.place == HUDGroupId::Equipment)
        Hop();
}

bool EquipmentUIButton::IsPresented(ItemId itemId) const
{
    const ItemInfo info = _items->GetInfo(itemId);
    return info && info.item->showNewFeedback;
}

void EquipmentUIButton::Hop()
{
    ::Hop(_punch, *_tweens, *this, _picture->GetObject(), 0.3f, 3, 0.3f);
}

void EquipmentUIButton::Open()
{
    _events->Ask(OpenPopup(EquipmentPopupPayload{IsIntroducingFreeSlot()}));
}

bool EquipmentUIButton::IsIntroducingFreeSlot() const
{
    return _record->paidSlotsBoughtAmount == 0 && !_rewards->Has(AbstractRewardId::SuperSaddlebag) &&
           _items->CountEmptySlots(ItemContainerType::Saddlebag) == 0;
}

bool EquipmentUIButton::IsIntroducingEquipment() const
{
    return !_record->wasItemEquipmentIntroduced &&
           std::ranges::any_of(_items->GetStacks(ItemContainerType::Saddlebag),
                               [this](const ItemStack& stack) { return _items->GetInfo(stack.itemId).IsEquipment(); });
}

// His mission is to eat, and nothing in the pocket heals.
bool EquipmentUIButton::IsIntroducingMeal() const
{
    const auto stacks = _items->GetStacks(ItemContainerType::Saddlebag);
    const auto food =
        std::ranges::find_if(stacks, [this](const ItemStack& stack) { return Heals(_items->GetInfo(stack.itemId)); });
    return IsAskedToEat(*_journey) && food != stacks.end() && food - stacks.begin() >= _saddlebag->GetPocketCapacity();
}

void EquipmentUIButton::Refresh()
{
    const bool isReady = _upgrades->CanUpgradeAny();
    const bool teachesUpgrade = isReady && !_record->wasItemUpgradeIntroduced;
    _ready->SetActive(isReady);
    _arrow->SetShown(teachesUpgrade || IsIntroducingEquipment() || IsIntroducingMeal() || IsIntroducingFreeSlot());
    _picture->SetSprite(_rewards->Has(AbstractRewardId::SuperSaddlebag) ? "SuperSaddlebag" : "icon-saddlebag");
}
