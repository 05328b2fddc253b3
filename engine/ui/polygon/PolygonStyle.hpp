// A look that many polygons share, as a settings asset. What it does not state, the polygon keeps:
//
//     { "type": "PolygonStyle", "body": { "colour": "FCC740" }, "roundings": [ { "rounding": 14 } ] }
#pragma once

#include "engine/ui/Stylizer.hpp"
#include "engine/ui/polygon/PolygonLook.hpp"

class PolygonStyle : public Style
{
public:
    // In units, or as a part of the roundest that fits, as PolygonCorner has it.
    struct Rounding
    {
        float rounding = 0;
        bool isPart = false;

        static void Describe(Fields<Rounding>& fields);
    };

    std::optional<BodySettings> body;
    std::optional<ReliefSettings> relief;
    std::optional<StrokeSettings> stroke;
    std::optional<ShadowSettings> shadow;
    // For each corner, in their order; the others keep theirs.
    std::vector<Colour> cornerColours;
    std::vector<Rounding> roundings;

    void ApplyTo(GameObject& object) const override;
    static void Describe(Fields<PolygonStyle>& fields);
};
