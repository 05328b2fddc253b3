// What the land makes of a rider, as its level states it: what his horse's hooves raise, and its breath in the cold.
#pragma once

#include "engine/scene/GameObject.hpp"
#include "game/contracts/Levels.hpp"

class EventManager;
class Figure;
class Templates;
class TrailhandStatusEffectsController;

class LandEffects : public Component
{
public:
    static void Describe(Fields<LandEffects>& fields);
    void Construct() override;

protected:
    void LateUpdate() override;

private:
    void OnLevelLoaded(const GameLevelLoadedEvent& event);

    Needed<EventManager> _events;
    Needed<Templates> _templates;
    Needed<const TrailhandStatusEffectsController> _areas;
    Ref<Figure> _rider;
    Ref<GameObject> _dust; // where a land says nothing else
    Vector2 _muzzle{1.15f, 1.2f};

    Ref<GameObject> _hooves, _breath;
};
