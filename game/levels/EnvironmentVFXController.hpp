// The light over the land and the wind in it, as each level states them. No wind blows in a cave.
#pragma once

#include "engine/base/Geometry.hpp"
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
    void Construct() override;

    // How much of its light at the edges of the screen is there, from 0 to 1.
    void SetEdgesShown(float share);

private:
    void OnLevelLoaded(const GameLevelLoadedEvent& event);
    void ShowEdges();

    Needed<EventManager> _events;
    Needed<WorldView> _view;
    Ref<GameObject> _windLines;
    Ref<UiImage> _edges; // over the whole screen
    Ref<UiImage> _tint;
    Colour _edgeTint{0, 0, 0, 0};
    float _edgesShown = 1;
};
