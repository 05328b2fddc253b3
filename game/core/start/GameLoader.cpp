#include "game/core/start/GameLoader.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Outcome.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/contracts/IStartLevel.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/core/screen/ScreenTransitionService.hpp"
#include "game/core/start/SceneLoadingService.hpp"
#include "game/playerdata/record/ProgressionData.hpp"

void GameLoader::Begin()
{
    if (_record->wasIntroVideoShown)
        BeginPlay().IgnoreErrors();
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
    const Promise<> painted = _scenes->WaitForPictures();
    co_await painted;
}

void GameLoader::EndIntro()
{
    _record->wasIntroVideoShown = true;
    _player->SaveLocal();
    BeginPlay().IgnoreErrors();
}

Promise<> GameLoader::BeginPlay()
{
    const Promise<> loaded = _level->LoadStartLevel();
    co_await loaded;
    const std::vector<std::function<Promise<>()>> steps = std::exchange(_startSteps, {});
    for (const auto& step : steps)
    {
        const auto ended = OutcomeOf(*this, Take(step));
        const Outcome<> done = co_await ended;
        if (!done.IsSuccessful())
            Log::Warning("A step at the start of play failed, the next one follows: {}", done.GetReason());
    }
}

// One that throws at once has failed like any other.
Promise<> GameLoader::Take(std::function<Promise<>()> step)
{
    const Promise<> done = step();
    co_await done;
}
