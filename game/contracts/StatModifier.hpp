// A change of one of the hero's stats, by gear, a skill, a horse or something eaten.
#pragma once

#include "game/contracts/ids/HeroIds.hpp"

template <class Record>
class Fields;

struct StatModifier
{
    TrailhandStatId trailhandStatId = TrailhandStatId::None;
    float modifier = 0;
    TrailhandStatAction trailhandStatAction = TrailhandStatAction::Add;

    bool IsValid() const { return trailhandStatId != TrailhandStatId::None; }
    bool operator==(const StatModifier&) const = default;
    static void Describe(Fields<StatModifier>& fields);
};

// A property of an item or a horse, as the screens list it.
struct InternalStatModifier
{
    InternalStatId internalStatId = InternalStatId::None;
    float modifier = 0;

    bool operator==(const InternalStatModifier&) const = default;
};

InternalStatId ToInternalStatId(TrailhandStatId stat);
