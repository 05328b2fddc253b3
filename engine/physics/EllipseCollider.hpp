// Touches whoever comes to the EllipseLine on its object: the line itself, or all that it surrounds. Follows its
// changes.
#pragma once

#include "engine/physics/ColliderShapes.hpp"

class EllipseCollider : public PolygonCollider
{
public:
    static void Describe(Fields<EllipseCollider>& fields);

    void SetFilled(bool isFilled);

protected:
    void Awake() override { FollowLine(); }
    void Update() override { FollowLine(); }

private:
    void FollowLine();

    bool _isFilled = false;
    float _width = 0;
    std::vector<Vector2> _points; // those of the line that it has the shape of
};
