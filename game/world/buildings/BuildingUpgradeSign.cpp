#include "game/world/buildings/BuildingUpgradeSign.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/contracts/Refusal.hpp"
#include "game/progression/buildings/BuildingsService.hpp"
#include "game/world/buildings/UpgradeableBuilding.hpp"

void BuildingUpgradeSign::Describe(Fields<BuildingUpgradeSign>& fields)
{
    fields.Add<&BuildingUpgradeSign::_building>("building");
    fields.Add<&BuildingUpgradeSign::_sign>("sign");
    fields.Add<&BuildingUpgradeSign::_animator>("animator");
}

void BuildingUpgradeSign::Awake()
{
    ListenTo<CurrencyChangedEvent, ItemAssignedEvent, ItemRemovedEvent, ProgressionLevelUpEvent, BuildingUpgradedEvent>(
        *_events, *this, &BuildingUpgradeSign::NoteChange);
}

void BuildingUpgradeSign::Refresh()
{
    const BuildingId building = _building->GetBuildingId();
    const BuildingUpgradeRow* const level = _buildings->FindCurrentLevel(building);
    _sign->SetActive(level && !level->IsFree() && !_buildings->IsBuildingInMaxLevel(building) &&
                     !_buildings->IsBuildingUpgradeLocked(*level) && !_buildings->IsUnlockToBeShown(building));
    if (_sign->IsActiveSelf())
        _animator->SetBool("IsUpgradeReady", _buildings->CanUpgrade(building).IsOk());
}
