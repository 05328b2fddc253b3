// Where newcomers appear in a level. Creates the hero when he is asked for.
#pragma once

#include "engine/scene/Templates.hpp"
#include "game/contracts/Levels.hpp"

class EventManager;

class TrailhandSpawner : public Component
{
public:
    static void Describe(Fields<TrailhandSpawner>& fields);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnTrailhandSpawn(const TrailhandSpawnEvent& event);

    Needed<EventManager> _events;
    Needed<Templates> _templates;
    TemplateName _trailhand{"Trailhand"};
    bool _isFacingRight = true;
};
