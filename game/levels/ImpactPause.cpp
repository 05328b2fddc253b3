#include "game/levels/ImpactPause.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "game/contracts/Actors.hpp"

namespace
{
// Real seconds. Much longer, and it looks like a hitch.
constexpr double WhenCaught = 0.07, WhenKilled = 0.06;
constexpr float AlmostStill = 0.05f;
} // namespace

void ImpactPause::Initialize()
{
    _events->AddListener<&ImpactPause::OnCaught>(this);
    _events->AddListener<&ImpactPause::OnKilled>(this);
}

void ImpactPause::OnCaught(const CaughtCattleEvent&)
{
    Hesitate(WhenCaught);
}

void ImpactPause::OnKilled(const NonPlayerEntityKilledEvent& event)
{
    if (event.isByTrailhand)
        Hesitate(WhenKilled);
}

// Several at once are one.
void ImpactPause::Hesitate(double seconds)
{
    if (!_time->GetTimeScaleReasons().empty())
        return; // somebody else has the time
    _slow = _time->AddTimeScaleOverride("a blow has landed", AlmostStill);
    _calls->Replace(_end, *this, Clock::Real, seconds, [this] { _slow.Release(); });
}
