// The arrow at the hero's feet. It points to what the player is led to or, where a wall stands between, along the way
// there, and fades once that is near.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/render/WorldView.hpp"
#include "game/meta/guidance/LocationMarkerService.hpp"

class TrailhandLassoController;

class TrailhandCompassArrow : public Component
{
public:
    static void Describe(Fields<TrailhandCompassArrow>& fields);

    bool IsVisible() const { return _isVisible; }

protected:
    void Awake() override;
    void Update() override;

private:
    Vector2 GetFeet() const;
    void Forget();
    Vector2 FindWay(Vector2 there);
    Vector2 FindFreePlace(Vector2 here) const;
    void AskForWay(Vector2 there);
    void SetVisible(bool isVisible);
    void PassHerd();
    void Beckon();

    Needed<const LocationMarkerService> _markers;
    Needed<const Clocks> _clocks;
    Needed<Tweens> _tweens;
    Needed<PathFinder> _paths;
    Needed<const TrailhandLassoController> _lasso;
    Needed<const WorldView> _view;
    Ref<SpriteRenderer> _arrow; // points to the right; this object turns it
    float _rotationSpeed = 10;
    float _minDistance = 5; // world units; nearer, nobody needs it

    Ref<const GameObject> _target;
    std::vector<Vector2> _corners; // still ahead of him; the last is where they lead
    float _leastLeft = 0;          // of the way along them, since it was found
    Vector2 _from{0};              // where he last stood free: beside a fence, both its sides are as near
    Vector2 _askedFor{0};
    double _askedAt = -1; // game time

    bool _isVisible = false;
    float _reach = 0;      // of the arrow from here
    float _steppedOut = 0; // and farther, past the herd on his ropes
    Tween _fade;
};
