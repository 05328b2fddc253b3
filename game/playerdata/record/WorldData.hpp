// What the player has done to the world: buildings, bosses, places reached, cooldowns running.
#pragma once

#include "engine/base/DateTime.hpp"
#include "engine/base/OrderedMap.hpp"
#include "game/contracts/Amounts.hpp"
#include "game/contracts/ids/SpawnLocationIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"

struct BuildingsData
{
    OrderedMap<BuildingId, int> buildingsLevel;
    OrderedMap<std::string, DateTime> currencyPassiveFarmingStartDateTime; // by farm, UTC
    DateTime lastWelcomeBackPopupDisplayDateTime;

    OrderedMap<BuildingId, DateTime> buildingsCurrencyPassiveFarmingStartDateTime; // of older versions

    static void Describe(Fields<BuildingsData>& fields);
};

// Cooldowns are kept by the id of the place, with the moment they end.
struct AdventureData
{
    std::vector<BiomeId> openedBiomeBosses;
    std::vector<BiomeId> completedBiomeBosses;
    OrderedMap<BiomeId, std::uint32_t> bossAttempts;
    std::vector<TrailhandSpawnLocationId> unlockedFastTravelLocations;
    std::vector<TrailhandSpawnLocationId> revealedFastTravelLocations;
    OrderedMap<std::string, DateTime> snakeOilSellersCooldownFinishDate;
    std::vector<std::string> snakeOilSellersUsed;
    OrderedMap<std::string, DateTime> predatorCaveCooldownFinishDate;
    OrderedMap<std::string, std::string> predatorCaveCurrentLevel; // the scene it leads to
    OrderedMap<std::string, DateTime> mountainBonfireFreeCooldownFinishDate;
    OrderedMap<std::string, int> shortcutGatesVideosWatched;
    std::vector<std::string> shortcutGatesOpen;
    std::string predatorCaveVisit; // paid for, and not over: the way into that cave is open
    std::string wonLuckySpinner;   // not turned yet
    CurrencyAmount farePaid;       // of a journey on which the hero has not arrived

    static void Describe(Fields<AdventureData>& fields);
};

struct RateMeData
{
    std::vector<BiomeId> visitedBiomeIds;

    static void Describe(Fields<RateMeData>& fields);
};
