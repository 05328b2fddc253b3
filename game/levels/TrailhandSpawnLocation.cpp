#include "game/levels/TrailhandSpawnLocation.hpp"

#include "engine/base/Fields.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/levels/AdventureService.hpp"

void TrailhandSpawnLocation::Describe(Fields<TrailhandSpawnLocation>& fields)
{
    fields.Add<&TrailhandSpawnLocation::_id>("id");
    fields.Add<&TrailhandSpawnLocation::_becomesRespawnLocation>("becomesRespawnLocation");
    fields.Add<&TrailhandSpawnLocation::_unlocksFastTravel>("unlocksFastTravel");
}

void TrailhandSpawnLocation::Awake()
{
    SetId(_id, _becomesRespawnLocation);
}

void TrailhandSpawnLocation::OnDestroy()
{
    _gameplay->UnregisterTrailhandSpawnLocation(*this);
}

void TrailhandSpawnLocation::SetId(TrailhandSpawnLocationId id, bool becomesRespawnLocation)
{
    _gameplay->UnregisterTrailhandSpawnLocation(*this);
    _id = id;
    if (id == TrailhandSpawnLocationId::None || !GetObject().IsActive())
        return;
    if (_unlocksFastTravel)
        _adventure->UnlockFastTravelLocation(id, becomesRespawnLocation);
    _gameplay->RegisterTrailhandSpawnLocation(*this);
}
