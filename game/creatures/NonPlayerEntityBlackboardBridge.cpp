#include "game/creatures/NonPlayerEntityBlackboardBridge.hpp"
#include "game/config/rows/CreatureRows.hpp"

void NonPlayerEntityBlackboardBridge::Construct(NonPlayerEntity& creature, BehaviourTree& behaviours)
{
    _creature = &creature;
    _behaviours = &behaviours;
}

void NonPlayerEntityBlackboardBridge::Start()
{
    const CreatureRow& row = _creature->GetSettings();
    Blackboard& board = _behaviours->GetBlackboard();
    const auto scaled = [this](int value) {
        return _creature->GetScaledSetting(value);
    };
    board.Set("CalmTimeMin", row.calmTimeMin);
    board.Set("CalmTimeMax", row.calmTimeMax);
    board.Set("CalmMovementRadius", row.calmMovementRadius);
    board.Set("CalmSpeed", row.calmSpeed);
    board.Set("EatTimeMin", row.eatTimeMin);
    board.Set("EatTimeMax", row.eatTimeMax);
    board.Set("RunSpeed", row.runSpeed);
    board.Set("RunSpeedMax", row.runSpeedMax);
    board.Set("RunAcceleration", row.runAcceleration);
    board.Set("RunMaxRadius", row.runMaxRadius);
    board.Set("ChargeSpeed", row.chargeSpeed);
    board.Set("ChargeTime", row.chargeTime);
    board.Set("ChargeDamage", scaled(row.chargeDamage));
    board.Set("ChargeKnockbackSettings", row.chargeKnockbackSettings);
    board.Set("ChargeSelfKnockbackSettings", row.chargeSelfKnockbackSettings);
    board.Set("TimeToBurrow", row.timeToBurrow);
    board.Set("HuntingSpeed", row.huntingSpeed);
    board.Set("HuntingTargetDistance", row.huntingTargetDistance);
    board.Set("AttackDistance", row.attackDistance);
    board.Set("AreaAttackRange", row.areaAttackRange);
    board.Set("AreaAttackAngle", row.areaAttackAngle);
    board.Set("AttackDamage", scaled(row.attackDamage));
    board.Set("AttackCooldown", row.attackCooldown);
    board.Set("AttackKnockbackSettings", row.attackKnockbackSettings);
    board.Set("RangeAttackDamage", scaled(row.rangeAttackDamage));
    board.Set("RangeBursts", row.rangeBursts);
    board.Set("RangeTimeBetweenBursts", row.rangeTimeBetweenBursts);
    board.Set("RangeProjectilesPerBurst", row.rangeProjectilesPerBurst);
    board.Set("RangeBurstAngle", row.rangeBurstAngle);
    board.Set("RangeRandomSpreadAngle", row.rangeRandomSpreadAngle);
    board.Set("RangeProjectileId", row.rangeProjectileId);
    board.Set("RangeProjectileSpeed", row.rangeProjectileSpeed);
    board.Set("RangeProjectileMaxDistance", row.rangeProjectileMaxDistance);
    board.Set("RangeAttackCooldown", row.rangeAttackCooldown);
    board.Set("RangeKnockbackSettings", row.rangeKnockbackSettings);
    board.Set("RangeSelfKnockbackSettings", row.rangeSelfKnockbackSettings);
    board.Set("StompScale", row.stompScale);
    board.Set("StompDamage", scaled(row.stompDamage));
    board.Set("UnburrowSightRadius", row.unburrowSightRadius);
    board.Set("SensorSightRadius", row.sensorSightRadius);
}
