#include "game/meta/guidance/NearestTarget.hpp"

#include "engine/paths/PathGrid.hpp"
#include "engine/scene/GameObject.hpp"

GameObject* FindNearestTarget(std::vector<TargetCandidate> candidates, Vector2 from, const PathGrid& ways)
{
    std::ranges::stable_sort(candidates, {}, [from](const TargetCandidate& candidate) {
        const Vector2 way = candidate.object->GetPosition() - from;
        return glm::dot(way, way);
    });
    const auto best = std::ranges::find_if(candidates, [&](const TargetCandidate& candidate) {
        return candidate.isUsable && ways.AreConnected(from, candidate.object->GetPosition());
    });
    return best != candidates.end() ? best->object : candidates.empty() ? nullptr : candidates.front().object;
}
