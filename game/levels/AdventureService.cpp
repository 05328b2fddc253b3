#include "game/levels/AdventureService.hpp"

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

void AdventureService::Construct(SettingsAssets& settings)
{
    _settings = &settings.Get<TrailhandSpawnLocationSettings>("spawn-locations");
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
