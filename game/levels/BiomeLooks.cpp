#include "game/levels/BiomeLooks.hpp"

#include "engine/assets/Validation.hpp"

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
    return ValidateHasEntryForEach(looks);
}
