#include "game/actors/GameLevel.hpp"

#include "engine/base/Fields.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/Scene.hpp"
#include "game/actors/Passage.hpp"
#include "game/actors/PhysicsLayers.hpp"

namespace
{
// Room for the body of a cow.
constexpr float Clearance = 0.45f;
constexpr LayerMask Solid = MaskOf(PhysicsLayers::Obstacles, PhysicsLayers::Water);
} // namespace

void GameLevel::Describe(Fields<GameLevel>& fields)
{
    fields.Add<&GameLevel::_biomeId>("biome");
    fields.Add<&GameLevel::_levelBounds>("bounds");
    fields.Add<&GameLevel::_light>("light");
    fields.Add<&GameLevel::_cellSize>("cellSize", AtLeast(0.1));
}

const std::string& GameLevel::GetLevelName() const
{
    return GetObject().GetScene().GetName();
}

void GameLevel::BuildPaths()
{
    PathGrid grid(_levelBounds, _cellSize);
    grid.BlockScenery(GetWorld(), Solid, Clearance);
    FreePassages(grid);
    _paths->SetGrid(std::move(grid));
}

void GameLevel::FreePassages(PathGrid& grid) const
{
    GetWorld().ForEach<Passage>([&](const Passage& passage) { grid.Free(passage.GetLine()); });
}

void GameLevel::UpdatePaths(const GameObject& part)
{
    for (const Collider* const collider : part.FindAllInChildren<Collider>(Search::All))
        if (!collider->IsTrigger())
            _changed.push_back(collider->GetBounds().Grown(Clearance));
}

// All at once: a land begins with hundreds of trees and rocks.
void GameLevel::LateUpdate()
{
    if (_changed.empty())
        return;
    _paths->GetGrid().Renew(GetWorld(), Solid, Clearance, std::exchange(_changed, {}));
    FreePassages(_paths->GetGrid());
}
