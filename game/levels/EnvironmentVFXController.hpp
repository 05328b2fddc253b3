// The light over what the camera sees and the wind in it, as each level states them. No wind blows in a cave.
#pragma once

#include "engine/base/Geometry.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/Ref.hpp"

class EventManager;
class GameLevel;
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

protected:
    void LateUpdate() override;

private:
    void OnLevelLoaded(const GameLevelLoadedEvent& event);

    Needed<EventManager> _events;
    Needed<WorldView> _view;
    Ref<GameObject> _windLines;
    Ref<UiImage> _edges; // over the whole screen
    Ref<const GameLevel> _level;
    float _edgesShown = 1;
};
