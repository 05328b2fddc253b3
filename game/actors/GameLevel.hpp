// The root of every level: where it lies, how far it reaches, and the grid that its creatures find their ways on.
#pragma once

#include "engine/physics/ColliderShapes.hpp"
#include "game/actors/LandLight.hpp"
#include "game/contracts/ids/WorldIds.hpp"

class PathFinder;

class GameLevel : public Component
{
public:
    static void Describe(Fields<GameLevel>& fields);

    BiomeId GetBiomeId() const { return _biomeId; }
    const std::string& GetLevelName() const;
    // The part of the world that can be played in.
    const Rect& GetLevelBounds() const { return _levelBounds; }

    const LandLight& GetLight() const { return _light; }

    // Once all of the scenery stands.
    void BuildPaths();
    // Something solid came, went or changed there.
    void UpdatePaths(const Rect& part);

private:
    Needed<PathFinder> _paths;
    BiomeId _biomeId = BiomeId::None;
    Rect _levelBounds;
    LandLight _light;
    float _cellSize = 0.5f; // of the grid
};
