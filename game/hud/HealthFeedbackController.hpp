// Shows what blows and cures do: a number that jumps out of whoever was hit or healed, and a bar over the creature.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/Ref.hpp"
#include "game/actors/HealthChange.hpp"

class HealthUI;
class ObjectPools;

class HealthFeedbackController : public Owner
{
public:
    void Construct(EventManager& events, ObjectPools& pools);
    void Initialize();

private:
    void OnHealthFeedback(const HealthFeedbackEvent& event);
    void ShowBar(Entity& entity);

    EventManager* _events = nullptr;
    ObjectPools* _pools = nullptr;
    std::vector<Ref<HealthUI>> _bars;
    float _side = 1; // of the head, where the next number stands
};
