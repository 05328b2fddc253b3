// The bag beside the pocket: it opens the equipment. A red dot says that something can be raised by a level; an arrow,
// that there is something to learn there.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Refreshing.hpp"
#include "game/contracts/Hud.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/Journey.hpp"
#include "game/contracts/NewFeedback.hpp"

class Button;
class IFeatures;
class ItemUpgradesService;
class ItemsService;
class RewardService;
class SaddlebagService;
class UiArrowHint;
class UiImage;
struct EquipmentData;
struct SaddlebagIntroducedEvent;

class EquipmentUIButton : public Refreshing<>
{
public:
    static void Describe(Fields<EquipmentUIButton>& fields);

protected:
    void Awake() override;
    void Refresh() override;

private:
    void OnAssigned(const ItemAssignedEvent& event);
    void OnAutoEquipped(const ItemAutoEquippedEvent& event);
    void OnPresented(const NewFeedbackFinishedEvent& event);
    void OnSaddlebagIntroduced(const SaddlebagIntroducedEvent&) { _hidden.Release(); }
    bool IsPresented(ItemId itemId) const;
    void Hop();
    void Open();
    bool IsIntroducingFreeSlot() const;
    bool IsIntroducingEquipment() const;
    bool IsIntroducingMeal() const;

    Needed<ItemsService> _items;
    Needed<ItemUpgradesService> _upgrades;
    Needed<RewardService> _rewards;
    Needed<const SaddlebagService> _saddlebag;
    Needed<const IPlayerJourney> _journey;
    Needed<const EquipmentData> _record;
    Needed<IFeatures> _features;
    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    Ref<Button> _button;
    Ref<UiImage> _picture;
    Ref<GameObject> _ready;
    Ref<UiArrowHint> _arrow;
    Hold _hidden; // until the saddlebag is introduced
    Tween _punch;
};
