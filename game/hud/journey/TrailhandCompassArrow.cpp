#include "game/hud/journey/TrailhandCompassArrow.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

namespace
{
constexpr float CompassFadeTime = 0.5f;
// It beckons: so far ahead, in world units, and so many times a second.
constexpr float BeckonReach = 0.16f, BeckonsASecond = 1.2f;
// Beside him there may be a herd on his ropes; there is less room above his hat.
constexpr float Flatness = 0.12f;
// One that stands where it would be makes it step out.
constexpr float HerdWidth = 1.1f, StepOut = 1.2f, StepSpeed = 5;
// Where he stands low in the picture, it stays above the pocket: so much of the screen.
constexpr float PocketHeight = 0.16f;
constexpr float HasMoved = 6;    // a target that did is looked for anew
constexpr float CloseEnough = 4; // a way that ends farther from it leads into a corner: a gate is shut
// Close to a wall, the last free place tells on which side of it he is; not after he was taken so far away from it.
constexpr float HasStrayed = 1.5f;
constexpr double AskingPause = 0.5; // seconds, at least
constexpr float LookAhead = 2;      // a corner at his feet does not say where the way leads
constexpr float TurnedAway = 1;     // whoever has so much farther to go than before rides another way

float DegreesTo(Vector2 way)
{
    return ToDegrees(std::atan2(way.y, way.x));
}

// Where one is after riding so far.
Vector2 PointAhead(Vector2 from, const std::vector<Vector2>& corners, float distance)
{
    for (const Vector2 corner : corners)
    {
        const float length = glm::distance(from, corner);
        if (length >= distance)
            return from + (corner - from) * (distance / length);
        distance -= length;
        from = corner;
    }
    return from;
}

float GetLength(Vector2 from, const std::vector<Vector2>& corners)
{
    float length = 0;
    for (const Vector2 corner : corners)
        length += glm::distance(std::exchange(from, corner), corner);
    return length;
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
    _reach = _arrow->GetObject().GetLocalPosition().x;
}

// It fades in where it already points the right way, and follows what moves.
void TrailhandCompassArrow::Update()
{
    const TargetLocationMarkerPtr& marker = _markers->GetCurrentDirectionMarker().GetValue();
    const GameObject* const target = marker ? marker->target.Get() : nullptr;
    const bool isFar = target && glm::distance(target->GetPosition(), GetFeet()) > _minDistance;
    if (isFar)
    {
        if (_target != target)
            Forget();
        _target = target;
        const Vector2 way = FindWay(target->GetPosition());
        const float part = _isVisible ? std::min(_clocks->GetDelta() * _rotationSpeed, 1.0f) : 1;
        const float turn = std::remainder(DegreesTo(way) - GetObject().GetRotation(), 360.0f);
        GetObject().SetRotation(GetObject().GetRotation() + turn * part);
        PassHerd();
        Beckon();
    }
    SetVisible(isFar);
}

// The arrow goes round his saddle; fences and walls know his feet.
Vector2 TrailhandCompassArrow::GetFeet() const
{
    return GetObject().GetParent()->GetPosition();
}

// The way to another thing, however near that is to the new one.
void TrailhandCompassArrow::Forget()
{
    _corners.clear();
    _askedAt = -1;
}

// From him along the way there.
Vector2 TrailhandCompassArrow::FindWay(Vector2 there)
{
    const Vector2 here = GetFeet();
    const PathGrid& grid = _paths->GetGrid();
    _from = FindFreePlace(here);
    if (grid.IsClear(_from, there))
    {
        _corners.clear();
        return there - here;
    }
    while (_corners.size() > 1 && grid.IsClear(_from, _corners[1]))
        _corners.erase(_corners.begin());
    const auto isWalled = [&grid](Vector2 from, Vector2 to) {
        return !grid.IsClear(from, to);
    };
    const bool isLost = _corners.empty() || isWalled(_from, _corners.front()) ||
                        std::ranges::adjacent_find(_corners, isWalled) != _corners.end(); // a building rose on the way
    const float left = GetLength(_from, _corners);
    _leastLeft = std::min(_leastLeft, left);
    if (isLost || left > _leastLeft + TurnedAway || glm::distance(there, _askedFor) > HasMoved)
        AskForWay(there);
    return (_corners.empty() ? there : PointAhead(_from, _corners, LookAhead)) - here;
}

// Where he leans against a hedge, both its sides are as near: he is on the one from which he came along.
Vector2 TrailhandCompassArrow::FindFreePlace(Vector2 here) const
{
    const PathGrid& grid = _paths->GetGrid();
    if (grid.IsFree(here))
        return here;
    if (!grid.IsFree(_from) || glm::distance(here, _from) > HasStrayed)
        return grid.FindNearest(here).value_or(here);
    constexpr float Step = 0.5f;
    for (float distance = Step; distance < HasStrayed; distance += Step)
        for (float degrees = 0; degrees < 360; degrees += 45)
            if (const Vector2 place = here + Rotated({distance, 0}, degrees); grid.IsClear(_from, place))
                return place;
    return _from;
}

void TrailhandCompassArrow::AskForWay(Vector2 there)
{
    const double now = _clocks->Get(Clock::Game);
    if (_askedAt >= 0 && now < _askedAt + AskingPause)
        return;
    _askedAt = now;
    _askedFor = there;
    _paths->Find(*this, _from, there, [this, there](Path path) {
        _corners.clear();
        _leastLeft = std::numeric_limits<float>::max();
        if (path.IsFound() && glm::distance(path.points.back(), there) < CloseEnough)
            _corners.assign(path.points.begin() + 1, path.points.end());
    });
}

void TrailhandCompassArrow::PassHerd()
{
    constexpr Vector2 Middle{0, 0.5f};
    const Vector2 place = GetObject().GetPosition() + Rotated({_reach, 0}, GetObject().GetRotation());
    const bool isCovered = std::ranges::any_of(_lasso->GetAttachedCattle(), [&](const CattleEntity* cattle) {
        return glm::distance(cattle->GetPosition() + Middle, place) < HerdWidth;
    });
    const float step = _clocks->GetDelta() * StepSpeed;
    _steppedOut += std::clamp((isCovered ? StepOut : 0) - _steppedOut, -step, step);
}

void TrailhandCompassArrow::Beckon()
{
    const float up = std::sin(ToRadians(GetObject().GetRotation()));
    const double beat = std::cos(_clocks->Get(Clock::Game) * BeckonsASecond * 2 * std::numbers::pi);
    const float ahead = BeckonReach * static_cast<float>(0.5 - 0.5 * beat);
    GameObject& arrow = _arrow->GetObject();
    arrow.SetLocalPosition({_reach * (1 - Flatness * up * up) + _steppedOut + ahead, 0});
    const Rect& shown = _view->GetShown();
    const float lowest = shown.min.y + PocketHeight * shown.GetHeight();
    if (up < 0 && arrow.GetPosition().y < lowest)
        arrow.SetPosition({arrow.GetPosition().x, lowest});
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
