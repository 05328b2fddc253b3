#include "game/levels/LevelLoadingService.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Outcome.hpp"
#include "engine/base/SlicedWork.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/scene/Scene.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/SceneNames.hpp"
#include "game/core/screen/ScreenTransitionService.hpp"
#include "game/core/start/SceneLoadingService.hpp"
#include "game/hero/TrailhandEntity.hpp"

namespace
{
constexpr float SecondsToCover = 1, SecondsToUncover = 2;
constexpr double SecondsToPrepare = 10; // at most, for the parts of a level that asked for it
} // namespace

void LevelSceneSettings::Describe(Fields<LevelSceneSettings>& fields)
{
    fields.Add<&LevelSceneSettings::levels>("levels");
}

std::vector<std::string> LevelSceneSettings::Validate() const
{
    std::vector<std::string> faults;
    for (const auto& [biome, name] : MembersOf<BiomeId>())
        if (const auto* const kinds = levels.Find(biome);
            biome != BiomeId::None && (!kinds || !kinds->Find(GameLevelType::BiomeArea)))
            faults.push_back(std::string(name) + " has no scene for its open country");
    return faults;
}

void LevelLoadingService::Construct()
{
    _settings = &_assets->Get<LevelSceneSettings>();
}

std::string LevelLoadingService::FindLevelName(BiomeId biome, GameLevelType type) const
{
    const auto* const kinds = _settings->levels.Find(biome);
    const std::string* const name = kinds ? kinds->Find(type) : nullptr;
    return name ? *name : std::string();
}

Promise<> LevelLoadingService::LoadStartLevel()
{
    return LoadLevel({.level = FindLevelName(BiomeId::Prairies, GameLevelType::BiomeArea)});
}

Promise<> LevelLoadingService::LoadLevel(LevelRequest request)
{
    if (_isInTransition)
        return Promise<>::Rejected("Another level is being loaded.");
    if (request.level.empty())
        return Promise<>::Rejected("There is no such level.");
    return Load(std::move(request));
}

Promise<> LevelLoadingService::Load(LevelRequest request)
{
    _isInTransition = true;
    _scenes->ReadAhead(request.level);
    _sprites->ForgetUnused(); // from here on only what is still in view counts as used
    Outcome<> opened;
    {
        const Hold block = BlockInput(*_events, InputType::All, "a level is being loaded");
        const Hold popups = HoldPopups(*_events, "a level is being loaded");
        ProtectHero();
        if (request.delay > 0)
        {
            // A window that is still open holds game time, and with all input off nobody could close it.
            const Promise<> delay = _calls->Wait(Clock::Frame, request.delay);
            co_await delay;
        }
        const auto ended =
            OutcomeOf(*this, _transitions->DoScreenTransition(request.transition, SecondsToCover, SecondsToUncover,
                                                              [this, request] { return OpenLevel(request); }));
        opened = co_await ended;
    }
    _safety.Release();
    _isInTransition = false;
    if (!opened.IsSuccessful())
        std::rethrow_exception(opened.error);
    _events->Raise(GameLevelLoadedTransitionFinishedEvent());
}

// Whoever is after him has had his chance, and whoever lies in wait for him has none until the player sees it.
void LevelLoadingService::ProtectHero()
{
    TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    _safety = hero ? hero->GetHealth().MakeInvulnerable("a level is being loaded") : Hold();
}

// Behind the cover.
Promise<> LevelLoadingService::OpenLevel(LevelRequest request)
{
    if (request.midTransitionFinished)
        request.midTransitionFinished();
    const Hold gaps = _sprites->LeaveGaps();
    const double startedAt = _clocks->Get(Clock::Real);
    const std::string startLevel = FindLevelName(BiomeId::Prairies, GameLevelType::BiomeArea);

    const Promise<Scene*> common = _scenes->LoadScene(SceneNames::GameplayCommon, ScenePlace::Beside);
    co_await common;

    _sprites->ForgetUnused(); // only what was in view until now stays, and goes unless the new level shows it
    _isLoading = true;
    _isReady = Promise<>();
    _dependencies = 0;
    const auto ended = OutcomeOf(*this, LoadScene(request.level));
    const Outcome<Scene*> entered = co_await ended;
    Scene* level = entered.result.value_or(nullptr);
    std::string failure;
    if (!entered.IsSuccessful())
    {
        failure = request.level + " could not be entered: " + entered.GetReason();
        Log::Error("{}", failure);
        if (request.level == startLevel)
            throw std::runtime_error(failure);
        request.level = startLevel;
        request.type = GameLevelType::BiomeArea;
        request.spawnPosition = nullptr;
        const Promise<Scene*> loaded = _scenes->LoadScene(startLevel, ScenePlace::OfActive);
        level = co_await loaded;
    }
    const Promise<> prepared = WaitForDependencies();
    co_await prepared;
    _isLoading = false;
    _sprites->ForgetUnused(); // the former level has gone, and nothing of the new one is drawn yet
    const Promise<> processed = ProcessLevel(request, level, startedAt);
    co_await processed;
    const Promise<> forgotten = ForgetFormerPictures();
    co_await forgotten;
    if (!failure.empty())
        throw std::runtime_error(failure);
}

// In the level that he is in already, only the hero goes elsewhere: what he has felled and emptied stays so.
Promise<Scene*> LevelLoadingService::LoadScene(std::string level)
{
    const Hold still = _scenes->HoldWorld(); // drawn once more, the former level would keep its pictures
    const bool isThere = _scenes->IsSceneLoaded(level);
    if (isThere)
    {
        const Promise<> replaced = ReplaceHero();
        co_await replaced;
    }
    const Promise<Scene*> loaded = _scenes->LoadScene(level, isThere ? ScenePlace::Beside : ScenePlace::OfActive);
    Scene* const scene = co_await loaded;
    if (scene->FindAll<GameLevel>().empty())
        throw std::runtime_error("it has no GameLevel");
    co_return scene;
}

// What never gets ready does not keep the cover closed.
Promise<> LevelLoadingService::WaitForDependencies()
{
    if (_dependencies == 0)
        co_return;
    const auto ended = OutcomeOf(*this, _calls->Within(Clock::Frame, SecondsToPrepare, _isReady));
    const Outcome<> ready = co_await ended;
    if (!ready.IsSuccessful())
        Log::Error("{} of the level's parts did not get ready: {}", _dependencies, ready.GetReason());
}

// Once the new level was drawn behind the cover, whole, what it does not show can go.
Promise<> LevelLoadingService::ForgetFormerPictures()
{
    while (_scenes->IsWorldHeld())
    {
        const Promise<> nextFrame = _calls->NextFrame();
        co_await nextFrame;
    }
    const Promise<> painted = _scenes->WaitForPictures();
    co_await painted;
    _sprites->ForgetUnused();
}

Promise<> LevelLoadingService::ReplaceHero()
{
    if (TrailhandEntity* const hero = _gameplay->GetTrailhandEntity())
        hero->DestroyEntity();
    const Promise<> gone = _calls->NextFrame();
    co_await gone;
}

// Each in a frame of its own; what is new in the level starts when the hero is there.
Promise<> LevelLoadingService::ProcessLevel(LevelRequest request, Scene* scene, double startedAt)
{
    const Hold still = _scenes->HoldWorld();
    GameLevel& level = *scene->FindAll<GameLevel>().front();
    SlicedWork paths([&] { level.BuildPaths(); });
    do
    {
        const Promise<> nextFrame = _calls->NextFrame();
        co_await nextFrame;
    } while (!paths.GoOn());
    _events->Raise(TrailhandSpawnEvent{request.spawnPosition ? request.spawnPosition() : std::nullopt});
    ProtectHero();
    const Promise<> nextFrame = _calls->NextFrame();
    co_await nextFrame;
    const auto milliseconds = static_cast<std::int64_t>((_clocks->Get(Clock::Real) - startedAt) * 1000);
    _events->Raise(GameLevelLoadedEvent{level, request.type, request.reason, milliseconds});
}

Hold LevelLoadingService::RegisterLevelDependency()
{
    if (!_isLoading)
        return Hold();
    ++_dependencies;
    return Hold([this, ready = _isReady] {
        if (ready == _isReady && --_dependencies == 0)
            ready.Resolve();
    });
}
