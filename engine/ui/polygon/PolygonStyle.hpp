// A look that many polygons share, as a settings asset. What it does not state, the polygon keeps:
//
//     { "type": "PolygonStyle", "body": { "colour": "FCC740" }, "roundings": [ 14, 14, 0, 0 ] }
#pragma once

#include "engine/ui/Stylizer.hpp"
#include "engine/ui/polygon/PolygonLook.hpp"

class PolygonStyle : public Style
{
public:
    std::optional<BodySettings> body;
    std::optional<ReliefSettings> relief;
    std::optional<StrokeSettings> stroke;
    std::optional<ShadowSettings> shadow;
    // For each corner, in their order; the others keep theirs.
    std::vector<Colour> cornerColours;
    std::vector<float> roundings; // in units

    void ApplyTo(GameObject& object) const override;
    static void Describe(Fields<PolygonStyle>& fields);
};
