#include "engine/physics/Physics.hpp"

#include "engine/physics/Body.hpp"
#include "engine/physics/Box2D.hpp"
#include "engine/physics/DistanceJoint.hpp"

namespace
{
constexpr float StepTime = 1 / 60.0f;
constexpr double LeastTime = 1e-5; // less than this is rounding, not time to catch up with
constexpr int MostSteps = 10;      // after a stall the world loses time instead of stalling again
constexpr int VelocityRounds = 8;
constexpr int PositionRounds = 3;

Collider& ColliderOf(const b2Fixture& fixture)
{
    return *reinterpret_cast<Collider*>(const_cast<b2Fixture&>(fixture).GetUserData().pointer);
}

// Calls `visit(fixture)` for those near a box that may be found, until it returns false.
template <class Visit>
void VisitNear(const b2World& world, const b2AABB& box, LayerMask layers, Visit visit)
{
    struct Callback : b2QueryCallback
    {
        LayerMask layers;
        Visit& visit;
        Callback(LayerMask wanted, Visit& call) : layers(wanted), visit(call) {}
        bool ReportFixture(b2Fixture* fixture) override
        {
            const bool isWanted = layers >> fixture->GetFilterData().categoryBits & 1;
            return !isWanted || ColliderOf(*fixture).GetObject().IsDying() || visit(*fixture);
        }
    } callback(layers, visit);
    world.QueryAABB(&callback, box);
}

// The same for those that overlap a shape.
template <class Visit>
void VisitOverlapping(const b2World& world, const b2Shape& shape, LayerMask layers, Visit visit)
{
    b2Transform still;
    still.SetIdentity();
    b2AABB box;
    shape.ComputeAABB(&box, still, 0);
    VisitNear(world, box, layers, [&](b2Fixture& fixture) {
        return !b2TestOverlap(&shape, 0, fixture.GetShape(), 0, still, fixture.GetBody()->GetTransform()) ||
               visit(ColliderOf(fixture));
    });
}

b2CircleShape MakeCircle(Vector2 centre, float radius)
{
    b2CircleShape circle;
    circle.m_p = ToBox(centre);
    circle.m_radius = radius;
    return circle;
}

// Takes a collider once, however many of its pieces are met.
auto AddTo(Physics::Found& found, std::size_t most)
{
    return [&found, most](Collider& collider) {
        if (std::find(found.begin(), found.end(), &collider) == found.end())
            found.push_back(&collider);
        return found.size() < most;
    };
}

std::optional<ColliderHit> Sweep(const b2PolygonShape& box, b2Vec2 way, const b2Fixture& fixture)
{
    b2ShapeCastInput input;
    input.proxyA.Set(fixture.GetShape(), 0);
    input.proxyB.Set(&box, 0);
    input.transformA = fixture.GetBody()->GetTransform();
    input.transformB.SetIdentity();
    input.translationB = way;
    if (b2TestOverlap(&box, 0, fixture.GetShape(), 0, input.transformB, input.transformA))
        return ColliderHit{&ColliderOf(fixture), FromBox(box.m_centroid), 0};
    b2ShapeCastOutput output;
    if (!b2ShapeCast(&output, &input))
        return std::nullopt;
    return ColliderHit{&ColliderOf(fixture), FromBox(output.point), output.lambda * way.Length()};
}
} // namespace

// What Box2D asks and tells during a step.
struct Physics::Callbacks : b2ContactFilter, b2ContactListener, b2DestructionListener
{
    Physics& physics;

    explicit Callbacks(Physics& owner) : physics(owner) {}
    bool ShouldCollide(b2Fixture* a, b2Fixture* b) override
    {
        const b2Filter &one = a->GetFilterData(), &other = b->GetFilterData();
        return physics._layers->GetMeetings(one.categoryBits) >> other.categoryBits & 1 &&
               (one.maskBits & other.groupIndex) && (other.maskBits & one.groupIndex);
    }
    void BeginContact(b2Contact* contact) override
    {
        physics._notices.Begin(ColliderOf(*contact->GetFixtureA()), ColliderOf(*contact->GetFixtureB()));
    }
    void EndContact(b2Contact* contact) override
    {
        physics._notices.End(ColliderOf(*contact->GetFixtureA()), ColliderOf(*contact->GetFixtureB()));
    }
    void SayGoodbye(b2Joint* joint) override
    {
        reinterpret_cast<DistanceJoint*>(joint->GetUserData().pointer)->Forget();
    }
    void SayGoodbye(b2Fixture*) override {}
};

Physics::Physics() : _callbacks(std::make_unique<Callbacks>(*this)), _world(std::make_unique<b2World>(b2Vec2(0, 0)))
{
    _world->SetContactFilter(_callbacks.get());
    _world->SetContactListener(_callbacks.get());
    _world->SetDestructionListener(_callbacks.get());
}

Physics::~Physics() = default;

void Physics::FollowObjects()
{
    for (std::size_t i = _followers.size(); i-- > 0;) // backwards: one that changes its shape goes to the end
        _followers[i]->FollowObject();
    for (Body* body : _bodies)
        body->FollowObject();
}

void Physics::TakeInNew()
{
    FollowObjects();
    _world->Step(0, VelocityRounds, PositionRounds);
}

void Physics::Step(float seconds)
{
    FollowObjects();
    _ahead -= seconds;
    int steps = 0;
    for (; _ahead < -LeastTime && steps < MostSteps; ++steps)
        _ahead += StepTime;
    _ahead = std::max(_ahead, 0.0);
    const auto share = static_cast<float>(1 - _ahead / StepTime);
    for (int i = 1; i <= steps; ++i)
    {
        if (i == steps && share < 1)
            for (Body* body : _bodies)
                body->Remember();
        _world->Step(StepTime, VelocityRounds, PositionRounds);
    }
    for (Body* body : _bodies)
        body->MoveObject(share);
    if (steps > 0)
        _notices.TellAll();
}

// --- searches

void Physics::FindInCircle(Vector2 centre, float radius, LayerMask layers, Found& found, std::size_t most) const
{
    found.clear();
    VisitOverlapping(*_world, MakeCircle(centre, radius), layers, AddTo(found, most));
}

bool Physics::IsCircleFree(Vector2 centre, float radius, LayerMask layers) const
{
    bool isFree = true;
    VisitOverlapping(*_world, MakeCircle(centre, radius), layers, [&](Collider&) { return isFree = false; });
    return isFree;
}

void Physics::FindInside(const Collider& area, LayerMask layers, Found& found, std::size_t most) const
{
    found.clear();
    const auto add = [&, addTo = AddTo(found, most)](Collider& collider) {
        return &collider == &area || addTo(collider);
    };
    area.VisitPieces([&](const ColliderPiece& piece) {
        if (found.size() < most)
            WithShape(piece, area.GetObject().GetAffine(),
                      [&](const b2Shape& shape) { VisitOverlapping(*_world, shape, layers, add); });
    });
}

void Physics::SweepBox(const Rect& box, float degrees, Vector2 way, LayerMask layers, std::vector<ColliderHit>& hits,
                       std::size_t most) const
{
    hits.clear();
    b2PolygonShape shape;
    shape.SetAsBox(box.GetWidth() / 2, box.GetHeight() / 2, ToBox(box.GetCentre()), ToRadians(degrees));
    b2Transform start, end;
    start.SetIdentity();
    end.Set(ToBox(way), 0);
    b2AABB from, swept;
    shape.ComputeAABB(&from, start, 0);
    shape.ComputeAABB(&swept, end, 0);
    swept.Combine(from);
    VisitNear(*_world, swept, layers, [&](b2Fixture& fixture) {
        if (const auto hit = Sweep(shape, ToBox(way), fixture))
            hits.push_back(*hit);
        return true;
    });
    std::sort(hits.begin(), hits.end(), [](auto& a, auto& b) { return a.distance < b.distance; });
    for (std::size_t i = 0; i < hits.size(); ++i) // of a collider with several pieces only the nearest counts
        hits.erase(std::remove_if(hits.begin() + static_cast<std::ptrdiff_t>(i) + 1, hits.end(),
                                  [&](const ColliderHit& hit) { return hit.collider == hits[i].collider; }),
                   hits.end());
    hits.resize(std::min(hits.size(), most));
}

std::optional<ColliderHit> Physics::FindOnLine(Vector2 from, Vector2 to, LayerMask layers) const
{
    struct Callback : b2RayCastCallback
    {
        LayerMask layers = 0;
        std::optional<ColliderHit> first;
        float ReportFixture(b2Fixture* fixture, const b2Vec2& point, const b2Vec2&, float fraction) override
        {
            Collider& collider = ColliderOf(*fixture);
            if (!(layers >> fixture->GetFilterData().categoryBits & 1) || collider.GetObject().IsDying())
                return -1;
            first = ColliderHit{&collider, FromBox(point), fraction};
            return fraction;
        }
    } callback;
    callback.layers = layers;
    if (from == to)
        return std::nullopt;
    _world->RayCast(&callback, ToBox(from), ToBox(to));
    if (callback.first)
        callback.first->distance *= glm::length(to - from);
    return callback.first;
}
