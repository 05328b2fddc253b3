#include "game/meta/guidance/NearestTarget.hpp"

#include "engine/paths/PathGrid.hpp"
#include "engine/scene/GameObject.hpp"

GameObject* FindNearestTarget(std::vector<TargetCandidate> candidates, Vector2 from, const PathGrid& ways,
                              const GameObject* current)
{
    constexpr float Loyalty = 0.5f; // another one has to be nearer by a third
    std::ranges::stable_sort(candidates, {}, [from, current](const TargetCandidate& candidate) {
        const Vector2 way = candidate.object->GetPosition() - from;
        return glm::dot(way, way) * (candidate.object == current ? Loyalty : 1);
    });
    const auto best = std::ranges::find_if(candidates, [&](const TargetCandidate& candidate) {
        return candidate.isUsable && ways.AreConnected(from, candidate.object->GetPosition());
    });
    return best != candidates.end() ? best->object : candidates.empty() ? nullptr : candidates.front().object;
}
