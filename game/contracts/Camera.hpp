// Sending the camera away from the hero, to show something: a gate that opens, a building that is done. Who asks while
// another is shown waits his turn.
//
//     events.Ask(SetCameraTargetEvent{.target = &gate, .arrived = [&gate] { gate.Open(); }});
//     events.Ask(RemoveCameraTargetEvent{.target = &gate, .delay = 1});
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Geometry.hpp"
#include "engine/base/Hold.hpp"
#include "engine/scene/Ref.hpp"

#include <functional>

class GameObject;

struct SetCameraTargetEvent
{
    Ref<GameObject> target;
    float speed = 12;           // world units a second
    float maxTime = 1.5f;       // however far it is
    float height = 0;           // of the view there, in world units; 0 leaves it as it is
    Vector2 offset{0};          // of its middle from the target
    bool waitsForPopups = true; // until all are closed
    bool blocksPlayerInput = false;
    bool hidesHud = false;
    bool hidesTrailhand = false;        // creatures take no notice of him meanwhile
    std::function<void()> arrived = {}; // also if the target is gone by then
};

// On to the next one, or back to the hero.
struct RemoveCameraTargetEvent
{
    Ref<GameObject> target;
    float delay = 0;                 // real seconds before it leaves
    std::function<void()> left = {}; // it stands where it goes next
};

// How the hero is looked at. What is looked at lies `offset` from him: tall fronts above a street.
struct CameraZoom
{
    float multiplier = 1; // of the height of the view
    Vector2 offset{0};
    Ref<GameObject> foe{}; // kept in view beside him, wherever the two go
};
// Another view of him, until the hold is let go; of several, the first counts.
//
//     _view = ZoomCamera(events, "a view", {1.4f});
struct ZoomCameraRequest
{
    const std::string& why;
    const CameraZoom& zoom;
    Hold& hold;
};
inline Hold ZoomCamera(EventManager& events, const std::string& why, const CameraZoom& zoom)
{
    Hold hold;
    events.Ask(ZoomCameraRequest{why, zoom, hold});
    return hold;
}
