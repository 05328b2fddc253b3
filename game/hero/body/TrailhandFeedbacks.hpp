// What is heard and seen of the hero's state: healed, out of breath, dressed, fed, cold.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/StatusEffects.hpp"

class Clocks;
class Feedbacks;
class StaminaController;
class TrailhandStateController;
struct EquipmentChangedEvent;
struct ItemConsumedEvent;
struct StatusEffectStateChangedEvent;

class TrailhandFeedbacks : public Component
{
public:
    static void Describe(Fields<TrailhandFeedbacks>& fields);

protected:
    void Awake() override;
    void Update() override;

private:
    void Play(const NameIn<Feedbacks>& feedback);
    void OnConsumed(const ItemConsumedEvent&) { Play("consumed"); }
    void OnEquipmentChanged(const EquipmentChangedEvent& event);
    void OnEffect(const StatusEffectStateChangedEvent& event);
    void OnThreshold(const StatusEffectThresholdStateChangedEvent& event);

    Needed<StaminaController> _stamina;
    Needed<TrailhandStateController> _state;
    Needed<Feedbacks> _feedbacks;
    Needed<const Clocks> _clocks;
    Needed<EventManager> _events;
    Colour _frostbiteFlashColour{0, 1, 1, 1};
    float _flashTime = 2;
    bool _isFrostbiteOverThreshold = false;
    double _lastFlash = -1000;
};
