#include "game/actors/LandLight.hpp"

void LandLight::Describe(Fields<LandLight>& fields)
{
    fields.Add<&LandLight::edgeTint>("edgeTint");
    fields.Add<&LandLight::edges>("edges");
    fields.Add<&LandLight::tint>("tint");
    fields.Add<&LandLight::shadow>("shadow");
    fields.Add<&LandLight::hooves>("hooves");
    fields.Add<&LandLight::breath>("breath");
    fields.Add<&LandLight::hasWind>("wind");
}
