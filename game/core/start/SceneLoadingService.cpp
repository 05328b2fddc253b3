#include "game/core/start/SceneLoadingService.hpp"

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/scene/Scenes.hpp"

Promise<Scene*> SceneLoadingService::LoadScene(std::string name, ScenePlace place)
{
    return place == ScenePlace::Beside ? Load(std::move(name)) : Replace(std::move(name));
}

Promise<Scene*> SceneLoadingService::Load(std::string name)
{
    const Promise<Scene*> loaded = _scenes->Load(name);
    Scene* const scene = co_await loaded;
    _events->Raise(SceneLoadedEvent{name});
    co_return scene;
}

Promise<Scene*> SceneLoadingService::Replace(std::string name)
{
    if (!_scenes->Has(name))
        throw std::runtime_error("There is no scene \"" + name + "\".");
    const std::string former = _world->GetActiveScene() ? _world->GetActiveScene()->GetName() : "";
    const Promise<> unloaded = _scenes->Unload(former);
    co_await unloaded;

    std::exception_ptr failure;
    try
    {
        const Promise<Scene*> loaded = LoadAsActive(name);
        Scene* const scene = co_await loaded;
        co_return scene;
    }
    catch (...)
    {
        failure = std::current_exception();
    }
    const Promise<Scene*> isBack = LoadAsActive(former);
    co_await isBack;
    std::rethrow_exception(failure);
}

Promise<Scene*> SceneLoadingService::LoadAsActive(std::string name)
{
    const Promise<Scene*> loaded = Load(std::move(name));
    Scene* const scene = co_await loaded;
    _world->SetActiveScene(*scene);
    co_return scene;
}

void SceneLoadingService::UnloadScene(const std::string& name)
{
    _scenes->Unload(name).IgnoreErrors();
}

bool SceneLoadingService::IsSceneLoaded(const std::string& name) const
{
    return _scenes->IsLoaded(name);
}

void SceneLoadingService::ReadAhead(const std::string& name)
{
    _scenes->ReadAhead(name).IgnoreErrors(); // Load tells them
}

// One that cannot be painted does not keep the cover closed.
Promise<> SceneLoadingService::WaitForPictures()
{
    constexpr int MostFramesToPaint = 600;
    const Hold gaps = _sprites->LeaveGaps();
    for (int frame = 0; frame < 2 || (frame < MostFramesToPaint && _sprites->HasGaps()); ++frame)
    {
        const Promise<> drawn = _calls->NextFrame();
        co_await drawn;
    }
}

bool SceneLoadingService::IsWorldHeld() const
{
    return _scenes->IsWorldHeld();
}

Hold SceneLoadingService::HoldWorld()
{
    return _scenes->HoldWorld();
}
