#include "game/levels/Commands.hpp"

#include "engine/base/Log.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/Offers.hpp"
#include "game/contracts/Popups.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/LevelLoadingService.hpp"

void CommandController::Construct(EventManager& events, DelayedCalls& calls, LevelLoadingService& levels,
                                  GameplayManagementService& gameplay, AdventureService& adventure,
                                  IPlayerAttention& attention)
{
    _events = &events;
    _calls = &calls;
    _levels = &levels;
    _gameplay = &gameplay;
    _adventure = &adventure;
    _attention = &attention;
}

void CommandController::Initialize()
{
    _events->Listen<TrailhandKilledEvent>(*this, [this](const TrailhandKilledEvent&) { Respawn().IgnoreErrors(); });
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

Promise<> CommandController::Respawn()
{
    // The screen wants to be answered, so buttons work.
    const Hold block = BlockInput(*_events, InputType::Player, "the hero is dead");
    const Hold offers = HoldOffers(*_events, "the hero is dead");
    const Ref<TrailhandEntity> dead(_gameplay->GetTrailhandEntity());
    const Promise<> pause = _calls->Wait(Clock::Frame, TimeToDisplayDeadScreen);
    co_await pause;
    // A journey that began meanwhile brings him back as well.
    if (!dead || _levels->IsInScreenTransition())
        co_return;
    const Promise<> shown = ShowDeadScreen();
    co_await shown;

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
    try
    {
        co_await back;
    }
    catch (const OwnerIsGone&)
    {
        throw;
    }
    catch (const std::exception& error)
    {
        Log::Error("The hero did not come back as he should: {}", error.what());
    }
}

// The screen is a courtesy: without it the hero comes back all the same.
Promise<> CommandController::ShowDeadScreen()
{
    const RequestPopupEvent request(PopupId::DeadScreen, {});
    _events->Ask(request);
    try
    {
        co_await request.hidden;
    }
    catch (const OwnerIsGone&)
    {
        throw;
    }
    catch (const std::exception&)
    {}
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
    _events->Ask(RequestPopupEvent(PopupId::BossDefeated, spoils));
}

Promise<> CommandController::ShowByCamera(SetCameraTargetEvent errand, float rest, std::function<void()> reached)
{
    const Promise<> there, back;
    errand.arrived = [there] {
        there.Resolve();
    };
    _events->Ask(errand);
    co_await there;
    const Promise<> pause = _calls->Wait(Clock::Real, rest / 2);
    co_await pause;
    if (reached)
        reached();
    _events->Ask(RemoveCameraTargetEvent{errand.target, rest / 2, [back] {
                                             back.Resolve();
                                         }});
    co_await back;
}
