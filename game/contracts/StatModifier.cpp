/*
 * Describes a stat change by named fields, and finds the InternalStatId that bears the same name
 * as a TrailhandStatId.
 */
#include "game/contracts/StatModifier.hpp"

#include "engine/base/Fields.hpp"

void StatModifier::Describe(Fields<StatModifier>& fields)
{
    fields.Add<&StatModifier::trailhandStatId>("TrailhandStatId");
    // Bounded on one side only: -100 is the floor, and no ceiling is given.
    fields.Add<&StatModifier::modifier>("Modifier", AtLeast(-100));
    fields.Add<&StatModifier::trailhandStatAction>("TrailhandStatAction");
    fields.AddComputed("IsValid", &StatModifier::IsValid);
}

// Both lists use the same names.
InternalStatId ToInternalStatId(TrailhandStatId stat)
{
    // Goes by name because the numbers differ: HealthMax is 417367 in one list and 402036 in the
    // other. A name without a match becomes None.
    return FromName<InternalStatId>(NameOf(stat)).value_or(InternalStatId::None);
}
