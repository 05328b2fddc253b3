#include "game/world/buildings/BuildingUnlock.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/IfThere.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/settings/CameraSettings.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/levels/Commands.hpp"
#include "game/progression/buildings/BuildingsService.hpp"
#include "game/ui/LockBadge.hpp"
#include "game/world/buildings/BuildingUpgradeSign.hpp"
#include "game/world/buildings/UpgradeableBuilding.hpp"

void BuildingUnlock::Describe(Fields<BuildingUnlock>& fields)
{
    fields.Add<&BuildingUnlock::_building>("building");
    fields.Add<&BuildingUnlock::_sign>("sign");
    fields.Add<&BuildingUnlock::_lock>("lock");
    fields.Add<&BuildingUnlock::_isLockHidden>("isLockHidden");
}

void BuildingUnlock::Start()
{
    _lock->SetLockedState(false, false);
    ListenTo<ProgressionLevelUpEvent>(*_events, *this, &BuildingUnlock::Review);
    _events->AddListener<&BuildingUnlock::OnUpgraded>(this);
    Review();
}

void BuildingUnlock::OnUpgraded(const BuildingUpgradedEvent& event)
{
    if (event.buildingId == _building->GetBuildingId())
        Review();
}

void BuildingUnlock::Review()
{
    const BuildingId building = _building->GetBuildingId();
    const BuildingUpgradeRow* const level = _buildings->FindCurrentLevel(building);
    if (!level || _isShown)
        return;
    const bool wasLocked = std::exchange(_isLocked, _buildings->IsBuildingUpgradeLocked(*level));
    const bool isToBeShown = _buildings->IsUnlockToBeShown(building);
    if (isToBeShown || (_isLocked && !_isLockHidden && _buildings->GetBuildingUpgrades(building) == 0))
    {
        _lock->Setup(level->levelLock);
        _lock->SetLockedState(true, false);
    }
    if (isToBeShown)
        Show().IgnoreErrors();
    else if (!_isLocked && (wasLocked || _buildings->IsBuildingAutoUpgradeable(building)))
        Unlock();
}

// It stays locked until the player looks at it.
Promise<> BuildingUnlock::Show()
{
    _isShown = true;
    const Promise<> turn = _attention->GetTurn(Attention::Camera);
    co_await turn;
    const Promise<> seen = _commands->ShowPlace(GetObject(), &CameraSettings::cameraSecondsPauseOnBuilding,
                                                IfThere<&BuildingUnlock::Unlock>(this));
    co_await seen;
}

void BuildingUnlock::Unlock()
{
    const BuildingId building = _building->GetBuildingId();
    _isShown = false;
    _lock->SetLockedState(false, true);
    _buildings->RememberUnlockShown(building);
    _sign->NoteChange();
    if (_buildings->IsBuildingAutoUpgradeable(building))
        return void(_buildings->Upgrade(building));
    _buildings->MarkBuildingUpgradeAsNew(building);
    _feedbacks->Play(*this, "building-unlocked", {.at = GetObject().GetPosition()});
}
