// Stops whoever comes to the GroundShape beside it: the water of a pond, a river, the edge of a wood, a cliff. Gaps in
// a river are for its bridges and fords.
#pragma once

#include "engine/physics/ColliderShapes.hpp"

class GroundCollider : public PolygonCollider
{
public:
    static void Describe(Fields<GroundCollider>& fields);
    void VisitPieces(FunctionRef<void(const ColliderPiece&)> visit) const override;

protected:
    void Awake() override;

private:
    float _inset = 0;        // how far within the edge it begins
    float _rise = 0;         // of a cliff along a line from left to right: how far its face reaches up the screen
    std::vector<Rect> _gaps; // around its object's place
    std::vector<ColliderPiece> _pieces;
};
