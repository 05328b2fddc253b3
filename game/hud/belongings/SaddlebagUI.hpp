// The pocket: the first slots of the saddlebag, always within reach. A tap eats what lies there, puts it on or drops
// it. It slides in with the first thing that the player finds, and points at food while he is badly hurt, until he has
// learned to eat.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/Items.hpp"
#include "game/playerdata/record/ItemStack.hpp"

class Button;
class EquipmentService;
class GameplayManagementService;
class IPlayerDataService;
class ItemsService;
class ItemStackDisplay;
class ItemUseService;
class Localization;
class SaddlebagService;
class Templates;

// Slid in for the first time; what was found lies in it.
struct SaddlebagIntroducedEvent
{
};

class SaddlebagItemSlot : public Component
{
public:
    static void Describe(Fields<SaddlebagItemSlot>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(Tweens& tweens) { _tweens = &tweens; }

    Signal<int> tapped;

    void Setup(int index) { _index = index; }
    void Show(const ItemStack* stack, bool isAnimated);
    void SetHinted(bool isHinted) { _arrow->SetActive(isHinted); }

protected:
    void Awake() override;

private:
    void OnTapped() { tapped.Notify(_index); }
    void Leave(bool isAnimated);

    Tweens* _tweens = nullptr;
    Ref<ItemStackDisplay> _display;
    Ref<GameObject> _picture;
    Ref<Button> _button;
    Ref<GameObject> _arrow;
    int _index = 0;
    ItemStack _stack;
    Tween _motion; // it comes, changes or goes
};

class SaddlebagUI : public Component
{
public:
    static void Enter(ComponentTypes& types);
    void Construct(SaddlebagService& saddlebag, ItemsService& items, ItemUseService& uses, EquipmentService& equipment,
                   IFeatures& features, GameplayManagementService& gameplay, IPlayerDataService& record,
                   const Localization& texts, EventManager& events, DelayedCalls& calls, Templates& templates);

protected:
    void Awake() override;
    void Update() override;

private:
    void OnAssigned(const ItemAssignedEvent& event);
    void OnRemoved(const ItemRemovedEvent&) { _hasChanged = true; }
    void OnFeatureShown(const FeatureShownEvent& event);
    void Arrive();
    void Refresh(bool isAnimated);
    void Use(int index);
    void OnConsumed(const ItemConsumedEvent& event);
    bool Heals(ItemId itemId) const;
    int FindFoodToHint() const;

    SaddlebagService* _saddlebag = nullptr;
    ItemsService* _items = nullptr;
    ItemUseService* _uses = nullptr;
    EquipmentService* _equipment = nullptr;
    IFeatures* _features = nullptr;
    GameplayManagementService* _gameplay = nullptr;
    IPlayerDataService* _record = nullptr;
    const Localization* _texts = nullptr;
    EventManager* _events = nullptr;
    DelayedCalls* _calls = nullptr;
    Templates* _templates = nullptr;

    std::vector<Ref<SaddlebagItemSlot>> _slots;
    bool _isHere = false; // its slots show what lies in them
    bool _hasChanged = false;
    bool _isTeaching = false; // an arrow points at food
};
