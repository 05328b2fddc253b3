// Leads the hero to what he is after, also where it runs. While the player may not steer him, nobody does.
#pragma once

#include "game/actors/AutoLootable.hpp"
#include "game/actors/PathWalk.hpp"

class Config;
class InputService;
class TrailhandEntity;

class TrailhandAutoLootMovementController : public Component
{
public:
    // `reached` is called once he is close enough.
    void SetupNewTarget(AutoLootable& target, std::function<void()> reached);
    void StopMoving();

protected:
    void Update() override;
    void OnDisable() override { StopMoving(); }

private:
    void FindWay();
    bool IsClose() const;

    Needed<TrailhandEntity> _trailhand;
    Needed<PathFinder> _paths;
    Needed<const Config> _config;
    Needed<const InputService> _inputs;

    Ref<AutoLootable> _target;
    Vector2 _targetPosition{0}; // where the way leads
    std::function<void()> _reached;
    PathWalk _walk;
    PathTicket _question = 0;
};
