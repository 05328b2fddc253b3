// The hero.
#pragma once

#include "game/levels/entities/Entity.hpp"

class GameplayManagementService;

class TrailhandEntity : public Entity
{
public:
    void Construct(GameplayManagementService& gameplay) { _gameplay = &gameplay; }

    EntityType GetEntityType() const override { return EntityType::Trailhand; }

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    GameplayManagementService* _gameplay = nullptr;
};
