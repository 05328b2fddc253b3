#include "game/levels/AdventureService.hpp"

#include "engine/assets/Validation.hpp"
#include "engine/base/EventManager.hpp"
#include "game/config/Config.hpp"
#include "game/config/IConfigService.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/PlayerData.hpp"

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
    _settings = &_assets->Get<TrailhandSpawnLocationSettings>("spawn-locations");
    _record->playerBegins.Listen(*this, [this] { UnlockFastTravelLocation(TrailhandSpawnLocationId::Ranch, false); });
    _events->AddListener<&AdventureService::OnGameAction>(this);
}

AdventureData& AdventureService::GetRecord() const
{
    return _record->GetPlayerData().adventureData;
}

// --- the map

const FastTravelLocation* AdventureService::FindFastTravelLocation(TrailhandSpawnLocationId id) const
{
    return _settings->fastTravel.Find(id);
}

void AdventureService::UnlockFastTravelLocation(TrailhandSpawnLocationId id, bool becomesRespawnLocation)
{
    if (AddOnce(GetRecord().unlockedFastTravelLocations, id) && becomesRespawnLocation)
        SetRespawnTrailhandLocation(id, false);
}

bool AdventureService::IsFastTravelLocationUnlocked(TrailhandSpawnLocationId id) const
{
    return Contains(GetRecord().unlockedFastTravelLocations, id);
}

bool AdventureService::ShouldRevealFastTravelLocation(TrailhandSpawnLocationId id) const
{
    const FastTravelLocation* const location = FindFastTravelLocation(id);
    return location && location->isRevealed && !Contains(GetRecord().revealedFastTravelLocations, id);
}

void AdventureService::RevealFastTravelLocation(TrailhandSpawnLocationId id)
{
    AddOnce(GetRecord().revealedFastTravelLocations, id);
}

// --- the gangs

bool AdventureService::IsBiomeBossOpened(BiomeId biome) const
{
    return Contains(GetRecord().openedBiomeBosses, biome);
}

bool AdventureService::IsBiomeBossCompleted(BiomeId biome) const
{
    return Contains(GetRecord().completedBiomeBosses, biome);
}

void AdventureService::OpenBiomeBoss(BiomeId biome)
{
    AddOnce(GetRecord().openedBiomeBosses, biome);
}

void AdventureService::AttemptBiomeBoss(BiomeId biome)
{
    if (biome != BiomeId::None)
        ++GetRecord().bossAttempts[biome];
}

void AdventureService::CompleteBiomeBoss(BiomeId biome)
{
    using enum TrailhandSpawnLocationId;
    AddOnce(GetRecord().completedBiomeBosses, biome);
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
    if (event.gameActionId == _config->GetConfig().featureSettings.openTownGateTrigger)
        SetRespawnTrailhandLocation(TrailhandSpawnLocationId::PrairiesMid, false);
}

BiomeId AdventureService::GetTrailhandSpawnLocationBiomeId(TrailhandSpawnLocationId id) const
{
    const BiomeId* const biome = _settings->biomes.Find(id);
    return biome ? *biome : BiomeId::Prairies;
}
