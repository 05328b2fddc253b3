// Where newcomers appear in a level. Creates the hero when he is asked for.
#pragma once

#include "engine/scene/Templates.hpp"
#include "game/contracts/Levels.hpp"

class EventManager;

class TrailhandSpawner : public Component
{
public:
    static void Describe(Fields<TrailhandSpawner>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(EventManager& events, Templates& templates);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnTrailhandSpawn(const TrailhandSpawnEvent& event);

    EventManager* _events = nullptr;
    Templates* _templates = nullptr;
    TemplateName _trailhand{"Trailhand"};
    bool _isFacingRight = true;
};
