// Moves the bodies, finds who touches whom, and answers what is where. One for the whole world, bound in the
// application's scope; the engine steps it once a frame with the scaled frame time.
#pragma once

#include "engine/physics/ContactNotices.hpp"
#include "engine/scene/Layers.hpp"

#include <limits>
#include <memory>
#include <optional>
#include <vector>

class b2World;

struct ColliderHit
{
    Collider* collider = nullptr;
    Vector2 point{0};
    float distance = 0; // from where the search began
};

class Physics
{
public:
    static constexpr std::size_t AnyNumber = std::numeric_limits<std::size_t>::max();

    Physics();
    ~Physics();

    // Steps of 1/60 s each, then the notices of what they brought together and apart.
    void Step(float seconds);
    // While the world stands still for a scene that comes in: so that the first step after it has less to do.
    void TakeInNew();

    // --- searches among the colliders on some layers, solid ones and triggers alike, as they were after the last step.
    // A buffer is emptied, then filled with at most `most`; it keeps its memory for the next search.
    using Found = std::vector<Collider*>;

    void FindInCircle(Vector2 centre, float radius, LayerMask layers, Found& found, std::size_t most = AnyNumber) const;
    bool IsCircleFree(Vector2 centre, float radius, LayerMask layers) const;
    // What overlaps the shape of this collider, also while it is switched off itself.
    void FindInside(const Collider& area, LayerMask layers, Found& found, std::size_t most = AnyNumber) const;
    // What a box meets on its way, nearest first.
    void SweepBox(const Rect& box, float degrees, Vector2 way, LayerMask layers, std::vector<ColliderHit>& hits,
                  std::size_t most = AnyNumber) const;
    // The first one on a line. It does not see what the line starts in.
    std::optional<ColliderHit> FindOnLine(Vector2 from, Vector2 to, LayerMask layers) const;

private:
    friend class Body;
    friend class Collider;
    friend class DistanceJoint;
    struct Callbacks;

    void FollowObjects();
    b2World& GetWorld() { return *_world; }
    ContactNotices& GetNotices() { return _notices; }
    std::uint32_t CountCollider() { return ++_colliderCount; }
    // Each remembers its place in the list: thousands may be switched off in one frame.
    template <class T>
    static void Add(std::vector<T*>& list, T* item);
    template <class T>
    static void Remove(std::vector<T*>& list, T* item);

    Needed<const Layers> _layers;
    ContactNotices _notices;
    std::unique_ptr<Callbacks> _callbacks;
    std::unique_ptr<b2World> _world;
    std::vector<Body*> _bodies;
    std::vector<Collider*> _followers; // colliders that are not on the object of their Body
    std::uint32_t _colliderCount = 0;
    double _ahead = 0; // seconds by which the steps are ahead of the game's time
};

template <class T>
void Physics::Add(std::vector<T*>& list, T* item)
{
    item->_listed = list.size();
    list.push_back(item);
}

template <class T>
void Physics::Remove(std::vector<T*>& list, T* item)
{
    const std::size_t place = item->_listed;
    if (place >= list.size() || list[place] != item) // it never was in there
        return;
    list[place] = list.back();
    list[place]->_listed = place;
    list.pop_back();
}
