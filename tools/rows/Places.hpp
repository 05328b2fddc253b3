// Where the levels put what the tables describe, as far as ids tell: twelve zones in the order of the journey, three to
// a country, each behind a barrier that has to be repaired.
#pragma once

#include "game/config/Config.hpp"

#include <map>
#include <optional>

class Places
{
public:
    explicit Places(const Config& config);

    static constexpr int ZonesOfCountry = 3;
    static constexpr BiomeId Countries[] = {BiomeId::Prairies, BiomeId::Mountains, BiomeId::Desert, BiomeId::Jungle};

    struct Home
    {
        int zone = 0;
        const PopulationRow* population = nullptr;
    };
    // Where a kind is met as a rule; null for those of caves and camps.
    const Home* Find(NonPlayerEntityId creature) const;
    int ZoneOf(const ItemSourceRow& source) const;
    // The first in which play gives it, made there or found; nothing for what only rewards give.
    std::optional<int> ZoneOf(ItemId item) const;
    // What has to be repaired to come here from the zone before; None for the first of a country.
    static BuildingId GetBarrier(int zone);

private:
    void FindItems(const Config& config);

    std::map<NonPlayerEntityId, Home> _homes;
    std::map<ItemId, int> _items;
};
