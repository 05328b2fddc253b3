#include "engine/render/CullingGroup.hpp"

std::size_t CullingGroup::Add(Vector2 centre, float radius)
{
    _circles.push_back({centre, radius, false});
    return _circles.size() - 1;
}

void CullingGroup::Remove(std::size_t index)
{
    _circles[index] = _circles.back();
    _circles.pop_back();
}

void CullingGroup::Update(const Rect& shown)
{
    for (std::size_t i = 0; i < _circles.size(); ++i)
    {
        Circle& circle = _circles[i];
        const Vector2 nearest = glm::clamp(circle.centre, shown.min, shown.max);
        const Vector2 beyond = circle.centre - nearest;
        const bool isSeen = glm::dot(beyond, beyond) <= circle.radius * circle.radius;
        if (isSeen == circle.isSeen)
            continue;
        circle.isSeen = isSeen;
        changed.Notify(i, isSeen);
    }
}
