#include "engine/render/GroundScatter.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/render/Floor.hpp"
#include "engine/render/GroundShape.hpp"
#include "engine/render/PlaceNoise.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldGraphic.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/World.hpp"

namespace
{
constexpr std::size_t MostSquares = 64;
} // namespace

void GroundScatter::Kind::Describe(Fields<Kind>& fields)
{
    fields.Add<&Kind::sprite>("sprite");
    fields.Add<&Kind::weight>("weight", AtLeast(0));
}

void GroundScatter::Describe(Fields<GroundScatter>& fields)
{
    fields.Add<&GroundScatter::kinds>("kinds", NotEmpty());
    fields.Add<&GroundScatter::area>("area");
    fields.Add<&GroundScatter::spacing>("spacing", AtLeast(0.1));
    fields.Add<&GroundScatter::chance>("chance");
    fields.Add<&GroundScatter::clearance>("clearance");
    fields.Add<&GroundScatter::scale>("scale");
    fields.Add<&GroundScatter::opacity>("opacity");
    fields.Add<&GroundScatter::isOutside>("outside");
    fields.Add<&GroundScatter::isInside>("inside");
    fields.Add<&GroundScatter::seed>("seed");
    fields.Add<&GroundScatter::sway>("sway");
    fields.Add<&GroundScatter::drift>("drift");
}

Vector2 GroundScatter::FindOrigin() const
{
    return GetObject().GetPosition() + drift * static_cast<float>(_clocks->Get(Clock::Game));
}

void GroundScatter::Start()
{
    _reach = 0;
    for (const Kind& kind : kinds)
    {
        const Rect& box = _sprites->Find(kind.sprite.name).GetBox();
        _reach = std::max({_reach, box.GetWidth() * scale.y, box.GetHeight() * scale.y});
    }
}

// A building that grows has another yard around it: what was strewn before may lie on that now.
void GroundScatter::LookAtGround()
{
    if (drift != Vector2(0) || _groundState == GetView().GetGroundState())
        return;
    _groundState = GetView().GetGroundState();
    _squares.clear();
    _shapes.clear();
    GetWorld().ForEach<GroundShape>([this](const GroundShape& shape) {
        if (!shape.isOvergrown || (isOutside && shape.GetObject().Find<Floor>()))
            _shapes.push_back(&shape);
    });
    _floors.clear();
    if (isInside)
        GetWorld().ForEach<Floor>([this](const Floor& floor) { _floors.push_back(&floor); });
}

// With both its ends.
bool GroundScatter::LiesInside(Vector2 at, float halfWidth) const
{
    const auto isOnFloor = [this](Vector2 place) {
        return std::any_of(_floors.begin(), _floors.end(), [&](const Floor* floor) { return floor->Covers(place); });
    };
    return isOnFloor(at - Vector2(halfWidth, 0)) && isOnFloor(at + Vector2(halfWidth, 0));
}

const GroundScatter::Square& GroundScatter::Strew(int x, int y)
{
    for (const Square& square : _squares)
        if (square.x == x && square.y == y)
            return square;
    if (_squares.size() >= MostSquares)
        _squares.erase(_squares.begin());
    Square& square = _squares.emplace_back(Square{x, y, {}});

    float allWeights = 0;
    for (const Kind& kind : kinds)
        allWeights += kind.weight;
    const Vector2 origin = GetObject().GetPosition();
    const bool isEndless = drift != Vector2(0);
    for (int row = 0; row < SquareSide; ++row)
        for (int column = 0; column < SquareSide; ++column)
        {
            const int cellX = x * SquareSide + column, cellY = y * SquareSide + row;
            PlaceNoise noise(cellX, cellY, seed);
            if (noise.Next() >= chance)
                continue;
            const float right = noise.Next(), up = noise.Next();
            const Vector2 at = Vector2(static_cast<float>(cellX) + right, static_cast<float>(cellY) + up) * spacing;
            float pick = noise.Next() * allWeights;
            const Kind* chosen = nullptr;
            for (const Kind& kind : kinds)
                if (!chosen && (pick -= kind.weight) < 0)
                    chosen = &kind;
            const float size = Mix(scale.x, scale.y, noise.Next());
            const bool isMirrored = noise.Next() < 0.5f;
            const bool isFree = std::none_of(_shapes.begin(), _shapes.end(), [&](const GroundShape* shape) {
                return shape->Covers(origin + at, clearance);
            });
            if (!chosen || !(isEndless || area.Contains(at)) || !isFree)
                continue;
            Sprite& sprite = _sprites->Find(chosen->sprite.name);
            if (!isInside || LiesInside(origin + at, sprite.GetBox().GetWidth() * size / 2))
                square.spots.push_back({at, size, &sprite, isMirrored});
        }
    return square;
}

Rect GroundScatter::GetBounds() const
{
    const Vector2 origin = GetObject().GetPosition();
    return Rect{origin + area.min, origin + area.max}.Grown(_reach);
}

void GroundScatter::Prepare()
{
    for (const Kind& kind : kinds)
        _sprites->Prepare(_sprites->Find(kind.sprite.name), scale.y);
}

void GroundScatter::Draw(DrawList& list, float pixelsPerUnit)
{
    LookAtGround();
    const Vector2 origin = FindOrigin();
    const Rect shown = GetView().GetDrawn().Grown(_reach);
    const Rect seen{shown.min - origin, shown.max - origin};
    const float side = spacing * SquareSide;
    const auto squareOf = [&](float place) {
        return static_cast<int>(std::floor(place / side));
    };
    const double seconds = _clocks->Get(Clock::Game);
    const ByteColour tint(Colour{1, 1, 1, opacity});
    for (int y = squareOf(seen.min.y); y <= squareOf(seen.max.y); ++y)
        for (int x = squareOf(seen.min.x); x <= squareOf(seen.max.x); ++x)
            for (const Spot& spot : Strew(x, y).spots)
            {
                if (!seen.Contains(spot.at))
                    continue;
                const Vector2 at = origin + spot.at;
                const float lean = sway > 0 ? sway * GetView().FindLean(at, seconds) : 0;
                if (layer == DrawLayer::Things)
                    list.SetOrder(OrderAt(at.y));
                PutSprite(list.AddQuads(1), spot.sprite->Show(pixelsPerUnit * spot.scale),
                          {{spot.isMirrored ? -spot.scale : spot.scale, 0}, {lean * spot.scale, spot.scale}, at}, tint);
            }
}
