// A place with a name where the hero can arrive, by the map or after a death.
#pragma once

#include "engine/scene/GameObject.hpp"
#include "game/actors/GameplayManagementService.hpp"

class AdventureService;

class TrailhandSpawnLocation : public Component, public ITrailhandSpawnLocation
{
public:
    static void Describe(Fields<TrailhandSpawnLocation>& fields);

    // For places that get their name only when they are built. `becomesRespawnLocation`: the first time they are there.
    void SetId(TrailhandSpawnLocationId id, bool becomesRespawnLocation);

    TrailhandSpawnLocationId GetTrailhandSpawnLocationId() const override { return _id; }
    Vector2 GetSpawnPosition() const override { return GetObject().GetPosition(); }

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    Needed<GameplayManagementService> _gameplay;
    Needed<AdventureService> _adventure;
    TrailhandSpawnLocationId _id = TrailhandSpawnLocationId::None;
    bool _becomesRespawnLocation = false;
    bool _unlocksFastTravel = true;
};
