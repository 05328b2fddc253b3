#include "game/meta/guidance/NearestTarget.hpp"

#include "engine/paths/PathGrid.hpp"
#include "engine/scene/GameObject.hpp"

GameObject* FindNearestTarget(std::vector<TargetCandidate> candidates, Vector2 from, const PathGrid& ways,
                              const GameObject* current)
{
    // By how much another one has to be nearer: a third, and more than what he can see from where he is.
    static constexpr float Part = 1 / 3.0f, Least = 8;
    std::ranges::stable_sort(candidates, {}, [from, current](const TargetCandidate& candidate) {
        const float distance = glm::distance(candidate.object->GetPosition(), from);
        return std::pair(candidate.isLastResort,
                         candidate.object == current ? distance - std::max(distance * Part, Least) : distance);
    });
    const auto best = std::ranges::find_if(candidates, [&](const TargetCandidate& candidate) {
        return candidate.isUsable && ways.AreConnected(from, candidate.object->GetPosition());
    });
    return best != candidates.end() ? best->object : candidates.empty() ? nullptr : candidates.front().object;
}
