#include "game/hud/belongings/SaddlebagUI.hpp"

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/hero/Meals.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemUseService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"
#include "game/ui/ItemStackDisplay.hpp"

namespace
{
constexpr float SlideTime = 0.75f;
}

void SaddlebagItemSlot::Describe(Fields<SaddlebagItemSlot>& fields)
{
    fields.Add<&SaddlebagItemSlot::_display>("display");
    fields.Add<&SaddlebagItemSlot::_picture>("picture");
    fields.Add<&SaddlebagItemSlot::_button>("button");
    fields.Add<&SaddlebagItemSlot::_arrow>("arrow");
}

void SaddlebagItemSlot::Awake()
{
    _display->Clear();
    _button->tapped.AddListener<&SaddlebagItemSlot::OnTapped>(this);
}

void SaddlebagItemSlot::Show(const ItemStack* stack, bool isAnimated)
{
    const ItemStack now = stack ? *stack : ItemStack();
    if (std::exchange(_stack, now) == now)
        return;
    _motion.Complete();
    if (now.IsEmpty())
        return Leave(isAnimated);
    _display->SetupVisuals(now.itemId, now.amount);
    if (isAnimated)
        _motion = _tweens->Play(*this, PunchScale(*_picture, Vector2(0.4f), 3), 0.35f, Ease::Linear).On(Clock::Frame);
}

void SaddlebagItemSlot::Leave(bool isAnimated)
{
    _display->SetAmount(0);
    _motion = _tweens->Play(*this, ScaleTo(*_picture, 0), 0.2f, Ease::InBack).On(Clock::Frame).Then([this] {
        _display->Clear();
        _picture->SetLocalScale(Vector2(1));
    });
    if (!isAnimated)
        _motion.Complete();
}

// --- the pocket

void SaddlebagUI::Awake()
{
    for (int index = 0; index < _saddlebag->GetPocketCapacity(); ++index)
    {
        auto& slot = _templates->Create<SaddlebagItemSlot>("pocket", &GetObject());
        slot.GetObject().SetName("Pocket" + std::to_string(index + 1));
        slot.Setup(index);
        slot.tapped.AddListener<&SaddlebagUI::Use>(this);
        _slots.push_back(&slot);
        if (_items->FindStack({ItemContainerType::Saddlebag, index}))
            _features->Unlock(Feature::Saddlebag);
    }
    _isHere = _features->IsShown(Feature::Saddlebag);
    ShowItems(false);
    _events->AddListener<&SaddlebagUI::OnAssigned>(this);
    ListenTo<ItemRemovedEvent>(*_events, *this, &SaddlebagUI::NoteChange);
    _events->AddListener<&SaddlebagUI::OnConsumed>(this);
    _events->AddListener<&SaddlebagUI::OnFeatureShown>(this);
}

void SaddlebagUI::OnAssigned(const ItemAssignedEvent& event)
{
    NoteChange();
    if (event.slot.container == ItemContainerType::Saddlebag && event.slot.index < std::ssize(_slots))
        _features->Unlock(Feature::Saddlebag);
}

void SaddlebagUI::OnFeatureShown(const FeatureShownEvent& event)
{
    if (event.feature == Feature::Saddlebag)
        _calls->In(*this, Clock::Frame, SlideTime, [this] { Arrive(); });
}

void SaddlebagUI::Arrive()
{
    _isHere = true;
    ShowItems(true);
    _events->Raise(SaddlebagIntroducedEvent());
}

void SaddlebagUI::ShowItems(bool isAnimated)
{
    for (int index = 0; _isHere && index < std::ssize(_slots); ++index)
        _slots[static_cast<std::size_t>(index)]->Show(_items->FindStack({ItemContainerType::Saddlebag, index}),
                                                      isAnimated);
}

void SaddlebagUI::Update()
{
    const int food = FindFoodToHint();
    _isTeaching = food >= 0;
    for (int index = 0; index < std::ssize(_slots); ++index)
        _slots[static_cast<std::size_t>(index)]->SetHinted(index == food);
}

// He has learned it, wherever he ate it.
void SaddlebagUI::OnConsumed(const ItemConsumedEvent& event)
{
    if (_isTeaching && Heals(_items->GetInfo(event.itemId)))
        _record->wasMeatSteakIntroduced = true;
}

// -1 while there is nothing to teach.
int SaddlebagUI::FindFoodToHint() const
{
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    const bool isNeeded = !_record->wasMeatSteakIntroduced && hero && hero->IsAtCriticalHealth();
    if (!_isHere || !hero || !hero->IsAlive() || (!isNeeded && !IsAskedToEat(*_journey)))
        return -1;
    for (int index = 0; index < std::ssize(_slots); ++index)
        if (const ItemStack* const stack = _items->FindStack({ItemContainerType::Saddlebag, index});
            stack && Heals(_items->GetInfo(stack->itemId)))
            return index;
    return -1;
}

void SaddlebagUI::Use(int index)
{
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    const ItemSlot slot{ItemContainerType::Saddlebag, index};
    if (!hero || !hero->IsAlive() || !_items->FindStack(slot))
        return;
    if (const Refusal wasted = CanEnjoy(_items->GetInfo(_items->FindStack(slot)->itemId), hero, *_journey);
        !wasted.IsOk())
        return void(Tell(*_events, wasted));
    const bool isPutOn = !_uses->CanConsume(slot).IsOk() && _equipment->CanEquip(slot).IsOk();
    _saddlebag->Use(index);
    if (isPutOn)
        _events->Ask(ShowToastMessageEvent{
            "STR_GEAR_SCORE_VALUE", 0,
            _texts->Format("STR_GEAR_SCORE_VALUE", {std::to_string(_equipment->GetGearScore())})});
}
