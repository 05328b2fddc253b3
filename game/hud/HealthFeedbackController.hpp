// Shows what blows and cures do: a number that jumps out of whoever was hit or healed, and a bar over the creature.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Geometry.hpp"
#include "engine/scene/Ref.hpp"
#include "game/actors/HealthChange.hpp"

class Clocks;
class Entity;
class HealthUI;
class ObjectPools;
struct BossLevelStartedEvent;

class HealthFeedbackController : public Owner
{
public:
    void Initialize();

private:
    void OnHealthFeedback(const HealthFeedbackEvent& event);
    Vector2 FindFreePlace();
    void ShowBar(Entity& entity);
    void OnBossLevelStarted(const BossLevelStartedEvent& event);

    Needed<EventManager> _events;
    Needed<ObjectPools> _pools;
    Needed<const Clocks> _clocks;
    std::vector<Ref<HealthUI>> _bars;
    Ref<Entity> _boss; // the display has a bar of his own

    int _together = 0; // numbers before the last that can still be read
    double _lastAt = 0;
};
