#include "game/hud/journey/TrailhandCompassArrow.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"

namespace
{
constexpr float CompassFadeTime = 0.5f;

float DegreesTo(Vector2 way)
{
    return ToDegrees(std::atan2(way.y, way.x));
}
} // namespace

void TrailhandCompassArrow::Describe(Fields<TrailhandCompassArrow>& fields)
{
    fields.Add<&TrailhandCompassArrow::_arrow>("arrow");
    fields.Add<&TrailhandCompassArrow::_rotationSpeed>("rotationSpeed", AtLeast(0));
    fields.Add<&TrailhandCompassArrow::_minDistance>("minDistance", AtLeast(0));
}

void TrailhandCompassArrow::Awake()
{
    FadeTo(_arrow->GetObject(), 0)(1);
    _arrow->SetEnabled(false);
}

// It fades in where it already points the right way, and follows what moves.
void TrailhandCompassArrow::Update()
{
    const TargetLocationMarkerPtr& marker = _markers->GetCurrentDirectionMarker().GetValue();
    const GameObject* const target = marker ? marker->target.Get() : nullptr;
    const Vector2 way = target ? target->GetPosition() - GetObject().GetPosition() : Vector2(0);
    const bool isFar = glm::length(way) > _minDistance;
    if (isFar)
    {
        const float part = _isVisible ? std::min(_clocks->GetDelta() * _rotationSpeed, 1.0f) : 1;
        const float turn = std::remainder(DegreesTo(way) - GetObject().GetRotation(), 360.0f);
        GetObject().SetRotation(GetObject().GetRotation() + turn * part);
    }
    SetVisible(isFar);
}

void TrailhandCompassArrow::SetVisible(bool isVisible)
{
    if (std::exchange(_isVisible, isVisible) == isVisible)
        return;
    _fade.Stop();
    if (isVisible)
        _arrow->SetEnabled(true);
    _fade = _tweens->Play(*this, FadeTo(_arrow->GetObject(), isVisible ? 1 : 0), CompassFadeTime);
    if (!isVisible)
        _fade.Then([this] { _arrow->SetEnabled(false); });
}
