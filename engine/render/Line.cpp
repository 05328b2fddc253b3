/*
 * Draws a line through points as a ribbon, either in plain bands or with a repeated pattern.
 * BuildRibbon brings the points into the world and gives them their full width and sides; both
 * GetEdges and Draw start with it, so the edges match what is drawn. As the ribbon is built anew
 * each time, changed points or widths need no further call.
 */
#include "engine/render/Line.hpp"

#include "engine/base/Fields.hpp"
#include "engine/render/AtlasPages.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldGraphic.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"

void Line::Describe(Fields<Line>& fields)
{
    fields.Add<&Line::_points>("points");
    fields.Add<&Line::width>("width", AtLeast(0));
    fields.Add<&Line::colour>("colour");
    fields.Add<&Line::ink>("ink", AtLeast(0));
    fields.Add<&Line::inkColour>("inkColour");
    fields.Add<&Line::isLoop>("loop");
    fields.Add<&Line::isOnObject>("onObject");
    fields.Add<&Line::_patternName>("pattern");
}

void Line::Awake()
{
    SetPattern(_patternName.name);
}

void Line::SetPattern(std::string_view address)
{
    // Only a sprite already found allows the early return, so Awake still looks up the name that
    // came from the fields.
    if (_pattern && _pattern->GetName() == address)
        return;
    _pattern = address.empty() ? nullptr : &_sprites->Find(address);
    _patternName.name = address;
}

void Line::BuildRibbon()
{
    _ribbon.clear();
    for (const Vector2 point : _points)
        _ribbon.push_back({isOnObject ? GetObject().ToWorld(point) : point, width + 2 * ink});
    FindSides(_ribbon, isLoop);
}

std::vector<Vector2> Line::GetEdges()
{
    BuildRibbon();
    std::vector<Vector2> edges;
    for (const RibbonPoint& point : _ribbon)
    {
        edges.push_back(point.at + point.side * (point.width / 2));
        edges.push_back(point.at - point.side * (point.width / 2));
    }
    return edges;
}

Rect Line::GetBounds() const
{
    if (_points.empty())
        return {{0, 0}, {-1, -1}};
    const auto place = [&](Vector2 point) {
        return isOnObject ? GetObject().ToWorld(point) : point;
    };
    Rect bounds{place(_points.front()), place(_points.front())};
    for (const Vector2 point : _points)
        bounds = bounds.Joined({place(point), place(point)});
    // Twice what a straight stretch needs, which leaves room at the corners.
    return bounds.Grown(width + 2 * ink);
}

void Line::Draw(DrawList& list, float pixelsPerUnit)
{
    if (_points.size() < 2 || colour.a <= 0)
        return;
    BuildRibbon();
    if (_pattern)
    {
        const Vector2 size = _pattern->GetBox().GetSize();
        // The pattern's height is fitted to the ribbon's width, and its length follows. One 2 long
        // and 0.5 high on a ribbon 0.15 wide is scaled by 0.3 and repeats every 0.6.
        const float scale = _ribbon.front().width / size.y;
        for (RibbonPoint& point : _ribbon)
            point.colour = colour;
        return AddPatternedRibbon(list, _ribbon, isLoop, _pattern->Show(pixelsPerUnit * scale), size.x * scale,
                                  patternOffset);
    }
    // Paints the whole ribbon once; the sides found by BuildRibbon serve every width.
    const auto add = [&](float bandWidth, const Colour& paint) {
        for (RibbonPoint& point : _ribbon)
        {
            point.width = bandWidth;
            point.colour = paint;
        }
        AddRibbon(list, _ribbon, isLoop, _pages->GetWhite(), 1 / pixelsPerUnit);
    };
    // The rim is a wider band beneath, so it must come first. Its opacity is multiplied by the
    // line's, so both fade together.
    if (ink > 0)
        add(width + 2 * ink, inkColour.WithOpacity(inkColour.a * colour.a));
    add(width, colour);
}
