// How far the adventure has come: where the hero comes back after a death, where the map leads him, and which gangs he
// has met and beaten.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/Owner.hpp"
#include "game/contracts/ids/SpawnLocationIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"
#include "game/core/localization/TextKey.hpp"

// A place that the world map leads to.
struct FastTravelLocation
{
    TextKey name;
    bool isRevealed = false; // with a moment of its own, the first time that the map shows it

    static void Describe(Fields<FastTravelLocation>& fields);
};

// content/settings/spawn-locations.json
struct TrailhandSpawnLocationSettings : SettingsAsset
{
    static constexpr SettingsFile File = "spawn-locations";

    OrderedMap<TrailhandSpawnLocationId, BiomeId> biomes;
    OrderedMap<TrailhandSpawnLocationId, FastTravelLocation> fastTravel;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<TrailhandSpawnLocationSettings>& fields);
};

class Config;
class EventManager;
class IPlayerDataService;
struct AdventureData;
struct GameActionTriggeredEvent;

class AdventureService : public Owner
{
public:
    void Construct();

    // --- the map
    // Null for places that it does not lead to.
    const FastTravelLocation* FindFastTravelLocation(TrailhandSpawnLocationId id) const;
    // The map leads there from now on. `becomesRespawnLocation`: if it did not before.
    void UnlockFastTravelLocation(TrailhandSpawnLocationId id, bool becomesRespawnLocation);
    bool IsFastTravelLocationUnlocked(TrailhandSpawnLocationId id) const;
    bool ShouldRevealFastTravelLocation(TrailhandSpawnLocationId id) const;
    void RevealFastTravelLocation(TrailhandSpawnLocationId id);

    // --- the gang of each country
    bool IsBiomeBossOpened(BiomeId biome) const;
    bool IsBiomeBossCompleted(BiomeId biome) const;
    void OpenBiomeBoss(BiomeId biome);
    void AttemptBiomeBoss(BiomeId biome);
    // Opens the way to the next country.
    void CompleteBiomeBoss(BiomeId biome);

    // --- coming back

    // None: the start of the Prairies. It is forgotten when the game ends.
    TrailhandSpawnLocationId GetRespawnTrailhandSpawnLocationId() const { return _nextRespawn.value_or(_respawn); }
    // `isOneTimeLocation`: for the next journey only, then the lasting one counts again, however many were for one.
    void SetRespawnTrailhandLocation(TrailhandSpawnLocationId id, bool isOneTimeLocation);
    void SetPreviousTravelLocationIfCurrentIsOneTimeLocation();

    BiomeId GetTrailhandSpawnLocationBiomeId(TrailhandSpawnLocationId id) const;

private:
    void OnGameAction(const GameActionTriggeredEvent& event);

    Needed<SettingsAssets> _assets;
    Needed<EventManager> _events;
    Needed<const Config> _config;
    Needed<IPlayerDataService> _player;
    Needed<AdventureData> _record;
    const TrailhandSpawnLocationSettings* _settings = nullptr;
    TrailhandSpawnLocationId _respawn = TrailhandSpawnLocationId::None;
    std::optional<TrailhandSpawnLocationId> _nextRespawn;
};
