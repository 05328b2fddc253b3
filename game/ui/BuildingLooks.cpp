#include "game/ui/BuildingLooks.hpp"

#include "engine/assets/Validation.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/Graphic.hpp"

void BuildingHeader::Describe(Fields<BuildingHeader>& fields)
{
    fields.Add<&BuildingHeader::level>("level", AtLeast(0));
    fields.Add<&BuildingHeader::plate>("plate");
    fields.Add<&BuildingHeader::main>("main");
    fields.Add<&BuildingHeader::secondary>("secondary");
    fields.Add<&BuildingHeader::stats>("stats");
}

void BuildingLook::Describe(Fields<BuildingLook>& fields)
{
    fields.Add<&BuildingLook::lockIcon>("lockIcon");
    fields.Add<&BuildingLook::headers>("headers");
    fields.Add<&BuildingLook::behind>("behind");
    fields.Add<&BuildingLook::alsoBehind>("alsoBehind");
}

const BuildingHeader* BuildingLook::FindHeader(int level) const
{
    const BuildingHeader* best = nullptr;
    for (const BuildingHeader& each : headers)
        if (each.level <= level && (!best || each.level > best->level))
            best = &each;
    return best;
}

void BuildingLooks::Describe(Fields<BuildingLooks>& fields)
{
    fields.Add<&BuildingLooks::looks>("looks");
}

std::vector<std::string> BuildingLooks::Validate() const
{
    return ValidateHasEntryForEach(looks);
}

void BuildingTitleHeaderBackplate::Describe(Fields<BuildingTitleHeaderBackplate>& fields)
{
    fields.Add<&BuildingTitleHeaderBackplate::_main>("main");
    fields.Add<&BuildingTitleHeaderBackplate::_secondary>("secondary");
}

void BuildingTitleHeaderBackplate::SetupBackplateColours(const Colour& main, const Colour& secondary)
{
    for (const auto& [graphics, colour] : {std::pair(&_main, &main), std::pair(&_secondary, &secondary)})
        for (const Ref<Graphic>& graphic : *graphics)
            graphic->SetColour(colour->WithOpacity(graphic->GetColour().a));
}
