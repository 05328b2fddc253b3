#include "game/levels/AdventureService.hpp"

#include "engine/assets/Validation.hpp"
#include "engine/base/EventManager.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/WorldData.hpp"

std::vector<std::string> TrailhandSpawnLocationSettings::Validate() const
{
    std::vector<std::string> faults = ValidateHasEntryForEach(biomes);
    for (const auto& [id, biome] : biomes)
        if (biome == BiomeId::None)
            faults.push_back(std::string(NameOf(id)) + " lies in no country");
    return faults;
}

void TrailhandSpawnLocationSettings::Describe(Fields<TrailhandSpawnLocationSettings>& fields)
{
    fields.Add<&TrailhandSpawnLocationSettings::biomes>("biomes");
    fields.Add<&TrailhandSpawnLocationSettings::fastTravel>("fastTravel");
}

void FastTravelLocation::Describe(Fields<FastTravelLocation>& fields)
{
    fields.Add<&FastTravelLocation::name>("name");
    fields.Add<&FastTravelLocation::isRevealed>("revealed");
}

void AdventureService::Construct()
{
    _settings = &_assets->Get<TrailhandSpawnLocationSettings>();
    _player->playerBegins.Listen(*this, [this] { UnlockFastTravelLocation(TrailhandSpawnLocationId::Ranch, false); });
    _events->AddListener<&AdventureService::OnGameAction>(this);
}

// --- the map

const FastTravelLocation* AdventureService::FindFastTravelLocation(TrailhandSpawnLocationId id) const
{
    return _settings->fastTravel.Find(id);
}

void AdventureService::UnlockFastTravelLocation(TrailhandSpawnLocationId id, bool becomesRespawnLocation)
{
    if (AddOnce(_record->unlockedFastTravelLocations, id) && becomesRespawnLocation)
        SetRespawnTrailhandLocation(id, false);
}

bool AdventureService::IsFastTravelLocationUnlocked(TrailhandSpawnLocationId id) const
{
    return Contains(_record->unlockedFastTravelLocations, id);
}

bool AdventureService::ShouldRevealFastTravelLocation(TrailhandSpawnLocationId id) const
{
    const FastTravelLocation* const location = FindFastTravelLocation(id);
    return location && location->isRevealed && !Contains(_record->revealedFastTravelLocations, id);
}

void AdventureService::RevealFastTravelLocation(TrailhandSpawnLocationId id)
{
    AddOnce(_record->revealedFastTravelLocations, id);
}

// --- the gangs

bool AdventureService::IsBiomeBossOpened(BiomeId biome) const
{
    return Contains(_record->openedBiomeBosses, biome);
}

bool AdventureService::IsBiomeBossCompleted(BiomeId biome) const
{
    return Contains(_record->completedBiomeBosses, biome);
}

void AdventureService::OpenBiomeBoss(BiomeId biome)
{
    AddOnce(_record->openedBiomeBosses, biome);
}

void AdventureService::AttemptBiomeBoss(BiomeId biome)
{
    if (biome != BiomeId::None)
        ++_record->bossAttempts[biome];
}

void AdventureService::CompleteBiomeBoss(BiomeId biome)
{
    using enum TrailhandSpawnLocationId;
    AddOnce(_record->completedBiomeBosses, biome);
    UnlockFastTravelLocation(biome == BiomeId::Prairies    ? MountainsLow
                             : biome == BiomeId::Mountains ? DesertLow
                             : biome == BiomeId::Desert    ? JungleLow
                                                           : None,
                             false);
}

// --- coming back

void AdventureService::SetRespawnTrailhandLocation(TrailhandSpawnLocationId id, bool isOneTimeLocation)
{
    if (isOneTimeLocation)
        _nextRespawn = id;
    else
    {
        _respawn = id;
        _nextRespawn.reset();
    }
}

void AdventureService::SetPreviousTravelLocationIfCurrentIsOneTimeLocation()
{
    _nextRespawn.reset();
}

// With its gate open, the town takes him in.
void AdventureService::OnGameAction(const GameActionTriggeredEvent& event)
{
    if (event.gameActionId == _config->featureSettings.openTownGateTrigger)
        SetRespawnTrailhandLocation(TrailhandSpawnLocationId::PrairiesMid, false);
}

BiomeId AdventureService::GetTrailhandSpawnLocationBiomeId(TrailhandSpawnLocationId id) const
{
    const BiomeId* const biome = _settings->biomes.Find(id);
    return biome ? *biome : BiomeId::Prairies;
}
