// Those who are out for the hero or his herd. Killing one that he has hurt himself teaches him something.
#pragma once

#include "game/creatures/NonPlayerEntity.hpp"

class HostileEntity : public NonPlayerEntity
{
public:
    static void Describe(Fields<HostileEntity>&);
    void Kill(Component* source) override;
};

// Wolves, bears, snakes and worse.
class PredatorEntity : public HostileEntity
{
public:
    static void Enter(ComponentTypes& types);
    static void Describe(Fields<PredatorEntity>&);
    EntityType GetEntityType() const override { return EntityType::Predator; }
    int GetChargeColliderLayer() const override;
};

// Outlaws and their bosses.
class EnemyEntity : public HostileEntity
{
public:
    static void Enter(ComponentTypes& types);
    static void Describe(Fields<EnemyEntity>&);
    EntityType GetEntityType() const override { return EntityType::Enemy; }
    int GetChargeColliderLayer() const override;
};
