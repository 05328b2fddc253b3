// Keeps the hero in view: a little ahead of where he rides, towards whoever hunts him, and wider while he moves. It can
// be sent to look at something else.
#pragma once

#include "engine/base/Hold.hpp"
#include "engine/base/Reasons.hpp"
#include "engine/render/Camera.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Camera.hpp"
#include "game/contracts/Levels.hpp"

#include <deque>

class Clocks;
class DelayedCalls;
class EventManager;
class GameplayManagementService;
class IPlayerAttention;
class LevelLoadingService;
class PopupService;
class TrailhandEntity;
class TrailhandNearEntitiesChecker;
struct CheatState;

class GameplayCamera : public Component
{
public:
    static void Describe(Fields<GameplayCamera>& fields);

    // Where the hero is, without gliding there.
    void ResetCamera();

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    // The way to something, or back to the hero.
    struct Flight
    {
        std::optional<SetCameraTargetEvent> shown; // none: to the hero
        std::function<void()> left;                // whoever was shown before wants to know when it is over
        Vector2 from{0};
        Vector2 velocity{0};         // that it had when it set off
        float height = 0, width = 0; // of the view, then
        float progress = 0, time = 1;
        bool hasArrived = false;
    };

    void OnGameLevelLoaded(const GameLevelLoadedEvent& event);
    void OnSetCameraTarget(const SetCameraTargetEvent& event);
    void OnRemoveCameraTarget(const RemoveCameraTargetEvent& event);
    void OnZoom(const ZoomCameraRequest& request) { request.hold = _zooms.Add(request.why, request.zoom); }

    bool CanStart(const SetCameraTargetEvent& request) const;
    void TryStartNext();
    void StartFlight(std::optional<SetCameraTargetEvent> request, float speed, float maxTime,
                     std::function<void()> left);
    void Leave(const RemoveCameraTargetEvent& event);
    void Fly();
    void Follow(const TrailhandEntity& hero, float delta);
    Vector2 FindLead(const TrailhandEntity& hero) const;
    Vector2 FindMiddle(const TrailhandEntity& hero, const GameObject& foe) const;
    float FindHeight(const TrailhandEntity& hero) const;
    void EndFlight();
    void OnTrailhandRegistered(TrailhandEntity&) { _isToBeReset = true; }

    Needed<GameplayManagementService> _gameplay;
    Needed<EventManager> _events;
    Needed<const Clocks> _clocks;
    Needed<DelayedCalls> _calls;
    Needed<PopupService> _popups;
    Needed<LevelLoadingService> _levels;
    Needed<IPlayerAttention> _attention;
    Needed<const TrailhandNearEntitiesChecker> _nearby;
    Needed<const CheatState> _cheats;
    Camera* _camera = nullptr;

    float _height = 10.5f; // of the view while he stands
    float _width = 0;      // at least
    float _zoomOutMultiplier = 1.12f;
    float _smoothness = 0.22f; // seconds to follow
    float _zoomSmoothness = 0.8f;
    Vector2 _lookAhead{0.45f, 0.12f}; // seconds of his way, to the side and up
    float _lookDown = 0.38f;          // and down, where the view has least room before him; his hat stays in it
    float _mostAhead = 3.2f;          // world units to the side, so that the fastest horse stays in view
    float _fightLean = 0.35f;         // of the way to his hunters
    float _mostFightLean = 1.6f;      // world units
    float _leadSmoothness = 1;        // seconds to look another way: who rides to and fro in a fight is not swung about
    Vector2 _offset{0, 0.8f};

    std::deque<SetCameraTargetEvent> _requests; // waiting
    std::optional<Flight> _flight;              // none while it follows the hero
    Reasons<CameraZoom> _zooms;
    Hold _inputBlock, _hiddenHud, _hiddenTrailhand;
    Hold _attentionKept; // while it is away or about to go

    Vector2 _velocity{0};
    Vector2 _lead{0}, _leadVelocity{0};
    float _zoomVelocity = 0;
    bool _isToBeReset = true;
};
