#include "engine/ui/polygon/PolygonStyle.hpp"

#include "engine/ui/polygon/RoundedPolygon.hpp"

void PolygonStyle::Rounding::Describe(Fields<Rounding>& fields)
{
    fields.Add<&Rounding::rounding>("rounding", AtLeast(0));
    fields.Add<&Rounding::isPart>("isPart");
}

void PolygonStyle::Describe(Fields<PolygonStyle>& fields)
{
    fields.Add<&PolygonStyle::body>("body");
    fields.Add<&PolygonStyle::relief>("relief");
    fields.Add<&PolygonStyle::stroke>("stroke");
    fields.Add<&PolygonStyle::shadow>("shadow");
    fields.Add<&PolygonStyle::cornerColours>("cornerColours");
    fields.Add<&PolygonStyle::roundings>("roundings");
}

void PolygonStyle::ApplyTo(GameObject& object) const
{
    auto& polygon = object.Get<RoundedPolygon>();
    if (body)
        polygon.SetBody(*body);
    if (relief)
        polygon.SetRelief(*relief);
    if (stroke)
        polygon.SetStroke(*stroke);
    if (shadow)
        polygon.SetShadow(*shadow);

    std::vector<PolygonCorner> corners = polygon.GetCorners();
    for (std::size_t i = 0; i < std::min(corners.size(), cornerColours.size()); ++i)
        corners[i].colour = cornerColours[i];
    for (std::size_t i = 0; i < std::min(corners.size(), roundings.size()); ++i)
    {
        corners[i].rounding = roundings[i].rounding;
        corners[i].isPart = roundings[i].isPart;
    }
    polygon.SetCorners(std::move(corners));
}
