#include "game/core/start/StartLevel.hpp"

#include "engine/base/Log.hpp"
#include "game/core/screen/ScreenTransitionService.hpp"
#include "game/core/start/SceneLoadingService.hpp"

void StartLevel::Construct(SceneLoadingService& scenes, ScreenTransitionService& transitions)
{
    _scenes = &scenes;
    _transitions = &transitions;
}

Promise<> StartLevel::LoadStartLevel(std::function<void()> midTransition)
{
    const Promise<> done = _transitions->DoScreenTransition(ScreenTransitionType::Loading, 1, 2,
                                                            [this, midTransition] { return Load(midTransition); });
    return done.Catch(*this, [](const std::exception_ptr& error) {
        Log::Error("The first level did not open: {}", ErrorText(error));
    });
}

Promise<> StartLevel::Load(std::function<void()> midTransition)
{
    if (midTransition)
        midTransition();
    const Promise<Scene*> loaded = _scenes->LoadScene("PrairiesLevel", ScenePlace::OfActive);
    co_await loaded;
}
