#include "game/screens/items/EquipmentDisplay.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Hop.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiParticles.hpp"
#include "engine/ui/UiText.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/ItemPopups.hpp"
#include "game/contracts/Popups.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/screens/items/ItemContainerDisplay.hpp"
#include "game/screens/items/UIItemSlot.hpp"

void EquipmentSlotDisplay::Describe(Fields<EquipmentSlotDisplay>& fields)
{
    fields.Add<&EquipmentSlotDisplay::_slotType>("slot");
}

void EquipmentSlotDisplay::Awake()
{
    Refresh(false);
    tapped.AddListener<&EquipmentSlotDisplay::OnTapped>(this);
}

ItemStack EquipmentSlotDisplay::GetRecord() const
{
    const ItemStack* const stack = _equipment->FindStack(_slotType);
    return stack ? *stack : ItemStack();
}

void EquipmentSlotDisplay::OnTapped(UIItemSlot&)
{
    _events->Ask(OpenPopup(ItemInfoPopupPayload{GetStack().itemId, ItemInfoPopupMainAction::Unequip}));
}

// --- the whole

void EquipmentDisplay::Describe(Fields<EquipmentDisplay>& fields)
{
    fields.Add<&EquipmentDisplay::_gearScore>("gearScore");
}

void EquipmentDisplay::Awake()
{
    ShowGearScore(false);
    ListenTo<EquipmentChangedEvent, EquipmentUpgradedEvent>(*_events, *this, &EquipmentDisplay::OnChanged);
}

void EquipmentDisplay::OnDrop(Draggable& dropped, const PointerEvent&)
{
    GameObject* const home = dropped.GetHome();
    const auto* const from = home ? home->Find<ItemContainerSlot>() : nullptr;
    if (!from)
        return;
    // One of the same kind may be better than what he wears.
    const ItemStack chosen = from->GetStack();
    const auto isAlike = [&chosen](const EquipmentSlotDisplay* slot) {
        return slot->GetStack().itemId == chosen.itemId && slot->GetStack().level == chosen.level;
    };
    if (std::ranges::none_of(GetObject().FindAllInChildren<EquipmentSlotDisplay>(), isAlike))
        _equipment->Equip(from->GetPlace());
}

void EquipmentDisplay::ShowGearScore(bool isAnimated)
{
    const int before = std::exchange(_shownScore, _equipment->GetGearScore());
    _gearScore->SetText(std::to_string(_shownScore));
    if (!isAnimated || _shownScore == before)
        return;
    Hop(_punch, *_tweens, *this, _gearScore->GetObject(), 0.5f, 2, 0.4f);
}

// --- the hero

void EquipmentTrailhandDisplay::Describe(Fields<EquipmentTrailhandDisplay>& fields)
{
    fields.Add<&EquipmentTrailhandDisplay::_hearts>("hearts");
    fields.Add<&EquipmentTrailhandDisplay::_hat>("hat");
    fields.Add<&EquipmentTrailhandDisplay::_jacketBody>("jacketBody");
    fields.Add<&EquipmentTrailhandDisplay::_jacketArms>("jacketArms");
    fields.Add<&EquipmentTrailhandDisplay::_bootsFront>("bootsFront");
    fields.Add<&EquipmentTrailhandDisplay::_bootsBack>("bootsBack");
}

void EquipmentTrailhandDisplay::Awake()
{
    Dress();
    ListenTo<EquipmentChangedEvent>(*_events, *this, &EquipmentTrailhandDisplay::Dress);
    _events->AddListener<&EquipmentTrailhandDisplay::OnConsumed>(this);
}

void EquipmentTrailhandDisplay::OnConsumed(const ItemConsumedEvent& event)
{
    if (const ItemInfo info = _items->GetInfo(event.itemId); info.consumable && info.consumable->health > 0)
        _hearts->Play();
}

void EquipmentTrailhandDisplay::Dress()
{
    for (const Ref<UiImage>& hat : _hat)
        hat->GetObject().SetActive(_equipment->FindStack(ItemSpecificType::Hat) != nullptr);
    Show(_hat, ItemSpecificType::Hat, "_UI");
    Show(_jacketBody, ItemSpecificType::Jacket, "_Body_UI");
    Show(_jacketArms, ItemSpecificType::Jacket, "_Arm_UI");
    Show(_bootsFront, ItemSpecificType::Boots, "_LegA_UI");
    Show(_bootsBack, ItemSpecificType::Boots, "_LegB_UI");
}

void EquipmentTrailhandDisplay::Show(const std::vector<Ref<UiImage>>& parts, ItemSpecificType slot,
                                     const char* part) const
{
    // The first of each kind is what he wears when he wears nothing.
    const ItemStack* const worn = _equipment->FindStack(slot);
    const std::string name(worn ? NameOf(worn->itemId) : NameOf(slot));
    for (const Ref<UiImage>& image : parts)
        image->SetSprite(name + (worn ? "" : "0") + part);
}
