#include "engine/physics/WallCollider.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/SlicedWork.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/render/Wall.hpp"

void WallCollider::Describe(Fields<WallCollider>& fields)
{
    fields.Add<&WallCollider::_thickness>("thickness", AtLeast(0.05));
    fields.Add<&WallCollider::_depth>("depth", AtLeast(0));
}

void WallCollider::Awake()
{
    for (const auto& [left, right, up] : GetObject().Get<Wall>().FindStretches())
    {
        const Vector2 ahead = Normalised(right - left), aside = Vector2(-ahead.y, ahead.x) * (_thickness / 2);
        ColliderPiece& piece = _pieces.emplace_back();
        for (const Vector2 corner :
             {left - aside, right - aside, right + aside + up * _depth, left + aside + up * _depth})
            piece.Add(corner);
    }
    Breathe(static_cast<int>(_pieces.size()) / 2);
}

void WallCollider::VisitPieces(FunctionRef<void(const ColliderPiece&)> visit) const
{
    for (const ColliderPiece& piece : _pieces)
        visit(piece);
}
