/*
 * Describes a Duration by one field, secondsValue, with 0 as its lower bound.
 */
#include "game/contracts/Duration.hpp"

#include "engine/base/Fields.hpp"

void Duration::Describe(Fields<Duration>& fields)
{
    fields.Add<&Duration::seconds>("secondsValue", AtLeast(0));
}
