// One of the hero's two bodies: on foot, or in the saddle of his horse. Only one is shown.
#pragma once

#include "game/actors/EntityVisuals.hpp"
#include "game/contracts/ids/ItemIds.hpp"

class IStatsService;
class StaminaController;
class StatusEffectsService;
class TrailhandGatherController;
class TrailhandLassoController;
class TrailhandWeaponController;
struct WeaponRow;

class TrailhandVisuals : public EntityVisuals
{
public:
    void SetActive(bool isActive) { GetObject().SetActive(isActive); }
    // Where the lasso leaves his hand.
    Vector2 GetHandPosition() const;
    // Where ropes are tied: to the saddle horn, or held by who walks.
    Vector2 GetRopePosition() const;
    Vector2 GetHatPosition() const;

    Signal<> staminaDepletedAnimationFinished;
    Signal<> meleeAttackAnimationFinished;

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void LateUpdate() override;
    // His deeds say where he looks.
    void UpdateLookDirection() override {}

private:
    void OnLassoSpinStateChanged(bool isSpinning);
    void OnAttacked(const WeaponRow& weapon);
    void OnToolAtWorkChanged(ItemSpecificType tool);
    void OnExhausted();

    Needed<TrailhandLassoController> _lasso;
    Needed<TrailhandWeaponController> _weapons;
    Needed<TrailhandGatherController> _gathering;
    Needed<StaminaController> _stamina;
    Needed<const StatusEffectsService> _effects;
    Needed<const IStatsService> _stats;
};
