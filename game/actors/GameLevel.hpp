// The root of every level: where it lies, how far it reaches, and the grid that its creatures find their ways on.
#pragma once

#include "engine/physics/ColliderShapes.hpp"
#include "game/actors/LandLight.hpp"
#include "game/contracts/ids/WorldIds.hpp"

class PathFinder;
class PathGrid;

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
    // What is solid of that object came, or is about to go: the ways know of it before the next frame.
    void UpdatePaths(const GameObject& part);

protected:
    void LateUpdate() override;

private:
    void FreePassages(PathGrid& grid) const;

    Needed<PathFinder> _paths;
    BiomeId _biomeId = BiomeId::None;
    Rect _levelBounds;
    LandLight _light;
    float _cellSize = 0.5f; // of the grid
    std::vector<Rect> _changed;
};
