#include "game/levels/FastTravelService.hpp"

#include "game/actors/GameplayManagementService.hpp"
#include "game/config/settings/WorldSettings.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"
#include "game/contracts/Payment.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/Commands.hpp"
#include "game/levels/LevelLoadingService.hpp"
#include "game/playerdata/record/WorldData.hpp"

void FastTravelService::Construct()
{
    _events->AddListener<&FastTravelService::OnLeft>(this);
}

// The game ended on the way.
void FastTravelService::Initialize()
{
    GiveBackFare();
}

const CurrencyAmount& FastTravelService::GetFare() const
{
    return _config->worldSettings.fastTravelCost;
}

TrailhandSpawnLocationId FastTravelService::FindStopHere() const
{
    constexpr float InSight = 10; // where he would step down
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    for (const auto& [location, name] : MembersOf<TrailhandSpawnLocationId>())
        if (const auto* const stop = _gameplay->FindTrailhandSpawnLocation(location);
            hero && stop && _adventure->FindFastTravelLocation(location) &&
            glm::distance(stop->GetSpawnPosition(), hero->GetPosition()) <= InSight)
            return location;
    return TrailhandSpawnLocationId::None;
}

Refusal FastTravelService::CanTravel(TrailhandSpawnLocationId location) const
{
    if (!_adventure->FindFastTravelLocation(location) || _levels->IsInScreenTransition() || location == FindStopHere())
        return {RefusalReason::Locked};
    if (!_adventure->IsFastTravelLocationUnlocked(location))
        return {RefusalReason::Locked, "TOAST_COACH_LOCKED"};
    return {};
}

bool FastTravelService::IsCattleToStay() const
{
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    return hero && hero->GetLasso().IsCarryingCattle();
}

Refusal FastTravelService::Travel(TrailhandSpawnLocationId location, const Promise<>& left)
{
    return _payments->Pay(
        *this,
        [this, location] {
            return Terms{.refusal = CanTravel(location),
                         .cost = {.price = GetFare()},
                         .why = {RewardChangeReason::Travel, std::string(NameOf(location))}};
        },
        [this, location, left](const Cost&) {
            _record->farePaid = GetFare();
            _events->Raise(LeftEvent{location, left});
        });
}

void FastTravelService::OnLeft(const LeftEvent& event)
{
    event.left.Resolve();
    const Promise<> arrived = _commands->FastTravel(event.location, LevelLoadReason::FastTravelMap);
    arrived.IgnoreErrors();
    arrived.Catch(*this, [this](const std::exception_ptr&) { GiveBackFare(); });
    arrived.Then(*this, [this] { _record->farePaid = {}; }).IgnoreErrors();
}

void FastTravelService::GiveBackFare()
{
    CurrencyAmount& paid = _record->farePaid;
    if (const CurrencyAmount fare = std::exchange(paid, {}); fare.IsValid())
        _currencies->Change(fare, {RewardChangeReason::Travel, "not travelled"});
}
