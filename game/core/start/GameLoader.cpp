#include "game/core/start/GameLoader.hpp"

#include "engine/base/Log.hpp"
#include "engine/platform/Preferences.hpp"
#include "game/contracts/IGameplayManagementService.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/core/start/SceneLoadingService.hpp"

namespace
{
constexpr const char* WasIntroShown = "WasIntroVideoShown";
} // namespace

void GameLoader::Construct(Preferences& preferences, SceneLoadingService& scenes, IGameplayManagementService& gameplay)
{
    _preferences = &preferences;
    _scenes = &scenes;
    _gameplay = &gameplay;
}

void GameLoader::Initialize()
{
    if (_preferences->GetInteger(WasIntroShown))
    {
        _gameplay->LoadStartLevel(nullptr).IgnoreErrors();
        return;
    }
    _scenes->LoadScene(SceneNames::Intro, ScenePlace::Beside).Catch(*this, [this](const std::exception_ptr& error) {
        Log::Error("The game begins without its intro: {}", ErrorText(error));
        EndIntro();
    });
}

void GameLoader::EndIntro()
{
    _preferences->SetInteger(WasIntroShown, 1);
    _gameplay->LoadStartLevel([this] { _scenes->UnloadScene(SceneNames::Intro); }).IgnoreErrors();
}
