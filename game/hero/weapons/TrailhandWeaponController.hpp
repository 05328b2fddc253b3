// The weapon in the hero's hand, the most urgent of his skills: it attacks by itself as soon as somebody is in reach
// who means him harm.
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "game/hero/ITrailhandSkill.hpp"
#include "game/hero/weapons/BaseAttackController.hpp"

class EntityDetector;
class EquipmentService;
class EventManager;
class MeleeAttackController;
class RangeAttackController;
struct EquipmentChangedEvent;

class TrailhandWeaponController : public Component, public ITrailhandSkill
{
public:
    static void Describe(Fields<TrailhandWeaponController>& fields);

    EntityDetector& GetDetector() const { return *_detector; }
    const IBindableProperty<bool>& GetIsReloading() const { return _isReloading; }
    Signal<float> reloadUpdated;
    Signal<const WeaponRow&> attacked;

    bool IsIdle() const override { return !_current || _current->IsIdle(); }
    bool IsBlocking() const override { return HasTarget(); }
    bool CanBeInterruptedBySkill(const ITrailhandSkill&) const override { return false; }
    bool TryPerform() override;
    void Interrupt() override {} // an attack runs to its end, if he lives

protected:
    void Awake() override;
    void OnEnable() override;
    void Start() override;
    void OnDisable() override;

private:
    bool HasTarget() const;
    void OnEquipmentChanged(const EquipmentChangedEvent& event);
    void SetupWeapon(bool isFirst);
    void PutAway();

    Needed<EquipmentService> _equipment;
    Needed<EventManager> _events;
    Needed<MeleeAttackController> _melee;
    Needed<RangeAttackController> _range;
    Ref<EntityDetector> _detector;
    BaseAttackController* _current = nullptr;
    BindableProperty<bool> _isReloading{false};
};
