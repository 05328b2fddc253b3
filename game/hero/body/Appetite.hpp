// Says whether the hero is hurt, so that nothing is eaten for nothing.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/Component.hpp"

class EntityHealth;

class Appetite : public Component
{
protected:
    void Update() override;

private:
    Needed<const EntityHealth> _health;
    Needed<EventManager> _events;
    bool _isHurt = true; // as it was said last
};
