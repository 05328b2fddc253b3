// Keeps the Line on its object in the shape of an ellipse: the loop of a lasso, a ring on the ground.
#pragma once

#include "engine/base/Geometry.hpp"
#include "engine/scene/Component.hpp"

#include <vector>

class Line;

struct Ellipse
{
    Vector2 radius{1};
    float angle = 0; // in degrees, counter-clockwise

    // After that part of a full turn, counter-clockwise from its right end.
    Vector2 GetPoint(float part) const;
    std::vector<Vector2> GetPoints(int count) const;
};

class EllipseLine : public Component
{
public:
    static void Describe(Fields<EllipseLine>& fields);

    Vector2 GetRadius() const { return _radius; }
    void SetRadius(Vector2 radius);

    // In the world.
    Vector2 GetPoint(float part) const;
    Line& GetLine() const;

protected:
    void Awake() override { Shape(); }

private:
    void Shape();

    Vector2 _radius{1};
    float _angle = 0;
    int _points = 50;
};
