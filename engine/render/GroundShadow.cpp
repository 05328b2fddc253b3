#include "engine/render/GroundShadow.hpp"

void GroundShadow::Describe(Fields<GroundShadow>& fields)
{
    fields.Add<&GroundShadow::sprite>("sprite");
    fields.Add<&GroundShadow::width>("width", AtLeast(0));
    fields.Add<&GroundShadow::flatness>("flatness", AtLeast(0));
    fields.Add<&GroundShadow::colour>("colour");
}
