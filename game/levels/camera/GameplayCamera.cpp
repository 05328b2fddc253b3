#include "game/levels/camera/GameplayCamera.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Ease.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/contracts/Cheats.hpp"
#include "game/contracts/Hud.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/Input.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/TrailhandNearEntitiesChecker.hpp"
#include "game/levels/LevelLoadingService.hpp"

namespace
{
constexpr Vector2 FarthestFromMiddle{0.5f, 0.33f}; // he stands there in a duel, in heights of the view
constexpr float RunOut = 0.25f;                    // seconds in which the way it had comes to rest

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
    fields.Add<&GameplayCamera::_lookDown>("lookDown");
    fields.Add<&GameplayCamera::_fightLean>("fightLean", AtLeast(0));
    fields.Add<&GameplayCamera::_mostFightLean>("mostFightLean", AtLeast(0));
    fields.Add<&GameplayCamera::_leadSmoothness>("leadSmoothness");
    fields.Add<&GameplayCamera::_offset>("offset");
}

void GameplayCamera::Awake()
{
    _camera = &GetObject().Get<Camera>();
    _width = _camera->width;
    _events->AddListener<&GameplayCamera::OnGameLevelLoaded>(this);
    _events->Take<&GameplayCamera::OnSetCameraTarget>(this);
    _events->Take<&GameplayCamera::OnRemoveCameraTarget>(this);
    _events->Take<&GameplayCamera::OnZoom>(this);
    _gameplay->trailhandEntityRegistered.AddListener<&GameplayCamera::OnTrailhandRegistered>(this);
}

void GameplayCamera::OnGameLevelLoaded(const GameLevelLoadedEvent& event)
{
    _camera->limits = event.gameLevel.GetLevelBounds();
    _isToBeReset = true;
    EndFlight();
}

void GameplayCamera::ResetCamera()
{
    if (const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity())
        GetObject().SetPosition(hero->GetPosition() + _offset);
    _camera->height = _height;
    _velocity = _lead = _leadVelocity = Vector2(0);
    _zoomVelocity = 0;
}

void GameplayCamera::LateUpdate()
{
    if (std::exchange(_isToBeReset, false))
        return ResetCamera();
    TryStartNext();
    if (!_flight && _requests.empty())
        _attentionKept.Release();
    if (_flight)
        return Fly();
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    if (const float delta = _clocks->GetDelta(); hero && delta > 0)
        Follow(*hero, delta);
}

// --- with the hero

Vector2 GameplayCamera::FindLead(const TrailhandEntity& hero) const
{
    const Vector2 way = hero.GetVelocity();
    const CameraZoom zoom = _zooms.GetFirst({});
    if (zoom.foe)
        return zoom.offset + FindMiddle(hero, *zoom.foe);
    const Vector2 lean = _nearby->GetWayToHunters() * _fightLean;
    const float tooFar = std::max(glm::length(lean) / std::max(_mostFightLean, 0.01f), 1.0f);
    const Vector2 ahead(std::clamp(way.x * _lookAhead.x, -_mostAhead, _mostAhead),
                        way.y * (way.y < 0 ? _lookDown : _lookAhead.y));
    return zoom.offset + ahead + lean / tooFar;
}

// From him to the middle between both, as long as he himself is well within the view.
Vector2 GameplayCamera::FindMiddle(const TrailhandEntity& hero, const GameObject& foe) const
{
    const Vector2 way = (foe.GetPosition() - hero.GetPosition()) * 0.5f;
    const Vector2 most = _height * FarthestFromMiddle;
    return glm::clamp(way, -most, most);
}

float GameplayCamera::FindHeight(const TrailhandEntity& hero) const
{
    const float moving = hero.GetMoveInput() != Vector2(0) ? _zoomOutMultiplier : 1;
    return _height * _zooms.GetFirst({moving}).multiplier;
}

void GameplayCamera::Follow(const TrailhandEntity& hero, float delta)
{
    _lead = SmoothDamp(_lead, FindLead(hero), _leadVelocity, _leadSmoothness, delta);
    const Vector2 way =
        hero.GetVelocity() * _smoothness; // by which it would else stay behind, and run on when he stops
    GetObject().SetPosition(SmoothDamp(GetObject().GetPosition(), hero.GetPosition() + _offset + _lead + way, _velocity,
                                       _smoothness, delta));
    _camera->height = SmoothDamp(_camera->height, FindHeight(hero), _zoomVelocity, _zoomSmoothness, delta);
}

// --- away from him

bool GameplayCamera::CanStart(const SetCameraTargetEvent& request) const
{
    const bool isHeld = _flight && _flight->shown;
    return !isHeld && _gameplay->GetTrailhandEntity() && !_levels->IsInScreenTransition() &&
           !(request.waitsForPopups && (_popups->IsPopupActive() || _attention->IsKeptFrom(Attention::Camera)));
}

void GameplayCamera::OnSetCameraTarget(const SetCameraTargetEvent& event)
{
    _requests.push_back(event);
    if (!_attentionKept)
        _attentionKept = _attention->Keep(Attention::Camera);
}

void GameplayCamera::TryStartNext()
{
    if (_requests.empty() || !CanStart(_requests.front()))
        return;
    SetCameraTargetEvent request = std::move(_requests.front());
    _requests.pop_front();
    if (!request.target) // it went with its level
        return request.arrived ? request.arrived() : void();
    const float speed = request.speed, maxTime = request.maxTime;
    StartFlight(std::move(request), speed, maxTime, _flight ? std::move(_flight->left) : nullptr);
}

void GameplayCamera::StartFlight(std::optional<SetCameraTargetEvent> request, float speed, float maxTime,
                                 std::function<void()> left)
{
    TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    const Vector2 here = GetObject().GetPosition();
    const Vector2 there = request && request->target ? request->target->GetPosition() + request->offset
                          : hero                     ? hero->GetPosition() + _offset + _lead
                                                     : here;
    if (request)
    {
        _inputBlock =
            request->blocksPlayerInput ? BlockInput(*_events, InputType::Player, "the camera is away") : Hold();
        _hiddenHud = request->hidesHud ? HideHud(*_events, {HUDGroupId::HUD}) : Hold();
        _hiddenTrailhand = request->hidesTrailhand && hero ? hero->Hide("the camera is away") : Hold();
    }
    const float pace = _cheats->shouldSpeedUpAnimations ? 0.1f : 1;
    const float time =
        pace * std::clamp(glm::distance(here, there) / std::max(speed, 0.1f), 0.05f, std::max(maxTime, 0.05f));
    _flight = Flight{.shown = std::move(request),
                     .left = std::move(left),
                     .from = here,
                     .velocity = std::exchange(_velocity, Vector2(0)),
                     .height = _camera->height,
                     .width = _camera->width,
                     .time = time};
}

// A target that is gone leaves the camera where it was last seen.
void GameplayCamera::Fly()
{
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    const bool isBack = !_flight->shown;
    const Ref<GameObject> target = isBack ? Ref<GameObject>() : _flight->shown->target;
    _flight->progress = std::min(_flight->progress + _clocks->GetDelta(Clock::Frame) / _flight->time, 1.0f);
    const float flown = _flight->progress * _flight->time;
    const Vector2 from = _flight->from + _flight->velocity * RunOut * (1 - std::exp(-flown / RunOut));
    const float part = Apply(Ease::InOutSine, _flight->progress);
    if (target || (isBack && hero))
        GetObject().SetPosition(
            Mix(from, isBack ? hero->GetPosition() + _offset + _lead : target->GetPosition() + _flight->shown->offset,
                part));
    const float close = isBack ? 0 : _flight->shown->height, height = isBack && hero ? FindHeight(*hero) : close;
    if (height > 0)
        _camera->height = Mix(_flight->height, height, part);
    _camera->width = Mix(_flight->width, close > 0 ? _width * close / _height : _width, part);
    if (_flight->progress < 1 || std::exchange(_flight->hasArrived, true))
        return;
    if (isBack)
        return EndFlight();
    const auto left = std::exchange(_flight->left, nullptr), arrived = _flight->shown->arrived;
    if (left)
        left();
    if (arrived)
        arrived();
}

// Who waits for it is told, however it ended.
void GameplayCamera::EndFlight()
{
    const std::optional<Flight> flight = std::exchange(_flight, std::nullopt);
    _camera->width = _width;
    _velocity = Vector2(0);
    _inputBlock.Release();
    _hiddenHud.Release();
    _hiddenTrailhand.Release();
    if (flight && flight->left)
        flight->left();
    if (flight && flight->shown && !flight->hasArrived && flight->shown->arrived)
        flight->shown->arrived();
}

void GameplayCamera::OnRemoveCameraTarget(const RemoveCameraTargetEvent& event)
{
    _calls->In(*this, Clock::Real, event.delay, [this, event] { Leave(event); });
}

void GameplayCamera::Leave(const RemoveCameraTargetEvent& event)
{
    if (_flight && _flight->shown && _flight->shown->target == event.target)
    {
        // It may not have got there yet, and whoever was shown before still waits to hear that it is over.
        const auto before = std::exchange(_flight->left, nullptr);
        const float speed = _flight->shown->speed, maxTime = _flight->shown->maxTime;
        StartFlight(std::nullopt, speed, maxTime, event.left);
        if (before)
            before();
        return;
    }
    // Its turn had not come yet.
    const auto found = std::find_if(_requests.begin(), _requests.end(),
                                    [&](const SetCameraTargetEvent& each) { return each.target == event.target; });
    if (found != _requests.end())
        _requests.erase(found);
    if (event.left)
        event.left();
}
