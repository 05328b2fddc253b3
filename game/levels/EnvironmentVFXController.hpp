// The light over the land and the wind in it, as each level states them. No wind blows in a cave.
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/scene/Ref.hpp"

class EventManager;
class GameObject;
class UiImage;
class WorldView;
struct GameLevelLoadedEvent;

class EnvironmentVFXController : public Component
{
public:
    static void Describe(Fields<EnvironmentVFXController>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(EventManager& events, WorldView& view);

private:
    void OnLevelLoaded(const GameLevelLoadedEvent& event);

    WorldView* _view = nullptr;
    Ref<GameObject> _windLines;
    Ref<UiImage> _edges; // over the whole screen
    Ref<UiImage> _tint;
};
