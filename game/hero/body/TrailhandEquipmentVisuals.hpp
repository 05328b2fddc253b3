// Dresses one of the hero's bodies in what he wears, and gives it his tools and his weapon. Both bodies are dressed at
// any time, so that he never changes his clothes by mounting.
#pragma once

#include "engine/scene/GameObject.hpp"
#include "game/contracts/ids/ItemIds.hpp"

class EquipmentService;
class EventManager;
class Figure;
struct EquipmentChangedEvent;

class TrailhandEquipmentVisuals : public Component
{
public:
    static void Describe(Fields<TrailhandEquipmentVisuals>& fields);

protected:
    void Awake() override;

private:
    void OnEquipmentChanged(const EquipmentChangedEvent& event);
    void Dress(ItemSpecificType slot);

    Needed<EquipmentService> _equipment;
    Needed<EventManager> _events;
    Ref<Figure> _figure;
    bool _isRiding = false;
};
