// Those who are out for the hero or his herd. Killing one that he has hurt himself teaches him something.
#pragma once

#include "game/creatures/NonPlayerEntity.hpp"

class HostileEntity : public NonPlayerEntity
{
public:
    void Kill(Component* source) override;
};

// Wolves, bears, snakes and worse.
class PredatorEntity : public HostileEntity
{
public:
    EntityType GetEntityType() const override { return EntityType::Predator; }
    int GetChargeColliderLayer() const override;
};

// Outlaws and their bosses.
class EnemyEntity : public HostileEntity
{
public:
    EntityType GetEntityType() const override { return EntityType::Enemy; }
    int GetChargeColliderLayer() const override;
};
