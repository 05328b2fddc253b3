// What the hero wears on the equipment's screen: a slot for each kind, himself dressed in it, and how good it all is.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/ui/widgets/Draggable.hpp"
#include "game/contracts/Items.hpp"
#include "game/screens/items/UIItemSlot.hpp"

class EquipmentService;
class UiImage;
class UiParticles;
class UiText;

class EquipmentSlotDisplay : public UIItemSlot
{
public:
    static void Describe(Fields<EquipmentSlotDisplay>& fields);

    ItemSpecificType GetSlotType() const { return _slotType; }
    ItemStack GetRecord() const override;
    bool IsWorn() const override { return true; }

protected:
    void Awake() override;

private:
    void OnTapped(UIItemSlot&);

    Needed<EquipmentService> _equipment;
    Needed<EventManager> _events;
    ItemSpecificType _slotType = ItemSpecificType::None;
};

// What is dropped anywhere on it is put on.
class EquipmentDisplay : public UiPart, public IDropTarget
{
public:
    static void Describe(Fields<EquipmentDisplay>& fields);

    void OnDrop(Draggable& dropped, const PointerEvent& event) override;

protected:
    void Awake() override;

private:
    void OnChanged() { ShowGearScore(true); }
    void ShowGearScore(bool isAnimated);

    Needed<EquipmentService> _equipment;
    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    Ref<UiText> _gearScore;
    int _shownScore = 0;
    Tween _punch;
};

// The hero as he is dressed. What he does not wear is as the template has it.
class EquipmentTrailhandDisplay : public Component
{
public:
    static void Describe(Fields<EquipmentTrailhandDisplay>& fields);

protected:
    void Awake() override;

private:
    void OnConsumed(const ItemConsumedEvent&);
    void Dress();
    void Show(const std::vector<Ref<UiImage>>& parts, ItemSpecificType slot, const char* part) const;

    Needed<EquipmentService> _equipment;
    Needed<EventManager> _events;
    Needed<const ItemsService> _items;
    Ref<UiParticles> _hearts; // when it does him good
    std::vector<Ref<UiImage>> _hat, _jacketBody, _jacketArms, _bootsFront, _bootsBack;
};
