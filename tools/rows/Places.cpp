/*
 * Places creatures and items on the journey by reading zone numbers out of spawner and chest ids
 * and out of a fixed list of gathering spots. The constructor first settles where creatures live
 * and then spreads zones over items, because loot from a creature takes the zone of its home.
 * Recipes come last, since the zone of a product follows from its ingredients.
 */
#include "tools/rows/Places.hpp"
#include "game/config/ConfigTables.hpp"

namespace
{
// Of an id such as "Desert_Mid_Herds".
int ZoneOf(std::string_view spawner)
{
    // Each country passed over adds 3, so "Desert_Mid_Herds" gives 6 + 1 = 7. An id that begins
    // with no country ends at 12 or more, past the last zone.
    int zone = 0;
    for (const BiomeId country : Places::Countries)
        if (!spawner.starts_with(NameOf(country)))
            zone += Places::ZonesOfCountry;
        else
            break;
    return zone + (spawner.find("_Mid") != spawner.npos ? 1 : spawner.find("_High") != spawner.npos ? 2 : 0);
}

const std::map<std::string_view, int> sources = {
    {"Branches", 0},       {"Pebbles", 0},        {"PeanutBush", 0},   {"TreePrairies", 0},  {"Rock", 0},
    {"MushroomsGreen", 1}, {"CopperVein", 1},     {"IronVein", 1},     {"TreeMountains", 3}, {"MushroomsBlue", 3},
    {"TreeDesert", 6},     {"AdamantiteVein", 6}, {"MushroomsRed", 6}, {"TreeJungle", 9},    {"MushroomsYellow", 9},
};
} // namespace

Places::Places(const Config& config)
{
    for (const SpawnerRow& spawner : config.spawners)
    {
        // What hides in dens and side fields cannot be counted on.
        if (spawner.id.ends_with("Den") || spawner.id.ends_with("HiddenField"))
            continue;
        // The first spawner that lists a creature decides, as try_emplace leaves a known key
        // alone. The homes point into the tables, so the config has to outlive them.
        for (const std::string& id : spawner.populationDataList)
            if (const PopulationRow* population = config.populations.Find(id); population && !id.ends_with("Rare"))
                _homes.try_emplace(population->nonPlayerEntityId, Home{::ZoneOf(spawner.id), population});
    }
    FindItems(config);
}

void Places::FindItems(const Config& config)
{
    // Keeps the lowest zone and tells whether that changed anything: 3 after 6 stores 3 and
    // returns true, 6 after 3 leaves 3 and returns false.
    const auto add = [&](ItemId item, int zone) {
        const auto [known, isNew] = _items.try_emplace(item, zone);
        return isNew || std::exchange(known->second, std::min(known->second, zone)) > zone;
    };
    const auto addLoot = [&](const std::string& id, int zone) {
        const LootRow* const loot = config.loot.Find(id);
        if (!loot)
            return;
        for (const LootItem& entry : loot->lootItems)
        {
            add(entry.itemId, zone);
            if (const LootPoolRow* pool = config.lootPools.Find(entry.weightedLootPool))
                for (const WeightedLoot& part : pool->weightedLootItems)
                    add(part.itemId, zone);
        }
    };
    for (const ItemSourceRow& source : config.itemSources)
        addLoot(source.lootSettings, ZoneOf(source));
    for (const ChestRow& chest : config.chests)
        addLoot(chest.lootSettings, ::ZoneOf(chest.id));
    // Without a home the first zone of the biome counts: Desert stands at index 2, so 2 * 3 = 6.
    for (const CreatureRow& creature : config.creatures)
        if (const Home* home = Find(creature.nonPlayerEntityId))
            addLoot(creature.lootSettings, home->zone);
        else // caves and camps
            addLoot(creature.lootSettings,
                    int(std::ranges::find(Countries, creature.biome) - Countries) * ZonesOfCountry);
    constexpr int Town = 1; // its gate opens with the first outpost
    for (const VendorRow& vendor : config.vendors)
        for (const ItemId item : vendor.itemIds)
            add(item, Town);

    // A product may be an ingredient of a recipe further up the table, so the rounds go on until
    // one changes nothing. Zones can only fall, which ends the loop.
    for (bool isMore = true; std::exchange(isMore, false);)
        for (const CraftingRecipeRow& recipe : config.craftingRecipes)
            if (std::ranges::all_of(recipe.ingredients,
                                    [&](const ItemAmount& part) { return ZoneOf(part.itemId).has_value(); }))
            {
                // All parts are needed, so the farthest decides: parts from zones 1 and 3 make a
                // product of zone 3.
                int zone = 0;
                for (const ItemAmount& part : recipe.ingredients)
                    zone = std::max(zone, *ZoneOf(part.itemId));
                isMore |= add(recipe.itemId, zone);
            }
}

std::optional<int> Places::ZoneOf(ItemId item) const
{
    const auto found = _items.find(item);
    return found == _items.end() ? std::nullopt : std::optional(found->second);
}

const Places::Home* Places::Find(NonPlayerEntityId creature) const
{
    const auto found = _homes.find(creature);
    return found == _homes.end() ? nullptr : &found->second;
}

int Places::ZoneOf(const ItemSourceRow& source) const
{
    const auto found = sources.find(source.id);
    return found == sources.end() ? 0 : found->second;
}

BuildingId Places::GetBarrier(int zone)
{
    // Zone 4 is 1 * 3 + 1 and asks for the Mid barrier of Mountains; a name that is no building
    // gives None.
    const int part = zone % ZonesOfCountry;
    if (part == 0)
        return BuildingId::None;
    const std::string country(NameOf(Countries[zone / ZonesOfCountry]));
    return FromName<BuildingId>("AreaBarrier" + country + (part == 1 ? "Mid" : "High")).value_or(BuildingId::None);
}
