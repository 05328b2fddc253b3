#include "game/hero/weapons/TrailhandWeaponController.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/EntityDetector.hpp"
#include "game/config/rows/WeaponRows.hpp"
#include "game/contracts/Actors.hpp"
#include "game/hero/weapons/MeleeAttackController.hpp"
#include "game/hero/weapons/RangeAttackController.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"

void TrailhandWeaponController::Describe(Fields<TrailhandWeaponController>& fields)
{
    fields.Add<&TrailhandWeaponController::_detector>("detector");
}

void TrailhandWeaponController::Awake()
{
    for (BaseAttackController* const each :
         {static_cast<BaseAttackController*>(_range), static_cast<BaseAttackController*>(_melee)})
    {
        each->idleStarted.Listen(*this, [this] { ITrailhandSkill::idleStarted.Notify(*this); });
        each->attacked.Listen(*this, [this](const WeaponRow& weapon) { attacked.Notify(weapon); });
    }
    _range->reloadStarted.Listen(*this, [this] { _isReloading.SetValue(true); });
    _range->reloadUpdated.Listen(*this, [this](float part) { reloadUpdated.Notify(part); });
    _range->reloadFinished.Listen(*this, [this] { _isReloading.SetValue(false); });
    ListenTo<TrailhandKilledEvent>(*_events, *this, &TrailhandWeaponController::PutAway);
}

void TrailhandWeaponController::OnEnable()
{
    _events->AddListener<&TrailhandWeaponController::OnEquipmentChanged>(this);
}

void TrailhandWeaponController::OnDisable()
{
    _events->RemoveListener<&TrailhandWeaponController::OnEquipmentChanged>(this);
}

void TrailhandWeaponController::Start()
{
    SetupWeapon(true);
}

void TrailhandWeaponController::OnEquipmentChanged(const EquipmentChangedEvent& event)
{
    if (event.slot == ItemSpecificType::Weapon)
        SetupWeapon(false);
}

void TrailhandWeaponController::PutAway()
{
    if (BaseAttackController* const current = std::exchange(_current, nullptr))
        current->SetWeapon(nullptr, false);
}

// One that the balance does not know, or of no kind, attacks nobody.
void TrailhandWeaponController::SetupWeapon(bool isFirst)
{
    const WeaponRow* const weapon = _equipment->GetInfo(ItemSpecificType::Weapon).weapon;
    PutAway();
    _current = !weapon                                   ? nullptr
               : weapon->weaponType == WeaponType::Melee ? static_cast<BaseAttackController*>(_melee)
               : weapon->weaponType == WeaponType::Range ? &*_range
                                                         : nullptr;
    if (!_current)
        return;
    _detector->Setup(weapon->attackRadius);
    _current->SetWeapon(weapon, isFirst);
}

bool TrailhandWeaponController::HasTarget() const
{
    return _current && _current->HasTarget();
}

bool TrailhandWeaponController::TryPerform()
{
    if (!HasTarget() || !_current->IsIdle())
        return false;
    _current->Attack();
    return true;
}
