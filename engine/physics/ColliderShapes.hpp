// The shapes a collider can have. Sizes are in the space of their object and may be changed at any time.
#pragma once

#include "engine/physics/Collider.hpp"

// Stays round: of a scale that is not the same both ways it takes the greater.
class CircleCollider : public Collider
{
public:
    static void Describe(Fields<CircleCollider>& fields);

    float GetRadius() const { return _radius; }
    void SetRadius(float radius);
    void VisitPieces(FunctionRef<void(const ColliderPiece&)> visit) const override;

private:
    float _radius = 0.5f;
};

class BoxCollider : public Collider
{
public:
    static void Describe(Fields<BoxCollider>& fields);

    Vector2 GetSize() const { return _size; }
    void SetSize(Vector2 size);
    void VisitPieces(FunctionRef<void(const ColliderPiece&)> visit) const override;

private:
    Vector2 _size{1, 1};
};

// Any area: several closed paths, of which one inside another cuts a hole.
class PolygonCollider : public Collider
{
public:
    using Base = PolygonCollider;
    using Path = std::vector<Vector2>;
    static void Describe(Fields<PolygonCollider>& fields);

    void SetPaths(std::vector<Path> paths);
    // Only the outline stops things, from both sides: the wall around a level.
    void SetHollow(bool isHollow);
    void VisitPieces(FunctionRef<void(const ColliderPiece&)> visit) const override;

private:
    std::vector<Path> _paths;
    bool _isHollow = false;
};
