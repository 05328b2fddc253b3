// A building of a level that the player raises: it shows the look of the level it stands at, and is used by a button
// that opens its window. What a kind adds is a component beside it (CattleYard), or stands in its looks: an outpost
// that is repaired has a place to arrive, a broken bridge a wall.
//
//     { "from": "building-gate", "at": [58, 16.8],
//       "components": { "UpgradeableBuilding": { "building": "GatePrairies1_1" } } }
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Promise.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/Home.hpp"

class BuildingsService;
class Feedbacks;
class GameplayManagementService;
class IAddressablesService;
class LevelLoadingService;
class ManualInteractable;

// On the root of a look, where it wants something of its building.
class BuildingUpgrade : public Component
{
public:
    static void Describe(Fields<BuildingUpgrade>& fields);

    // Where sign, lock and money stand, from the middle of its foot.
    Vector2 GetOverhead() const { return _overhead; }
    // Null where nobody drives cattle in.
    GameObject* GetGateway() const { return _gateway.Get(); }

private:
    Vector2 _overhead{0, 3};
    Ref<GameObject> _gateway;
};

class UpgradeableBuilding : public Component
{
public:
    static void Describe(Fields<UpgradeableBuilding>& fields);

    BuildingId GetBuildingId() const { return _building; }

    // The look that stands there. Null until the first one does.
    GameObject* GetLook() const { return _look.Get(); }
    Signal<> lookChanged;

protected:
    void Awake() override;

private:
    void OnUpgraded(const BuildingUpgradedEvent& event);
    Promise<> Appear();
    Promise<> Grow();
    Promise<> ShowLook(std::string look);
    void Replace(const std::string& look);
    void UpdateInteractable();
    void Use();

    Needed<BuildingsService> _buildings;
    Needed<IAddressablesService> _assets;
    Needed<Templates> _templates;
    Needed<LevelLoadingService> _levels;
    Needed<GameplayManagementService> _gameplay;
    Needed<Feedbacks> _feedbacks;
    Needed<EventManager> _events;

    BuildingId _building = BuildingId::None;
    TemplateName _otherwise; // stands there if the balance names no look that there is
    Ref<GameObject> _cameraTarget;
    Ref<ManualInteractable> _place;
    Ref<GameObject> _overhead;

    std::string _lookName;
    Ref<GameObject> _look;
};
