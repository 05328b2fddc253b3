// The shape with which an object touches others. It moves with the nearest Body on its object or above; without one it
// is part of the scenery, which may still be moved by hand. Its shape grows with the scale of its object.
//
// A solid collider stops others. A trigger stops nobody: it tells the ContactListeners of both sides who comes and
// goes.
#pragma once

#include "engine/base/FunctionRef.hpp"
#include "engine/scene/GameObject.hpp"

#include <array>

class b2Body;
class b2Fixture;
struct b2Filter;
class Body;
class IRandom;
class Physics;

// A convex part of a shape. One corner with a radius is a circle, two corners are an edge.
struct ColliderPiece
{
    static constexpr std::size_t MostCorners = 8;

    std::array<Vector2, MostCorners> corners;
    std::size_t count = 0;
    float radius = 0;

    void Add(Vector2 corner) { corners[count++] = corner; }
};

class Collider : public Component
{
public:
    using Base = Collider;
    static void Describe(Fields<Collider>& fields);
    void Construct() override;

    bool IsTrigger() const { return _isTrigger; }
    void SetTrigger(bool isTrigger);
    // From its object's origin, in the object's space.
    Vector2 GetOffset() const { return _offset; }
    void SetOffset(Vector2 offset);
    // A finer sieve than layers: what it is, and what it wants to meet, a bit for each kind that the game knows. Two
    // meet only if each wants the other; at first everything wants everything. Whoever is sieved out costs nothing.
    void SetKinds(std::uint16_t kinds);
    void SetWanted(std::uint16_t kinds);
    // Null for scenery.
    Body* GetBody() const { return _body; }

    // Where its object is now, also while it is switched off. In world units.
    Rect GetBounds() const;
    bool Contains(Vector2 point) const;
    // Somewhere inside, each place as likely. Of a shape that hardly fills its bounds, their middle.
    Vector2 PickPoint(IRandom& random) const;

    // The convex parts of the shape, in the object's space.
    virtual void VisitPieces(FunctionRef<void(const ColliderPiece&)> visit) const = 0;

protected:
    // After a change of shape. Whoever stays inside hears nothing of it.
    void Reshape();

    void OnEnable() override { Attach(); }
    void OnDisable() override;
    void OnDestroy() override;
    void OnParentChanged() override { Reshape(); }
    void OnLayerChanged() override { UpdateFilter(); }

private:
    friend class Body;
    friend class ContactNotices;
    friend class Physics;

    void Attach();
    void Detach();
    // Takes over what was done by hand to scenery, or to the objects between it and its Body.
    void FollowObject();
    Affine FindPlace() const;
    b2Filter MakeFilter() const;
    void UpdateFilter();
    void WakeNeighbours() const;

    Needed<Physics> _physics;
    Body* _body = nullptr;
    b2Body* _carrier = nullptr; // the Body's, or its own as scenery
    std::vector<b2Fixture*> _fixtures;
    Affine _place;             // in the space of its Body's object, or in the world
    std::size_t _listed = 0;   // its place among the followers
    std::uint32_t _number = 0; // by age, so that notices come in the same order in each run
    Vector2 _offset{0};
    std::uint16_t _kinds = 0xFFFF;
    std::uint16_t _wanted = 0xFFFF;
    bool _isTrigger = false;
};
