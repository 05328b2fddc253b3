// A sign over a building that could be raised. It hops as soon as the player has all it takes.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Refreshing.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/Items.hpp"

class Animator;
class BuildingsService;
class UpgradeableBuilding;

class BuildingUpgradeSign : public Refreshing<>
{
public:
    static void Describe(Fields<BuildingUpgradeSign>& fields);

protected:
    void Awake() override;
    void Refresh() override;

private:
    Needed<BuildingsService> _buildings;
    Needed<EventManager> _events;
    Ref<UpgradeableBuilding> _building;
    Ref<GameObject> _sign;
    Ref<Animator> _animator;
};
