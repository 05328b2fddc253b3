#include "game/actors/LandLight.hpp"

#include <glm/common.hpp>

void LitPart::Describe(Fields<LitPart>& fields)
{
    fields.Include<Daylight>();
    fields.Add<&LitPart::points>("points", NotEmpty());
    fields.Add<&LitPart::reach>("reach", AtLeast(0));
    fields.Add<&LitPart::passage>("passage", AtLeast(0.1));
}

float LitPart::GetShare(Vector2 at) const
{
    float nearest = std::numeric_limits<float>::max();
    for (std::size_t i = 0; i < points.size(); ++i)
    {
        const Vector2 from = points[i], along = points[std::min(i + 1, points.size() - 1)] - from;
        const float length = glm::dot(along, along);
        const float share = length > 0 ? std::clamp(glm::dot(at - from, along) / length, 0.0f, 1.0f) : 0;
        nearest = std::min(nearest, glm::distance(at, from + along * share));
    }
    return 1 - glm::smoothstep(reach, reach + passage, nearest);
}

void LandLight::Describe(Fields<LandLight>& fields)
{
    fields.Include<Daylight>();
    fields.Add<&LandLight::parts>("parts");
    fields.Add<&LandLight::edges>("edges");
    fields.Add<&LandLight::shadow>("shadow");
    fields.Add<&LandLight::hooves>("hooves");
    fields.Add<&LandLight::breath>("breath");
    fields.Add<&LandLight::hasWind>("wind");
}

Daylight LandLight::GetDaylight(Vector2 at) const
{
    Daylight light = *this;
    for (const LitPart& part : parts)
        light = Mix(light, part, part.GetShare(at));
    return light;
}
