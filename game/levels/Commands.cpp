#include "game/levels/Commands.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Outcome.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/settings/CameraSettings.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/Offers.hpp"
#include "game/contracts/Popups.hpp"
#include "game/core/popups/PopupMotion.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/LevelLoadingService.hpp"

void CommandController::Initialize()
{
    _events->Listen<TrailhandKilledEvent>(*this, [this](const TrailhandKilledEvent&) { Respawn().IgnoreErrors(); });
    _events->Listen<PopupShowEvent>(*this, [this](const PopupShowEvent& shown) {
        if (shown.popupId == PopupId::DeadScreen) // once it can be read: whoever fought for his life still taps away
            _calls->In(*this, Clock::Frame, PopupMotion::FadeDuration, [this] { _tapsOfTheDead.Release(); });
    });
}

Promise<> CommandController::FastTravel(TrailhandSpawnLocationId location, LevelLoadReason reason, float delay)
{
    if (_levels->IsInScreenTransition())
        return Promise<>::Rejected("The hero is on his way already.");
    _events->Raise(FastTravelStartedEvent());
    if (reason == LevelLoadReason::FastTravelMap)
        _adventure->SetRespawnTrailhandLocation(location, false);
    LevelRequest request;
    request.level =
        _levels->FindLevelName(_adventure->GetTrailhandSpawnLocationBiomeId(location), GameLevelType::BiomeArea);
    request.reason = reason;
    request.delay = delay;
    request.spawnPosition = [this, location]() -> std::optional<Vector2> {
        const ITrailhandSpawnLocation* const place = _gameplay->FindTrailhandSpawnLocation(location);
        return place ? std::optional(place->GetSpawnPosition()) : std::nullopt;
    };
    const Promise<> done = _levels->LoadLevel(std::move(request));
    _adventure->SetPreviousTravelLocationIfCurrentIsOneTimeLocation();
    return done;
}

Promise<> CommandController::EnterArea(std::string level, GameLevelType type, TrailhandSpawnLocationId entrance)
{
    _adventure->SetRespawnTrailhandLocation(entrance, true);
    const auto stillness = std::make_shared<Hold>(_time->AddTimeScaleOverride("the hero goes into " + level, 0));
    const auto ended =
        OutcomeOf(*this, _levels->LoadLevel({.level = level, .type = type, .midTransitionFinished = [stillness] {
                                                 stillness->Release();
                                             }}));
    const Outcome<> entered = co_await ended;
    if (entered.IsSuccessful())
        co_return;
    stillness->Release();
    _adventure->SetPreviousTravelLocationIfCurrentIsOneTimeLocation();
    std::rethrow_exception(entered.error);
}

Promise<> CommandController::Respawn()
{
    const Hold block = BlockInput(*_events, InputType::Player, "the hero is dead");
    // Until there is something to answer, taps open nothing that would still be there after the way home.
    _tapsOfTheDead = BlockInput(*_events, InputType::All, "the hero has just fallen");
    const Hold offers = HoldOffers(*_events, "the hero is dead");
    const Ref<TrailhandEntity> dead(_gameplay->GetTrailhandEntity());
    const Promise<> pause = _calls->Wait(Clock::Frame, TimeToDisplayDeadScreen);
    co_await pause;
    // A journey that began meanwhile brings him back as well, if it gets anywhere.
    while (_levels->IsInScreenTransition())
    {
        const Promise<> nextFrame = _calls->NextFrame();
        co_await nextFrame;
    }
    if (!dead)
    {
        _tapsOfTheDead.Release();
        co_return;
    }
    // The screen is a courtesy: without it he comes back all the same.
    const RequestPopupEvent screen = OpenPopup(DeadScreenPopupPayload{});
    _events->Ask(screen);
    const auto answered = OutcomeOf(*this, screen.hidden);
    co_await answered;
    _tapsOfTheDead.Release();

    Promise<> back;
    if (const auto location = _adventure->GetRespawnTrailhandSpawnLocationId();
        location != TrailhandSpawnLocationId::None)
        back = FastTravel(location, LevelLoadReason::Death);
    else
    {
        LevelRequest request;
        request.level = _levels->FindLevelName(BiomeId::Prairies, GameLevelType::BiomeArea);
        request.reason = LevelLoadReason::Death;
        back = _levels->LoadLevel(std::move(request));
    }
    const auto ended = OutcomeOf(*this, back);
    const Outcome<> came = co_await ended;
    if (!came.IsSuccessful())
        Log::Error("The hero did not come back as he should: {}", came.GetReason());
}

Promise<> CommandController::ShowSpoils(BossDefeatedPopupPayload spoils)
{
    const Ref<TrailhandEntity> winner(_gameplay->GetTrailhandEntity());
    const Promise<> pause = _calls->Wait(Clock::Real, ShowBossDefeatedPopupDelay);
    co_await pause;
    if (!winner || !winner->IsAlive())
    {
        const Promise<> turn = _attention->GetTurn(Attention::NewItem);
        co_await turn;
    }
    _events->Ask(OpenPopup(spoils));
}

Promise<> CommandController::ShowByCamera(SetCameraTargetEvent errand, float rest, std::function<void()> reached)
{
    const Promise<> there, back;
    errand.arrived = [there] {
        there.Resolve();
    };
    _events->Ask(errand);
    co_await there;
    const float look = std::min(rest / 2, LongestLook);
    const Promise<> pause = _calls->Wait(Clock::Real, look);
    co_await pause;
    if (reached)
        reached();
    _events->Ask(RemoveCameraTargetEvent{errand.target, rest - look, [back] {
                                             back.Resolve();
                                         }});
    co_await back;
}

Promise<> CommandController::ShowPlace(GameObject& place, float CameraSettings::* rest, std::function<void()> reached,
                                       float height)
{
    const CameraSettings& settings = _config->cameraSettings;
    return ShowByCamera({.target = &place,
                         .speed = settings.cameraBuildingsMovementSpeed,
                         .maxTime = settings.cameraBuildingsMovementMaxTime,
                         .height = height,
                         .blocksPlayerInput = true,
                         .hidesHud = true,
                         .hidesTrailhand = true},
                        settings.*rest, std::move(reached));
}
