#include "engine/physics/Collider.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/SlicedWork.hpp"
#include "engine/physics/Body.hpp"
#include "engine/physics/Box2D.hpp"
#include "engine/physics/Physics.hpp"

void Collider::Describe(Fields<Collider>& fields)
{
    fields.Add<&Collider::_isTrigger>("isTrigger");
    fields.Add<&Collider::_offset>("offset");
}

void Collider::SetTrigger(bool isTrigger)
{
    _isTrigger = isTrigger;
    Reshape();
}

void Collider::SetOffset(Vector2 offset)
{
    _offset = offset;
    Reshape();
}

void Collider::SetKinds(std::uint16_t kinds)
{
    _kinds = kinds;
    UpdateFilter();
}

void Collider::SetWanted(std::uint16_t kinds)
{
    _wanted = kinds;
    UpdateFilter();
}

Rect Collider::GetBounds() const
{
    const Affine& place = GetObject().GetAffine();
    const float scale = std::max(glm::length(place.x), glm::length(place.y));
    std::optional<Rect> bounds;
    VisitPieces([&](const ColliderPiece& piece) {
        for (std::size_t i = 0; i < piece.count; ++i)
        {
            const Vector2 corner = place * piece.corners[i];
            const Rect reach = Rect{corner, corner}.Grown(piece.radius * scale);
            bounds = bounds ? bounds->Joined(reach) : reach;
        }
    });
    return bounds.value_or(Rect::Around(place.at, {0, 0}));
}

bool Collider::Contains(Vector2 point) const
{
    bool isInside = false;
    b2Transform still;
    still.SetIdentity();
    VisitPieces([&](const ColliderPiece& piece) {
        if (!isInside)
            WithShape(piece, GetObject().GetAffine(),
                      [&](const b2Shape& shape) { isInside = shape.TestPoint(still, ToBox(point)); });
    });
    return isInside;
}

Vector2 Collider::PickPoint(IRandom& random) const
{
    constexpr int MostTries = 100;
    const Rect bounds = GetBounds();
    for (int i = 0; i < MostTries; ++i)
        if (const Vector2 point = random.In(bounds); Contains(point))
            return point;
    return bounds.GetCentre();
}

// --- its part in Box2D's world

void Collider::Construct()
{
    _number = _physics->CountCollider();
}

void Collider::OnDisable()
{
    Detach();
    if (GetObject().IsDying())
        _physics->GetNotices().TellLast(*this);
}

void Collider::OnDestroy()
{
    _physics->GetNotices().TellLast(*this);
}

// Box2D only keeps these for us: Physics decides by them.
b2Filter Collider::MakeFilter() const
{
    b2Filter filter;
    filter.categoryBits = static_cast<std::uint16_t>(GetObject().GetLayer());
    filter.maskBits = _wanted;
    filter.groupIndex = static_cast<std::int16_t>(_kinds);
    return filter;
}

void Collider::UpdateFilter()
{
    if (!_carrier)
        return;
    for (b2Fixture* fixture : _fixtures)
        fixture->SetFilterData(MakeFilter());
    // Only after a move does Box2D look for new contacts before its next step, and not behind it.
    _carrier->SetTransform(_carrier->GetPosition(), _carrier->GetAngle());
    WakeNeighbours();
}

void Collider::Reshape()
{
    if (!_carrier)
        return;
    Detach();
    Attach();
}

void Collider::Attach()
{
    _body = GetObject().FindInParents<Body>(Search::All);
    if (_body && _body->_hasLeft)
        _body = nullptr;
    _place = FindPlace();
    if (_body)
        _carrier = &_body->GetCarrier();
    else
    {
        b2BodyDef scenery;
        scenery.position = ToBox(_place.at);
        _carrier = _physics->GetWorld().CreateBody(&scenery);
    }

    b2FixtureDef definition;
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(this);
    definition.isSensor = _isTrigger;
    definition.friction = 0; // nobody sticks to a wall
    definition.filter = MakeFilter();
    const Affine place = _body ? _body->GetScaling() * _place : Affine{_place.x, _place.y, {0, 0}};
    VisitPieces([&](const ColliderPiece& piece) {
        WithShape(piece, place, [&](const b2Shape& shape) {
            definition.shape = &shape;
            _fixtures.push_back(_carrier->CreateFixture(&definition));
        });
    });
    if (_body)
        _body->UpdateCarrier();
    if (!_body || &_body->GetObject() != &GetObject())
        Physics::Add(_physics->_followers, this);
    WakeNeighbours();
    Breathe(2 * static_cast<int>(_fixtures.size())); // some of it when the next step takes them in
}

void Collider::Detach()
{
    if (!_carrier)
        return;
    for (b2Fixture* fixture : _fixtures)
        _carrier->DestroyFixture(fixture);
    _fixtures.clear();
    if (_body)
        _body->UpdateCarrier();
    else
        _carrier->GetWorld()->DestroyBody(_carrier);
    _carrier = nullptr;
    Physics::Remove(_physics->_followers, this);
}

Affine Collider::FindPlace() const
{
    if (!_body)
        return GetObject().GetAffine();
    Affine place;
    for (const GameObject* object = &GetObject(); object != &_body->GetObject(); object = object->GetParent())
        place = Affine::From(object->GetLocalPosition(), object->GetLocalRotation(), object->GetLocalScale()) * place;
    return place;
}

void Collider::FollowObject()
{
    const Affine place = FindPlace();
    if (place == _place)
        return;
    if (_body || place.x != _place.x || place.y != _place.y)
        return Reshape();
    _place = place;
    WakeNeighbours();
    _carrier->SetTransform(ToBox(place.at), 0);
    WakeNeighbours();
}

// Box2D looks at a contact only if one side is awake, and scenery never is.
void Collider::WakeNeighbours() const
{
    if (_body)
        return _carrier->SetAwake(true);
    struct Waker : b2QueryCallback
    {
        bool ReportFixture(b2Fixture* fixture) override
        {
            fixture->GetBody()->SetAwake(true);
            return true;
        }
    } waker;
    for (const b2Fixture* fixture : _fixtures)
        _carrier->GetWorld()->QueryAABB(&waker, fixture->GetAABB(0));
}
