#include "game/levels/AdventureService.hpp"

#include "game/contracts/IPlayerDataService.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/PlayerData.hpp"

std::vector<std::string> TrailhandSpawnLocationSettings::Validate() const
{
    std::vector<std::string> faults;
    for (const auto& [id, name] : MembersOf<TrailhandSpawnLocationId>())
        if (const BiomeId* const biome = biomes.Find(id);
            id != TrailhandSpawnLocationId::None && (!biome || *biome == BiomeId::None))
            faults.push_back("Missing entry for TrailhandSpawnLocationId." + std::string(name));
    return faults;
}

void TrailhandSpawnLocationSettings::Describe(Fields<TrailhandSpawnLocationSettings>& fields)
{
    fields.Add<&TrailhandSpawnLocationSettings::biomes>("biomes");
}

void AdventureService::Construct(SettingsAssets& settings, IPlayerDataService& record)
{
    _record = &record;
    _settings = &settings.Get<TrailhandSpawnLocationSettings>("spawn-locations");
}

void AdventureService::UnlockFastTravelLocation(TrailhandSpawnLocationId id, bool becomesRespawnLocation)
{
    if (AddOnce(_record->GetPlayerData().adventureData.unlockedFastTravelLocations, id) && becomesRespawnLocation)
        SetRespawnTrailhandLocation(id, false);
}

bool AdventureService::IsFastTravelLocationUnlocked(TrailhandSpawnLocationId id) const
{
    return Contains(_record->GetPlayerData().adventureData.unlockedFastTravelLocations, id);
}

void AdventureService::SetRespawnTrailhandLocation(TrailhandSpawnLocationId id, bool isOneTimeLocation)
{
    _previousRespawn = std::exchange(_respawn, id);
    _isOneTimeLocation = isOneTimeLocation;
}

void AdventureService::SetPreviousTravelLocationIfCurrentIsOneTimeLocation()
{
    if (std::exchange(_isOneTimeLocation, false))
        _respawn = _previousRespawn;
}

BiomeId AdventureService::GetTrailhandSpawnLocationBiomeId(TrailhandSpawnLocationId id) const
{
    const BiomeId* const biome = _settings->biomes.Find(id);
    return biome ? *biome : BiomeId::Prairies;
}
