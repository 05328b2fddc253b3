#include "game/core/start/GameLoader.hpp"

#include "engine/base/Log.hpp"
#include "engine/platform/Preferences.hpp"
#include "game/contracts/IGameplayManagementService.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/core/screen/ScreenTransitionService.hpp"
#include "game/core/start/SceneLoadingService.hpp"

namespace
{
constexpr const char* WasIntroShown = "WasIntroVideoShown";
} // namespace

void GameLoader::Construct(Preferences& preferences, SceneLoadingService& scenes, ScreenTransitionService& transitions,
                           IGameplayManagementService& gameplay)
{
    _preferences = &preferences;
    _scenes = &scenes;
    _transitions = &transitions;
    _gameplay = &gameplay;
}

void GameLoader::Begin()
{
    if (_preferences->GetInteger(WasIntroShown))
        _gameplay->LoadStartLevel(nullptr).IgnoreErrors();
    else
        _transitions->DoScreenTransition(ScreenTransitionType::Fade, 0.4f, 0.6f, [this] { return LoadIntro(); })
            .Catch(*this, [this](const std::exception_ptr& error) {
                Log::Error("The game begins without its intro: {}", ErrorText(error));
                EndIntro();
            });
}

Promise<> GameLoader::LoadIntro()
{
    const Promise<Scene*> loaded = _scenes->LoadScene(SceneNames::Intro, ScenePlace::OfActive);
    co_await loaded;
}

void GameLoader::EndIntro()
{
    _preferences->SetInteger(WasIntroShown, 1);
    _gameplay->LoadStartLevel(nullptr).IgnoreErrors();
}
