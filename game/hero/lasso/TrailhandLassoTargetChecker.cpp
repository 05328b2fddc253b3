#include "game/hero/lasso/TrailhandLassoTargetChecker.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/physics/Collider.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/creatures/CattleEntity.hpp"

void TrailhandLassoTargetChecker::OnEnable()
{
    _events->AddListener<&TrailhandLassoTargetChecker::OnStatChanged>(this);
}

void TrailhandLassoTargetChecker::OnDisable()
{
    _events->RemoveListener<&TrailhandLassoTargetChecker::OnStatChanged>(this);
}

void TrailhandLassoTargetChecker::OnStatChanged(const TrailhandStatChangedEvent& event)
{
    if (event.statId == TrailhandStatId::LassoRange)
        UpdateRange();
}

// Its circle is one unit wide.
void TrailhandLassoTargetChecker::UpdateRange()
{
    const float diameter = _config->trailhandSettings.lassoRangeDiameter * _stats->GetLassoRangeMultiplier();
    GetObject().SetLocalScale(Vector2(diameter));
}

void TrailhandLassoTargetChecker::OnContactEnter(const Contact& contact)
{
    auto* const cattle = contact.other.GetObject().FindInParents<CattleEntity>(Search::All);
    if (cattle && !cattle->IsAttached() && !cattle->IsDomesticated())
        cattleEntityEnteredRange.Notify(*cattle);
}

void TrailhandLassoTargetChecker::OnContactExit(const Contact& contact)
{
    if (auto* const cattle = contact.other.GetObject().FindInParents<CattleEntity>(Search::All))
        cattleEntityLeftRange.Notify(*cattle);
}
