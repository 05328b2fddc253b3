// Brings in the game's scenes. Most stand beside the others for the whole run; a level takes the place of the one
// before it.
#pragma once

#include "engine/base/Hold.hpp"
#include "engine/base/Promise.hpp"

class DelayedCalls;
class EventManager;
class Scene;
class Scenes;
class Sprites;
class World;

struct SceneLoadedEvent
{
    std::string name;
};

enum class ScenePlace
{
    Beside,
    OfActive // the active scene goes first; this one is active from then on
};

class SceneLoadingService : public Owner
{
public:
    // If it cannot be loaded, the promise is rejected and the scene that had to go is back.
    Promise<Scene*> LoadScene(std::string name, ScenePlace place);
    void UnloadScene(const std::string& name);
    bool IsSceneLoaded(const std::string& name) const;
    // While the screen is still being covered, so that less is to be done behind it.
    void ReadAhead(const std::string& name);
    // For who opens a cover: once what lies behind it was drawn, with all its pictures.
    Promise<> WaitForPictures();
    // See Scenes.
    bool IsWorldHeld() const;
    Hold HoldWorld();

private:
    Promise<Scene*> Load(std::string name);
    Promise<Scene*> Replace(std::string name);
    Promise<Scene*> LoadAsActive(std::string name);

    Needed<Scenes> _scenes;
    Needed<World> _world;
    Needed<EventManager> _events;
    Needed<DelayedCalls> _calls;
    Needed<Sprites> _sprites;
};
