#include "game/meta/PlayerAttentionService.hpp"

#include "engine/base/Clocks.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/core/screen/ScreenTransitionService.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/TrailhandNearEntitiesChecker.hpp"
#include "game/hero/gathering/TrailhandGatherController.hpp"
#include "game/hero/lasso/TrailhandLassoController.hpp"
#include "game/input/InputService.hpp"
#include "game/levels/flying/FlyUIElementService.hpp"

namespace
{
// What he was paid may reach the purse first. Whoever ropes one after the other is paid all the time.
constexpr double MostSecondsForRewards = 2.5;
// He wants to see his tree fall, and the wood jump into his bag. If another stands beside it, he goes on with that.
constexpr double SecondsAfterWork = 1.4;
} // namespace

Promise<> PlayerAttentionService::GetTurn(Attention kind, float secondsFree)
{
    const auto behind = std::ranges::upper_bound(_waiting, kind, {}, &Turn::kind);
    return _waiting.insert(behind, {kind, secondsFree, _clocks->Get(Clock::Real), {}})->come;
}

Hold PlayerAttentionService::Keep(Attention kind)
{
    _kept.push_back(kind);
    return Hold([this, kind, life = GetLife()] {
        if (!life.expired())
            _kept.erase(std::ranges::find(_kept, kind));
    });
}

bool PlayerAttentionService::IsKeptFrom(Attention kind) const
{
    return std::ranges::any_of(_kept, [kind](Attention other) { return other != kind; });
}

bool PlayerAttentionService::IsFree() const
{
    return _kept.empty() && _input->IsPlayerInputEnabled() && !_popups->IsPopupActive() &&
           !_transitions->IsInTransition() && !_nearby->IsHeroHunted();
}

// From the first throw until the yard: nobody sells him anything there.
bool PlayerAttentionService::IsHerding() const
{
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    return hero && (hero->GetLasso().IsSpinning() || hero->GetLasso().IsCarryingCattle());
}

bool PlayerAttentionService::IsGathering() const
{
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    return hero && !hero->GetObject().Get<TrailhandGatherController>().IsIdle();
}

bool PlayerAttentionService::IsDue(const Turn& turn, double now) const
{
    if ((turn.kind >= Attention::Offer && IsHerding()) || now < _workedAt + SecondsAfterWork)
        return false;
    const double waited = now - std::max(_freeSince, turn.asked);
    return waited >= turn.seconds && (waited >= MostSecondsForRewards || !_flights->IsRewardFlying());
}

void PlayerAttentionService::Tick()
{
    const double now = _clocks->Get(Clock::Real);
    if (IsGathering())
        _workedAt = now;
    if (!IsFree())
        _freeSince = now;
    else if (!_waiting.empty() && IsDue(_waiting.front(), now))
    {
        // Of places to be shown, all at once: the camera goes from one to the next, and comes back once.
        const bool isJourney = _waiting.front().kind == Attention::Camera;
        do
        {
            const Promise<> turn = std::move(_waiting.front().come);
            _waiting.erase(_waiting.begin());
            turn.Resolve();
        } while (isJourney && !_waiting.empty() && _waiting.front().kind == Attention::Camera);
    }
}
