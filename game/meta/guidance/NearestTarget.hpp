// Which of several things the player is best led to: the nearest that he can ride to and has the tool for. If there is
// none of that kind, the nearest.
#pragma once

#include "engine/base/Geometry.hpp"

#include <vector>

class GameObject;
class PathGrid;

struct TargetCandidate
{
    GameObject* object;
    bool isUsable = true;      // has he what it takes?
    bool isLastResort = false; // only if he can do nothing with any other, however far that is
};

// Null if there are none. Of two at one distance, the first. Whoever is led to the current one stays with it until
// another is clearly nearer, so that he isn't sent to and fro between two.
GameObject* FindNearestTarget(std::vector<TargetCandidate> candidates, Vector2 from, const PathGrid& ways,
                              const GameObject* current = nullptr);
