#include "engine/render/Wall.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/SlicedWork.hpp"
#include "engine/render/AtlasPages.hpp"
#include "engine/render/Floor.hpp"
#include "engine/render/GroundShape.hpp"
#include "engine/render/PlaceNoise.hpp"
#include "engine/render/Ribbon.hpp"
#include "engine/render/SmoothLine.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/Stirrer.hpp"
#include "engine/render/WorldGraphic.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"

namespace
{
// A face that runs up the screen would not be seen from where we look: it leans back a little.
constexpr float Lean = 0.25f;
// The edge of a near wall is as wide beside us as before us, nearly.
constexpr float EdgeLean = 0.6f;
constexpr float SliceWidth = 0.5f;
// Narrower, nothing of a drawing is left of the line at its foot; and narrower still, its cracks would wind like a
// rope, so that one column of it is drawn out.
constexpr float Narrow = 0.6f, EdgeOn = 0.45f;
constexpr float Whole = 1.2f;           // the column without a crack
constexpr int ShadeTip = 4;             // slices, in which the shade comes to a point
constexpr std::size_t SlicesInRun = 16; // looked at together: most of a long wall is out of sight

float SmoothStep(float from, float to, float value)
{
    const float t = std::clamp((value - from) / (to - from), 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}
} // namespace

void Wall::Piece::Describe(Fields<Piece>& fields)
{
    fields.Add<&Piece::sprite>("sprite");
    fields.Add<&Piece::weight>("weight", AtLeast(0));
    fields.Add<&Piece::isMirrored>("mirrored");
}

void Wall::Place::Describe(Fields<Place>& fields)
{
    fields.Add<&Place::at>("at");
    fields.Add<&Place::near>("near");
    fields.Add<&Place::sprite>("sprite");
}

void Wall::Describe(Fields<Wall>& fields)
{
    fields.Add<&Wall::points>("points");
    fields.Add<&Wall::pieces>("pieces", NotEmpty());
    fields.Add<&Wall::begins>("begins");
    fields.Add<&Wall::ends>("ends");
    fields.Add<&Wall::places>("places");
    fields.Add<&Wall::spacing>("spacing", AtLeast(0.1));
    fields.Add<&Wall::height>("height", AtLeast(0));
    fields.Add<&Wall::isUpright>("upright");
    fields.Add<&Wall::isNear>("onOurSide");
    fields.Add<&Wall::isMirroring>("mirroring");
    fields.Add<&Wall::scale>("scale");
    fields.Add<&Wall::sway>("sway");
    fields.Add<&Wall::shade>("shade");
    fields.Add<&Wall::shadeWidth>("shadeWidth", AtLeast(0));
    fields.Add<&Wall::colour>("colour");
    fields.Add<&Wall::seed>("seed");
}

// --- the line

std::vector<Wall::Course> Wall::FindCourses() const
{
    constexpr int Steps = 8;
    std::vector<Course> courses;
    const auto* const floor = points.empty() ? GetObject().Find<Floor>() : nullptr;
    const auto* const shape = points.empty() ? GetObject().Find<GroundShape>() : nullptr;
    if (floor)
        for (const auto& [rim, isLoop] : floor->FindRim())
        {
            std::vector<Vector2> line = rim;
            if (isNear)
                std::reverse(line.begin(), line.end());
            courses.push_back(MakeCourse(line, isLoop, false));
        }
    else
        courses.push_back(MakeCourse(shape ? shape->FindLine(Steps) : SmoothLine(points, false, Steps),
                                     shape && shape->width <= 0, shape && shape->width <= 0));
    std::erase_if(courses, [](const Course& course) { return course.knots.size() < 2; });
    FindPlaces(courses);
    return courses;
}

Wall::Course Wall::MakeCourse(const std::vector<Vector2>& points, bool isLoop, bool isEdge) const
{
    Course course{{}, isLoop, 1, {}};
    if (points.size() < 2)
        return course;
    std::vector<Vector2> line = points;
    if (isLoop)
        line.push_back(line.front());
    const float lean = GetLean();
    std::vector<Knot>& knots = course.knots;
    knots.resize(line.size());
    for (std::size_t i = 0; i < line.size(); ++i)
    {
        const std::size_t last = line.size() - 1;
        const Vector2 before = i > 0 ? line[i - 1] : isLoop ? line[last - 1] : line[i];
        const Vector2 after = i < last ? line[i + 1] : isLoop ? line[1] : line[i];
        const Vector2 ahead = Normalised(after - before);
        knots[i].up = Vector2(0, 1 - lean) + Vector2(-ahead.y, ahead.x) * lean;
        knots[i].foot = isEdge ? line[i] - knots[i].up * height : line[i];
        knots[i].along = i > 0 ? knots[i - 1].along + glm::length(line[i] - line[i - 1]) : 0;
    }
    course.width = knots.back().along / std::max(1.0f, std::round(knots.back().along / spacing));
    return course;
}

void Wall::FindPlaces(std::vector<Course>& courses) const
{
    for (const Place& place : places)
    {
        Course* course = courses.empty() ? nullptr : &courses.front();
        float along = place.at, least = std::numeric_limits<float>::max();
        for (Course& other : courses)
            for (const Knot& knot : other.knots)
                if (const float distance = place.near ? glm::distance(knot.foot, *place.near) : least; distance < least)
                {
                    course = &other;
                    along = knot.along;
                    least = distance;
                }
        if (course)
            course->places.emplace_back(static_cast<int>(std::floor(along / course->width)), &place);
    }
}

namespace
{
template <class Knot>
Knot FindKnot(const std::vector<Knot>& line, float along)
{
    const auto isBefore = [](const Knot& knot, float at) {
        return knot.along < at;
    };
    const auto after = std::lower_bound(line.begin() + 1, line.end() - 1, along, isBefore);
    const Knot &a = *(after - 1), &b = *after;
    const float t = b.along > a.along ? (along - a.along) / (b.along - a.along) : 0; // goes on straight at its ends
    return {Mix(a.foot, b.foot, t), Mix(a.up, b.up, t), along};
}

template <class Places>
auto FindPlace(const Places& places, int number)
{
    const auto found =
        std::find_if(places.begin(), places.end(), [&](const auto& place) { return place.first == number; });
    return found == places.end() ? nullptr : found->second;
}
} // namespace

float Wall::GetLean() const
{
    return isNear && !isUpright ? EdgeLean : Lean;
}

// What runs the other way turns its back on us. Around a floor, what runs up the screen is left to the near wall.
bool Wall::FacesUs(const Knot& left, const Knot& right) const
{
    const float lean = GetLean(), leastToTheRight = isNear ? -0.3f : GetObject().Find<Floor>() ? 0.3f : -0.2f;
    const float least = 2 * ((1 - lean) * leastToTheRight + lean);
    return Cross(right.foot - left.foot, left.up + right.up) > least * (right.along - left.along);
}

// Of what one sees, in units of the line.
float Wall::GetBreadth(const Knot& left, const Knot& right)
{
    return Cross(right.foot - left.foot, left.up + right.up) / 2 / (right.along - left.along);
}

std::vector<Wall::Stretch> Wall::FindStretches() const
{
    constexpr float Longest = 2;
    std::vector<Stretch> stretches;
    for (const Course& course : FindCourses())
    {
        const float length = course.knots.back().along;
        const float longest = std::min(Longest, std::max(course.width, 0.5f));
        const int count = std::max(1, static_cast<int>(std::ceil(length / longest)));
        for (int i = 0; i < count; ++i)
        {
            const float from = length * static_cast<float>(i) / static_cast<float>(count);
            const float to = length * static_cast<float>(i + 1) / static_cast<float>(count);
            const Place* const place =
                FindPlace(course.places, static_cast<int>(std::floor((from + to) / 2 / course.width)));
            if (place && place->sprite.name.empty())
                continue;
            const Knot first = FindKnot(course.knots, from), last = FindKnot(course.knots, to);
            const bool isFace = isUpright || FacesUs(first, last);
            const bool isFoot = isFace || GetObject().Find<Floor>();
            const Vector2 a = first.foot + (isFoot ? Vector2(0) : first.up * height);
            const Vector2 b = last.foot + (isFoot ? Vector2(0) : last.up * height);
            const Vector2 up = isUpright ? Vector2(0, 1) : isFace ? Mix(first.up, last.up, 0.5f) : Vector2(0);
            stretches.push_back(a.x <= b.x ? Stretch{a, b, up} : Stretch{b, a, up});
        }
    }
    return stretches;
}

// --- its pieces

void Wall::Start()
{
    _slices.clear();
    int number = 0;
    for (const Course& course : FindCourses())
    {
        const int count = static_cast<int>(std::lround(course.knots.back().along / course.width));
        std::string before;
        for (int i = 0; i < count; ++i)
        {
            PlaceNoise noise(number++, 0, seed);
            const Piece piece = ChoosePiece(course, i, before, noise);
            before = piece.sprite.name;
            if (!before.empty())
                AddPiece(course.knots, piece, (static_cast<float>(i) + 0.5f) * course.width, course.width / spacing,
                         Mix(scale.x, scale.y, noise.Next()));
        }
    }
    CountNeighbours();
    _runs.clear();
    for (std::size_t i = 0; i < _slices.size(); ++i)
        if (i % SlicesInRun == 0)
            _runs.push_back(_slices[i].bounds);
        else
            _runs.back() = _runs.back().Joined(_slices[i].bounds);
    _bounds = _runs.empty() ? Rect() : _runs.front();
    for (const Rect& run : _runs)
        _bounds = _bounds.Joined(run);
    Breathe(static_cast<int>(_slices.size()) / 2);
}

void Wall::CountNeighbours()
{
    const auto isBeside = [](const Slice& left, const Slice& right) {
        return glm::distance(left.right.foot, right.left.foot) < SliceWidth;
    };
    const std::size_t count = _slices.size();
    for (std::size_t i = 0; i < count; ++i)
    {
        const Slice& before = _slices[i > 0 ? i - 1 : count - 1];
        _slices[i].before = isBeside(before, _slices[i]) ? i > 0 ? before.before + 1 : ShadeTip : 0;
    }
    for (std::size_t i = count; i-- > 0;)
    {
        const Slice& after = _slices[i + 1 < count ? i + 1 : 0];
        _slices[i].after = isBeside(_slices[i], after) ? i + 1 < count ? after.after + 1 : ShadeTip : 0;
    }
}

Wall::Piece Wall::ChoosePiece(const Course& course, int number, const std::string& before, PlaceNoise& noise) const
{
    const auto isGap = [&](int other) {
        const Place* const place = FindPlace(course.places, other);
        return place && place->sprite.name.empty();
    };
    if (const Place* const place = FindPlace(course.places, number))
        return {place->sprite};
    // The face also turns away at both sides of a gap; around a land it has no end.
    const auto count = static_cast<int>(std::lround(course.knots.back().along / course.width));
    const auto first = static_cast<std::size_t>(number), last = static_cast<std::size_t>(count - 1 - number);
    if (!course.isLoop && first < begins.size())
        return begins[first];
    if (!course.isLoop && last < ends.size())
        return ends[ends.size() - 1 - last];
    if (!begins.empty() && isGap(number - 1))
        return begins.front();
    if (!ends.empty() && isGap(number + 1))
        return ends.back();
    Piece piece = Pick(noise.Next(), before);
    piece.isMirrored = isMirroring && noise.Next() < 0.5f;
    return piece;
}

// Never what stands beside it, if there is anything else.
Wall::Piece Wall::Pick(float chance, const std::string& before) const
{
    const auto weigh = [&](const Piece& piece) {
        return pieces.size() > 1 && piece.sprite.name == before ? 0 : piece.weight;
    };
    float all = 0;
    for (const Piece& piece : pieces)
        all += weigh(piece);
    float left = chance * all;
    for (const Piece& piece : pieces)
        if ((left -= weigh(piece)) < 0)
            return piece;
    return pieces.back();
}

void Wall::AddPiece(const std::vector<Knot>& line, const Piece& piece, float middle, float stretch, float size)
{
    Sprite& sprite = _sprites->Find(piece.sprite.name);
    const Rect& box = sprite.GetBox();
    if (isUpright)
    {
        const Knot knot = FindKnot(line, middle);
        if (GetObject().Find<Floor>() && !FacesUs(FindKnot(line, middle - 0.1f), FindKnot(line, middle + 0.1f)))
            return;
        return AddSlice({knot, knot, &sprite, 0, 0, piece.isMirrored ? -size : size, {}});
    }
    const int count = std::max(1, static_cast<int>(std::ceil(box.GetWidth() / SliceWidth)));
    const float side = piece.isMirrored ? -1.0f : 1.0f;
    const float first = piece.isMirrored ? box.max.x : box.min.x, last = piece.isMirrored ? box.min.x : box.max.x;
    const auto cut = [&](int number) {
        const float from = Mix(first, last, static_cast<float>(number) / static_cast<float>(count));
        const float to = Mix(first, last, static_cast<float>(number + 1) / static_cast<float>(count));
        return Slice{FindKnot(line, middle + from * side * stretch),
                     FindKnot(line, middle + to * side * stretch),
                     &sprite,
                     from,
                     to,
                     1,
                     {}};
    };
    const auto isSeen = [&](const Slice& slice) {
        return FacesUs(slice.left, slice.right);
    };
    for (int i = 0; i < count; ++i)
        if (Slice slice = cut(i); isSeen(slice))
        {
            slice.isLeftEnd = !isNear && !isSeen(cut(i - 1));
            slice.isRightEnd = !isNear && !isSeen(cut(i + 1));
            slice.isSteep = !isNear && GetBreadth(slice.left, slice.right) < Narrow;
            if (!isNear && GetBreadth(slice.left, slice.right) < EdgeOn)
            {
                slice.sprite = &_sprites->Find(pieces.front().sprite.name);
                slice.from = slice.to = Whole;
            }
            AddSlice(slice);
        }
}

void Wall::AddSlice(Slice slice)
{
    const Affine& place = GetObject().GetAffine();
    for (Knot* const knot : {&slice.left, &slice.right})
    {
        knot->foot = place * knot->foot;
        knot->up = place.Turn(knot->up);
    }
    const Rect& box = slice.sprite->GetBox();
    const float size = std::abs(slice.size), beside = isUpright ? box.GetWidth() * size : 0;
    for (const Knot& knot : {slice.left, slice.right})
        for (const float at : {std::min(box.min.y, -shadeWidth), box.max.y})
        {
            const Vector2 corner = knot.foot + (isUpright ? Vector2(0, at * size) : knot.up * at);
            const Rect around{corner - Vector2(beside, 0), corner + Vector2(beside, 0)};
            slice.bounds = slice.bounds == Rect() ? around : slice.bounds.Joined(around);
        }
    _slices.push_back(slice);
}

// --- as it is seen

void Wall::Prepare()
{
    for (const Slice& slice : _slices)
        _sprites->Prepare(*slice.sprite, std::abs(slice.size));
}

void Wall::Draw(DrawList& list, float pixelsPerUnit)
{
    const std::uint64_t order = list.GetOrder();
    const Rect& drawn = GetView().GetDrawn();
    for (std::size_t i = 0; i < _slices.size(); ++i)
    {
        if (i % SlicesInRun == 0 && !_runs[i / SlicesInRun].Overlaps(drawn))
        {
            i += SlicesInRun - 1;
            continue;
        }
        const Slice& slice = _slices[i];
        if (!slice.bounds.Overlaps(drawn))
            continue;
        if (shade.a > 0)
        {
            list.SetOrder(OrderOf(DrawLayer::Flat));
            DrawShade(list, slice);
        }
        list.SetOrder(layer == DrawLayer::Things ? OrderAt(std::max(slice.left.foot.y, slice.right.foot.y)) : order);
        if (isUpright)
            DrawUpright(list, slice, pixelsPerUnit);
        else
            DrawBent(list, slice, pixelsPerUnit);
    }
}

void Wall::DrawUpright(DrawList& list, const Slice& slice, float pixelsPerUnit) const
{
    const Vector2 foot = slice.left.foot;
    const float size = std::abs(slice.size);
    const Rect box{foot + slice.sprite->GetBox().min * size, foot + slice.sprite->GetBox().max * size};
    const float lean = sway > 0 ? sway * GetView().FindLean(foot, _clocks->Get(Clock::Game)) : 0;
    PutSprite(list.AddQuads(1), slice.sprite->Show(pixelsPerUnit * size), {{slice.size, 0}, {lean * size, size}, foot},
              colour.WithOpacity(colour.a * FindOpacity(foot.y, box)));
}

void Wall::DrawBent(DrawList& list, const Slice& slice, float pixelsPerUnit) const
{
    const SpriteImage& image = slice.sprite->Show(pixelsPerUnit);
    const auto quad = list.AddQuads(1);
    PutSprite(quad, image, Affine());
    const auto put = [&](const Knot& knot, float x, Vertex& low, Vertex& high) {
        const float part = std::clamp((x - image.box.min.x) / image.box.GetWidth(), 0.0f, 1.0f);
        low.at = knot.foot + knot.up * image.box.min.y;
        high.at = knot.foot + knot.up * image.box.max.y;
        low.texture.u = high.texture.u =
            static_cast<std::uint16_t>(std::lround(Mix(image.topLeft.u, image.bottomRight.u, part)));
        low.colour = high.colour = colour.WithOpacity(colour.a * FindOpacity(knot.foot.y, {low.at, high.at}));
    };
    put(slice.left, slice.from, quad[0], quad[1]);
    put(slice.right, slice.to, quad[3], quad[2]);
    const auto drawEnd = [&](const Knot& end) {
        DrawInk(list, slice, end.foot, end.foot + end.up * std::min(height, image.box.max.y), pixelsPerUnit);
    };
    if (slice.isLeftEnd)
        drawEnd(slice.left);
    if (slice.isRightEnd)
        drawEnd(slice.right);
    if (slice.isSteep)
        DrawInk(list, slice, slice.left.foot, slice.right.foot, pixelsPerUnit);
}

void Wall::DrawInk(DrawList& list, const Slice& slice, Vector2 from, Vector2 to, float pixelsPerUnit) const
{
    constexpr float Width = 0.06f;
    const Colour ink = Colour::FromHex(0x3D2333, colour.a * FindOpacity(slice.left.foot.y, slice.bounds));
    RibbonPoint points[] = {{from, Width, ink}, {to, Width, ink}};
    FindSides(points, false);
    AddRibbon(list, points, false, _pages->GetWhite(), 1 / pixelsPerUnit);
}

// Its lower edge is cut like paper, and comes to a point where the wall ends.
void Wall::DrawShade(DrawList& list, const Slice& slice) const
{
    const auto reach = [&](const Knot& knot, int fromEnd) {
        const float part = std::min(static_cast<float>(fromEnd) / static_cast<float>(ShadeTip), 1.0f);
        return Vector2(0, part * shadeWidth * (0.85f + 0.15f * std::sin(knot.along * 0.9f)));
    };
    const ByteColour paint = shade;
    const auto quad = list.AddQuads(1);
    const int left = slice.before, right = slice.after;
    const Vector2 corners[] = {slice.left.foot - reach(slice.left, std::min(left, right + 1)), slice.left.foot,
                               slice.right.foot, slice.right.foot - reach(slice.right, std::min(left + 1, right))};
    for (std::size_t i = 0; i < 4; ++i)
        quad[i] = {corners[i], _pages->GetWhite(), paint};
}

// Paler the more it covers of somebody, and only around him.
float Wall::FindOpacity(float foot, const Rect& covered) const
{
    constexpr float Pale = 0.3f, Body = 1.9f, Near = 0.4f, Far = 1.3f;
    float hidden = 0;
    for (const Stirrer* const stirrer : GetView().GetStirrers())
    {
        const Vector2 at = stirrer->GetObject().GetPosition();
        if (layer == DrawLayer::Things && at.y <= foot)
            continue;
        const float share = (std::min(at.y + Body, covered.max.y) - std::max(at.y, covered.min.y)) / Body;
        const float beside = std::max({covered.min.x - at.x, at.x - covered.max.x, 0.0f});
        hidden = std::max(hidden, std::clamp(share, 0.0f, 1.0f) * (1 - SmoothStep(Near, Far, beside)));
    }
    return Mix(1, Pale, SmoothStep(0.3f, 0.8f, hidden));
}
