#include "game/levels/camera/GameplayCamera.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/EventManager.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/levels/GameLevel.hpp"
#include "game/levels/GameplayManagementService.hpp"

namespace
{
// Glides to the target without overshooting, in about that time, whatever the frame rate.
template <class T>
T SmoothDamp(T current, T target, T& velocity, float time, float delta)
{
    const float omega = 2 / std::max(time, 1e-4f);
    const float x = omega * delta;
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const T change = current - target;
    const T carried = (velocity + change * omega) * delta;
    velocity = (velocity - carried * omega) * decay;
    return target + (change + carried) * decay;
}
} // namespace

void GameplayCamera::Describe(Fields<GameplayCamera>& fields)
{
    fields.Add<&GameplayCamera::_height>("height", AtLeast(1));
    fields.Add<&GameplayCamera::_zoomOutMultiplier>("zoomOutMultiplier");
    fields.Add<&GameplayCamera::_smoothness>("smoothness");
    fields.Add<&GameplayCamera::_zoomSmoothness>("zoomSmoothness");
    fields.Add<&GameplayCamera::_lookAhead>("lookAhead");
    fields.Add<&GameplayCamera::_offset>("offset");
}

void GameplayCamera::Construct(GameplayManagementService& gameplay, EventManager& events, const Clocks& clocks)
{
    _gameplay = &gameplay;
    _events = &events;
    _clocks = &clocks;
}

void GameplayCamera::Awake()
{
    _camera = &GetObject().Get<Camera>();
    _events->AddListener<&GameplayCamera::OnGameLevelLoaded>(this);
    _gameplay->trailhandEntityRegistered.AddListener<&GameplayCamera::OnTrailhandRegistered>(this);
}

void GameplayCamera::OnGameLevelLoaded(const GameLevelLoadedEvent& event)
{
    _camera->limits = event.gameLevel.GetLevelBounds();
    _isToBeReset = true;
}

void GameplayCamera::ResetCamera()
{
    if (const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity())
        GetObject().SetPosition(hero->GetPosition() + _offset);
    _camera->height = _height;
    _velocity = Vector2(0);
    _zoomVelocity = 0;
}

void GameplayCamera::LateUpdate()
{
    if (std::exchange(_isToBeReset, false))
        return ResetCamera();
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    const float delta = _clocks->GetDelta();
    if (!hero || delta <= 0)
        return;
    const Vector2 target = hero->GetPosition() + _offset + hero->GetVelocity() * _lookAhead;
    GetObject().SetPosition(SmoothDamp(GetObject().GetPosition(), target, _velocity, _smoothness, delta));

    const bool isMoving = hero->GetMoveInput() != Vector2(0);
    const float height = _height * (isMoving ? _zoomOutMultiplier : 1);
    _camera->height = SmoothDamp(_camera->height, height, _zoomVelocity, _zoomSmoothness, delta);
}
