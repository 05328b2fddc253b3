#include "game/levels/BiomeLooks.hpp"

void BiomeLook::Describe(Fields<BiomeLook>& fields)
{
    fields.Add<&BiomeLook::icon>("icon");
    fields.Add<&BiomeLook::background>("background");
    fields.Add<&BiomeLook::uncaughtCattle>("uncaughtCattle");
}

void BiomeLooks::Describe(Fields<BiomeLooks>& fields)
{
    fields.Add<&BiomeLooks::looks>("looks");
}

std::vector<std::string> BiomeLooks::Validate() const
{
    std::vector<std::string> faults;
    for (const auto& [biome, name] : MembersOf<BiomeId>())
        if (biome != BiomeId::None && !looks.Find(biome))
            faults.push_back(std::string(name) + " has no look");
    return faults;
}
