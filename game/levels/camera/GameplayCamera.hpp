// Keeps the hero in view: a little ahead of where he rides, and wider while he moves. It can be sent to look at
// something else.
#pragma once

#include "engine/render/Camera.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Levels.hpp"

class Clocks;
class EventManager;
class GameplayManagementService;
class TrailhandEntity;

class GameplayCamera : public Component
{
public:
    static void Describe(Fields<GameplayCamera>& fields);
    void Construct(GameplayManagementService& gameplay, EventManager& events, const Clocks& clocks);

    // Where the hero is, without gliding there.
    void ResetCamera();

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    void OnGameLevelLoaded(const GameLevelLoadedEvent& event);
    void OnTrailhandRegistered(TrailhandEntity&) { _isToBeReset = true; }

    GameplayManagementService* _gameplay = nullptr;
    EventManager* _events = nullptr;
    const Clocks* _clocks = nullptr;
    Camera* _camera = nullptr;

    float _height = 10.5f; // of the view while he stands
    float _zoomOutMultiplier = 1.12f;
    float _smoothness = 0.22f; // seconds to follow
    float _zoomSmoothness = 0.8f;
    float _lookAhead = 0.32f; // seconds of his way
    Vector2 _offset{0, 0.8f};

    Vector2 _velocity{0};
    float _zoomVelocity = 0;
    bool _isToBeReset = true;
};
