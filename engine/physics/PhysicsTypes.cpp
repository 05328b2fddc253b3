#include "engine/physics/PhysicsTypes.hpp"

#include "engine/physics/Body.hpp"
#include "engine/physics/ColliderShapes.hpp"
#include "engine/physics/DistanceJoint.hpp"
#include "engine/physics/EllipseCollider.hpp"
#include "engine/physics/GroundCollider.hpp"
#include "engine/physics/WallCollider.hpp"
#include "engine/scene/ComponentTypes.hpp"

void AddPhysicsTypes(ComponentTypes& types)
{
    types.List<Body, CircleCollider, BoxCollider, PolygonCollider, GroundCollider, EllipseCollider, WallCollider,
               DistanceJoint>();
}
