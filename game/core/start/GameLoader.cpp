#include "game/core/start/GameLoader.hpp"

#include "engine/base/Log.hpp"
#include "game/contracts/IGameplayManagementService.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/core/screen/ScreenTransitionService.hpp"
#include "game/core/start/SceneLoadingService.hpp"
#include "game/playerdata/record/PlayerData.hpp"

void GameLoader::Construct(IPlayerDataService& record, SceneLoadingService& scenes,
                           ScreenTransitionService& transitions, IGameplayManagementService& gameplay)
{
    _record = &record;
    _scenes = &scenes;
    _transitions = &transitions;
    _gameplay = &gameplay;
}

void GameLoader::Begin()
{
    if (_record->GetPlayerData().progressionData.wasIntroVideoShown)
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
    _record->GetPlayerData().progressionData.wasIntroVideoShown = true;
    _record->SaveLocal();
    _gameplay->LoadStartLevel(nullptr).IgnoreErrors();
}
