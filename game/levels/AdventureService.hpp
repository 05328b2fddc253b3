// Where the hero comes back after a death, and which country each named place is in.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/Owner.hpp"
#include "game/contracts/ids/SpawnLocationIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"

// content/settings/spawn-locations.json
struct TrailhandSpawnLocationSettings : SettingsAsset
{
    OrderedMap<TrailhandSpawnLocationId, BiomeId> biomes;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<TrailhandSpawnLocationSettings>& fields);
};

class IPlayerDataService;

class AdventureService : public Owner
{
public:
    void Construct(SettingsAssets& settings, IPlayerDataService& record);

    // The map leads there from now on. `becomesRespawnLocation`: if it did not before.
    void UnlockFastTravelLocation(TrailhandSpawnLocationId id, bool becomesRespawnLocation);
    bool IsFastTravelLocationUnlocked(TrailhandSpawnLocationId id) const;

    // None: the start of the Prairies. It is forgotten when the game ends.
    TrailhandSpawnLocationId GetRespawnTrailhandSpawnLocationId() const { return _respawn; }
    // `isOneTimeLocation`: for the next journey only, then the one before counts again.
    void SetRespawnTrailhandLocation(TrailhandSpawnLocationId id, bool isOneTimeLocation);
    void SetPreviousTravelLocationIfCurrentIsOneTimeLocation();

    BiomeId GetTrailhandSpawnLocationBiomeId(TrailhandSpawnLocationId id) const;

private:
    IPlayerDataService* _record = nullptr;
    const TrailhandSpawnLocationSettings* _settings = nullptr;
    TrailhandSpawnLocationId _respawn = TrailhandSpawnLocationId::None;
    TrailhandSpawnLocationId _previousRespawn = TrailhandSpawnLocationId::None;
    bool _isOneTimeLocation = false;
};
