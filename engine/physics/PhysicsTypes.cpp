#include "engine/physics/PhysicsTypes.hpp"

#include "engine/physics/Body.hpp"
#include "engine/physics/ColliderShapes.hpp"
#include "engine/physics/DistanceJoint.hpp"
#include "engine/physics/EllipseCollider.hpp"
#include "engine/physics/GroundCollider.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/physics/WallCollider.hpp"

void AddPhysicsTypes(ComponentTypes& types)
{
    types.Add<Body>("Body");
    types.Add<CircleCollider, Collider>("CircleCollider");
    types.Add<BoxCollider, Collider>("BoxCollider");
    types.Add<PolygonCollider, Collider>("PolygonCollider");
    types.Add<GroundCollider, PolygonCollider, Collider>("GroundCollider");
    types.Add<EllipseCollider, PolygonCollider, Collider>("EllipseCollider");
    types.Add<WallCollider, Collider>("WallCollider");
    types.Add<DistanceJoint>("DistanceJoint");
}
