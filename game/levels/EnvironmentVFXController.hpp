// The wind over the land, drawn as lines: none blows in a cave.
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/scene/Ref.hpp"

class EventManager;
class GameObject;
struct GameLevelLoadedEvent;

class EnvironmentVFXController : public Component
{
public:
    static void Describe(Fields<EnvironmentVFXController>& fields);
    void Construct(EventManager& events);

private:
    void OnLevelLoaded(const GameLevelLoadedEvent& event);

    Ref<GameObject> _windLines;
};
