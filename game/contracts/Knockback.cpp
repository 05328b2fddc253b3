#include "game/contracts/Knockback.hpp"

#include "engine/base/Fields.hpp"

void Knockback::Describe(Fields<Knockback>& fields)
{
    fields.Add<&Knockback::force>("Force");
    fields.Add<&Knockback::duration>("Duration");
}
