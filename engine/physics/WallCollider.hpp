// Stops whoever comes to the Wall beside it, all along but for its gaps.
#pragma once

#include "engine/physics/Collider.hpp"

class WallCollider : public Collider
{
public:
    static void Describe(Fields<WallCollider>& fields);
    void VisitPieces(FunctionRef<void(const ColliderPiece&)> visit) const override;

protected:
    void Awake() override;

private:
    float _thickness = 0.3f;
    // How far up its face it reaches. What is left of that is room for whoever rides close behind the edge.
    float _depth = 2.7f;
    std::vector<ColliderPiece> _pieces;
};
