// The pocket: the first slots of the saddlebag, always within reach. A tap eats what lies there, puts it on or drops
// it. It slides in with the first thing that the player finds, and points at food while he is badly hurt, until he has
// learned to eat, and while his mission is to eat.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Refreshing.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/Items.hpp"
#include "game/contracts/Journey.hpp"
#include "game/playerdata/record/ItemStack.hpp"
#include "game/ui/UiArrowHint.hpp"

class Button;
class EquipmentService;
class GameplayManagementService;
class ItemStackDisplay;
class ItemUseService;
class ItemsService;
class Localization;
class SaddlebagService;
class Templates;
struct ProgressionData;

// Slid in for the first time; what was found lies in it.
struct SaddlebagIntroducedEvent
{
};

class SaddlebagItemSlot : public Component
{
public:
    static void Describe(Fields<SaddlebagItemSlot>& fields);

    Signal<int> tapped;

    void Setup(int index) { _index = index; }
    void Show(const ItemStack* stack, bool isAnimated);
    void SetHinted(bool isHinted) { _arrow->SetShown(isHinted); }

protected:
    void Awake() override;

private:
    void OnTapped() { tapped.Notify(_index); }
    void Leave(bool isAnimated);

    Needed<Tweens> _tweens;
    Ref<ItemStackDisplay> _display;
    Ref<GameObject> _picture;
    Ref<Button> _button;
    Ref<UiArrowHint> _arrow;
    int _index = 0;
    ItemStack _stack;
    Tween _motion; // it comes, changes or goes
};

class SaddlebagUI : public Refreshing<>
{
protected:
    void Awake() override;
    void Update() override;
    void Refresh() override { ShowItems(true); }

private:
    void OnAssigned(const ItemAssignedEvent& event);
    void OnFeatureShown(const FeatureShownEvent& event);
    void Arrive();
    void ShowItems(bool isAnimated);
    void Use(int index);
    void OnConsumed(const ItemConsumedEvent& event);
    int FindFoodToHint() const;

    Needed<SaddlebagService> _saddlebag;
    Needed<ItemsService> _items;
    Needed<ItemUseService> _uses;
    Needed<EquipmentService> _equipment;
    Needed<IFeatures> _features;
    Needed<GameplayManagementService> _gameplay;
    Needed<const IPlayerJourney> _journey;
    Needed<ProgressionData> _record;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;
    Needed<DelayedCalls> _calls;
    Needed<Templates> _templates;

    std::vector<Ref<SaddlebagItemSlot>> _slots;
    bool _isHere = false;     // its slots show what lies in them
    bool _isTeaching = false; // an arrow points at food
};
