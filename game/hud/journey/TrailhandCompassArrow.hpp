// The arrow at the hero's feet. It points to what the player is led to, and fades once that is near.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "game/meta/guidance/LocationMarkerService.hpp"

class TrailhandCompassArrow : public Component
{
public:
    static void Describe(Fields<TrailhandCompassArrow>& fields);

    bool IsVisible() const { return _isVisible; }

protected:
    void Awake() override;
    void Update() override;

private:
    void SetVisible(bool isVisible);
    void Beckon();

    Needed<const LocationMarkerService> _markers;
    Needed<const Clocks> _clocks;
    Needed<Tweens> _tweens;
    Ref<SpriteRenderer> _arrow; // points to the right; this object turns it
    float _rotationSpeed = 10;
    float _minDistance = 5; // world units; nearer, nobody needs it

    bool _isVisible = false;
    float _reach = 0; // of the arrow from here
    Tween _fade;
};
