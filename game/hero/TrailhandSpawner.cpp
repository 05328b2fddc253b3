#include "game/hero/TrailhandSpawner.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Templates.hpp"
#include "game/hero/body/TrailhandStateController.hpp"

void TrailhandSpawner::Describe(Fields<TrailhandSpawner>& fields)
{
    fields.Add<&TrailhandSpawner::_trailhand>("trailhand");
    fields.Add<&TrailhandSpawner::_isFacingRight>("facesRight");
}

void TrailhandSpawner::OnEnable()
{
    _events->AddListener<&TrailhandSpawner::OnTrailhandSpawn>(this);
}

void TrailhandSpawner::OnDisable()
{
    _events->RemoveListener<&TrailhandSpawner::OnTrailhandSpawn>(this);
}

void TrailhandSpawner::OnTrailhandSpawn(const TrailhandSpawnEvent& event)
{
    const Vector2 place = event.spawnPosition.value_or(GetObject().GetPosition());
    _templates->Create<TrailhandStateController>(_trailhand, nullptr, place).SetLookDirection(_isFacingRight);
}
