// A point of the level that the world map knows by the name of its object. The map opens at the one nearest to the
// hero.
#pragma once

#include "engine/scene/GameObject.hpp"

class GameplayManagementService;

class LevelWorldMapTrailhandPosition : public Component
{
protected:
    void Awake() override;
    void OnDestroy() override;

private:
    Needed<GameplayManagementService> _gameplay;
};
