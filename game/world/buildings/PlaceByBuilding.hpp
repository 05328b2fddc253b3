// Moves its object once a building has reached a level: whoever comes home to the large house arrives before its
// gateway, and sees all of it.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/Component.hpp"
#include "game/contracts/Home.hpp"

class BuildingsService;

class PlaceByBuilding : public Component
{
public:
    static void Describe(Fields<PlaceByBuilding>& fields);

protected:
    void Awake() override;

private:
    void Move();

    Needed<const BuildingsService> _buildings;
    Needed<EventManager> _events;
    BuildingId _building = BuildingId::None;
    int _level = 1;
    Vector2 _place{0};
};
