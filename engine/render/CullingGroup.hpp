// Watches circles in the world, and says when one comes into view or leaves it: creatures that nobody sees can sleep.
#pragma once

#include "engine/base/Geometry.hpp"
#include "engine/base/Signal.hpp"

class CullingGroup
{
public:
    // Which circle, and whether it is seen now.
    Signal<std::size_t, bool> changed;

    // Gives its number. It counts as not seen until the next Update.
    std::size_t Add(Vector2 centre, float radius);
    void SetCentre(std::size_t index, Vector2 centre) { _circles[index].centre = centre; }
    // The last circle takes over its number.
    void Remove(std::size_t index);

    std::size_t GetCount() const { return _circles.size(); }
    bool IsSeen(std::size_t index) const { return _circles[index].isSeen; }

    // Once a frame, with the part of the world that is shown. Listeners may add and remove circles.
    void Update(const Rect& shown);

private:
    struct Circle
    {
        Vector2 centre;
        float radius;
        bool isSeen;
    };
    std::vector<Circle> _circles;
};
