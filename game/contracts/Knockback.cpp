#include "game/contracts/Knockback.hpp"

#include "engine/base/Fields.hpp"

void Knockback::Describe(Fields<Knockback>& fields)
{
    fields.Add<&Knockback::force>("Force", AtLeast(0));
    fields.Add<&Knockback::duration>("Duration", AtLeast(0));
}
