#include "game/actors/Passage.hpp"

#include "engine/base/Fields.hpp"

void Passage::Describe(Fields<Passage>& fields)
{
    fields.Add<&Passage::_length>("length", AtLeast(0));
}
