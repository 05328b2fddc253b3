#include "engine/render/GroundShape.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/SlicedWork.hpp"
#include "engine/render/AtlasPages.hpp"
#include "engine/render/Ribbon.hpp"
#include "engine/render/SmoothLine.hpp"
#include "engine/render/WorldGraphic.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/World.hpp"

#include <numeric>

namespace
{
constexpr int StepsPerPiece = 10, MostStepsPerPiece = 30;
constexpr float LongestStep = 0.7f; // of a road, whose bends would show corners
constexpr float Unseen = 0.008f;    // about half a pixel
constexpr std::size_t PointsInStretch = 12;

int CountStepsOfRoad(const std::vector<Vector2>& points)
{
    float longest = 0;
    for (std::size_t i = 1; i < points.size(); ++i)
        longest = std::max(longest, glm::distance(points[i - 1], points[i]));
    return std::clamp(static_cast<int>(longest / LongestStep), StepsPerPiece, MostStepsPerPiece);
}

float DistanceToSegment(Vector2 p, Vector2 a, Vector2 b)
{
    const Vector2 along = b - a;
    const float length = glm::dot(along, along);
    const float t = length > 0 ? std::clamp(glm::dot(p - a, along) / length, 0.0f, 1.0f) : 0;
    return glm::length(p - a - along * t);
}

bool IsInTriangle(Vector2 p, Vector2 a, Vector2 b, Vector2 c)
{
    return Cross(b - a, p - a) >= 0 && Cross(c - b, p - b) >= 0 && Cross(a - c, p - c) >= 0;
}

// Triangles that fill a counter-clockwise outline: cuts off ears until nothing is left.
std::vector<std::uint32_t> FillOutline(const std::vector<Vector2>& outline)
{
    std::vector<std::uint32_t> indices, left(outline.size());
    std::iota(left.begin(), left.end(), 0u);
    for (std::size_t i = 0, tries = 0; left.size() > 2 && tries < left.size(); ++tries)
    {
        const std::size_t count = left.size();
        const std::uint32_t a = left[(i + count - 1) % count], b = left[i % count], c = left[(i + 1) % count];
        const Rect box = Rect{outline[a], outline[a]}.Joined({outline[b], outline[b]}).Joined({outline[c], outline[c]});
        const bool isEar = Cross(outline[b] - outline[a], outline[c] - outline[b]) >= 0 &&
                           std::none_of(left.begin(), left.end(), [&](std::uint32_t other) {
                               return box.Contains(outline[other]) && other != a && other != b && other != c &&
                                      IsInTriangle(outline[other], outline[a], outline[b], outline[c]);
                           });
        if (isEar)
        {
            indices.insert(indices.end(), {a, b, c});
            left.erase(left.begin() + static_cast<std::ptrdiff_t>(i % count));
            tries = 0;
        }
        else
            ++i;
        i %= left.size();
    }
    return indices;
}

// A road that ends in the open ends round.
void AddRoundEnds(std::vector<RibbonPoint>& ribbon)
{
    constexpr float Angles[] = {18, 36, 54, 72, 86};
    const auto end = [&](const RibbonPoint& last, Vector2 outwards, float angle) {
        RibbonPoint point = last;
        point.at += outwards * (last.width / 2 * std::sin(ToRadians(angle)));
        point.width *= std::cos(ToRadians(angle));
        return point;
    };
    const RibbonPoint first = ribbon.front(), last = ribbon.back();
    const Vector2 ahead = Normalised(last.at - ribbon[ribbon.size() - 2].at);
    const Vector2 back = Normalised(first.at - ribbon[1].at);
    for (const float angle : Angles)
    {
        ribbon.insert(ribbon.begin(), end(first, back, angle));
        ribbon.push_back(end(last, ahead, angle));
    }
}
} // namespace

void GroundShape::Describe(Fields<GroundShape>& fields)
{
    fields.Add<&GroundShape::points>("points");
    fields.Add<&GroundShape::width>("width", AtLeast(0));
    fields.Add<&GroundShape::colour>("colour");
    fields.Add<&GroundShape::rimColour>("rimColour");
    fields.Add<&GroundShape::rim>("rim", AtLeast(0));
    fields.Add<&GroundShape::core>("core", AtLeast(0));
    fields.Add<&GroundShape::coreColour>("coreColour");
    fields.Add<&GroundShape::trackColour>("trackColour");
    fields.Add<&GroundShape::isOvergrown>("overgrown");
    fields.Add<&GroundShape::isDusty>("dusty");
}

bool GroundShape::IsDustAt(const World& world, Vector2 place)
{
    bool isDust = false;
    world.ForEach<GroundShape>([&](const GroundShape& shape) {
        isDust = isDust || (shape.isDusty && !shape.isOvergrown && shape.Covers(place));
    });
    return isDust;
}

std::vector<Vector2> GroundShape::FindLine(int steps) const
{
    std::vector<Vector2> line = SmoothLine(points, width <= 0, steps);
    if (width <= 0 && AreaOf(line) < 0)
        std::reverse(line.begin(), line.end());
    return line;
}

void GroundShape::Awake()
{
    _line = Simplified(FindLine(width > 0 ? CountStepsOfRoad(points) : StepsPerPiece), Unseen);
    Breathe(static_cast<int>(points.size()) / 2);
    if (_line.size() < 2)
        return;
    for (Vector2& point : _line)
        point = GetObject().ToWorld(point);
    if (width <= 0)
    {
        _indices = FillOutline(_line);
        Breathe(static_cast<int>(_line.size()) / 8);
    }

    _bounds = {_line.front(), _line.front()};
    for (const Vector2 point : _line)
        _bounds = _bounds.Joined({point, point});
    _bounds = _bounds.Grown(width / 2 + rim);
}

void GroundShape::OnEnable()
{
    WorldGraphic::OnEnable();
    ++GetView()._groundState;
}

void GroundShape::OnDisable()
{
    WorldGraphic::OnDisable();
    ++GetView()._groundState;
}

void GroundShape::Prepare()
{
    if (_line.size() >= 2)
        BuildFor(GetView().GetPixelsPerUnit());
}

void GroundShape::BuildFor(float pixelsPerUnit)
{
    // The camera is always zooming a little: only the softness of edges hangs on it.
    constexpr float Tolerance = 1.3f;
    if (pixelsPerUnit > _fineness * Tolerance || pixelsPerUnit * Tolerance < _fineness)
        Build(pixelsPerUnit);
}

void GroundShape::Build(float pixelsPerUnit)
{
    _fineness = pixelsPerUnit;
    _fills.clear();
    _stretches.clear();
    _quads.clear();
    const float pixel = 1 / pixelsPerUnit;
    if (width > 0)
    {
        constexpr float TrackAt = 0.21f, TrackWidth = 0.1f;
        if (rim > 0)
            AddBand(Rims, width + 2 * rim, rimColour, pixel);
        AddBand(Surfaces, width, colour, pixel);
        if (core > 0)
            AddBand(Cores, width - 2 * core, coreColour, pixel);
        else if (trackColour.a > 0)
        {
            Colour track = Mix(colour, trackColour, trackColour.a);
            track.a = 1;
            AddBand(Tracks, 2 * TrackAt * width + TrackWidth, track, pixel);
            AddBand(BetweenTracks, 2 * TrackAt * width - TrackWidth, colour, pixel);
        }
    }
    else
    {
        if (rim > 0)
            AddFill(Rims, -rim, rimColour, pixel);
        AddFill(Surfaces, 0, colour, pixel);
        if (core > 0)
            AddFill(Cores, core, coreColour, pixel);
    }
}

void GroundShape::AddBand(Layer layer, float bandWidth, const Colour& paint, float pixel)
{
    if (paint.a <= 0) // it only keeps the land free
        return;
    std::vector<RibbonPoint> ribbon;
    for (const Vector2 point : _line)
        ribbon.push_back({point, bandWidth, paint});
    AddRoundEnds(ribbon);
    FindSides(ribbon, false);
    AddStretches(layer, ribbon, [&](DrawList& list, std::span<const RibbonPoint> stretch) {
        AddRibbon(list, stretch, false, _pages->GetWhite(), pixel);
    });
}

// An area whose edge lies so far within the outline. It fades out within two pixels, which makes it smooth.
void GroundShape::AddFill(Layer layer, float inset, const Colour& paint, float pixel)
{
    if (paint.a <= 0)
        return;
    std::vector<RibbonPoint> edge;
    for (const Vector2 point : _line)
        edge.push_back({point, 0, paint});
    FindSides(edge, true);
    Fill& fill = _fills.emplace_back(Fill{layer, {}});
    for (RibbonPoint& point : edge)
    {
        point.at += point.side * inset;
        fill.corners.push_back({point.at, _pages->GetWhite(), paint});
    }
    edge.push_back(edge.front());
    AddStretches(layer, edge, [&](DrawList& list, std::span<const RibbonPoint> stretch) {
        for (std::size_t i = 0; i + 1 < stretch.size(); ++i)
        {
            const auto quad = list.AddQuads(1);
            const auto put = [&](const RibbonPoint& point, Vertex& seen, Vertex& gone) {
                seen = gone = {point.at, _pages->GetWhite(), point.colour};
                gone.at -= point.side * (2 * pixel);
                gone.colour.a = 0;
            };
            put(stretch[i], quad[0], quad[1]);
            put(stretch[i + 1], quad[3], quad[2]);
        }
    });
}

void GroundShape::AddStretches(Layer layer, std::span<const RibbonPoint> knots,
                               FunctionRef<void(DrawList&, std::span<const RibbonPoint>)> add)
{
    for (std::size_t first = 0; first + 1 < knots.size(); first += PointsInStretch)
    {
        const std::size_t count = std::min(PointsInStretch + 1, knots.size() - first);
        DrawList list;
        add(list, knots.subspan(first, count));
        Stretch& stretch = _stretches.emplace_back(
            Stretch{layer, {knots[first].at, knots[first].at}, _quads.size() / 4, list.CountVertices() / 4});
        for (const Vertex& vertex : list.GetVertices())
            stretch.bounds = stretch.bounds.Joined({vertex.at, vertex.at});
        _quads.insert(_quads.end(), list.GetVertices().begin(), list.GetVertices().end());
    }
}

bool GroundShape::Covers(Vector2 place, float margin) const
{
    if (_line.size() < 2 || !_bounds.Grown(margin).Contains(place))
        return false;
    const float reach = width / 2 + rim + margin;
    for (std::size_t i = 0; i + 1 < _line.size() && reach > 0; ++i)
    {
        const Vector2 a = _line[i], b = _line[i + 1];
        const bool isNear = std::min(a.x, b.x) - reach < place.x && place.x < std::max(a.x, b.x) + reach &&
                            std::min(a.y, b.y) - reach < place.y && place.y < std::max(a.y, b.y) + reach;
        if (isNear && DistanceToSegment(place, a, b) < reach)
            return true;
    }
    return width <= 0 && Contains(_line, place);
}

Rect GroundShape::GetBounds() const
{
    return _bounds;
}

void GroundShape::Draw(DrawList& list, float pixelsPerUnit)
{
    if (_line.size() < 2)
        return;
    BuildFor(pixelsPerUnit);
    const std::uint64_t order = list.GetOrder();
    for (const Fill& fill : _fills)
    {
        list.SetOrder(order + fill.layer);
        list.AddMesh(fill.corners, _indices);
    }
    const Rect& shown = GetView().GetDrawn();
    for (const Stretch& stretch : _stretches)
        if (stretch.bounds.Overlaps(shown))
        {
            list.SetOrder(order + stretch.layer);
            std::copy_n(_quads.begin() + static_cast<std::ptrdiff_t>(stretch.first * 4), stretch.count * 4,
                        list.AddQuads(stretch.count).begin());
        }
}
