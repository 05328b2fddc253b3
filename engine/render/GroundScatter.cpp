#include "engine/render/GroundScatter.hpp"

#include "engine/render/GroundShape.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/World.hpp"

namespace
{
// A number from 0 to 1 that belongs to a place.
class PlaceNoise
{
public:
    PlaceNoise(int x, int y, int seed)
        : _state(static_cast<std::uint32_t>(x) * 0x9E3779B9u ^ static_cast<std::uint32_t>(y) * 0x85EBCA6Bu ^
                 static_cast<std::uint32_t>(seed) * 0xC2B2AE35u)
    {}
    float Next()
    {
        _state += 0x9E3779B9u;
        std::uint32_t z = _state;
        z = (z ^ z >> 16) * 0x21F0AAADu;
        z = (z ^ z >> 15) * 0x735A2D97u;
        return static_cast<float>((z ^ z >> 15) >> 8) / 16777216.0f;
    }

private:
    std::uint32_t _state;
};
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
    fields.Add<&GroundScatter::seed>("seed");
}

void GroundScatter::Start()
{
    _shapes.clear();
    for (const GroundShape* shape : GetObject().GetScene().FindAll<GroundShape>())
        _shapes.push_back(shape);
    _squares.clear();
    _reach = 0;
    for (const Kind& kind : kinds)
    {
        const Rect& box = _sprites->Find(kind.sprite.name).GetBox();
        _reach = std::max({_reach, box.GetWidth() * scale.y, box.GetHeight() * scale.y});
    }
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
    for (int row = 0; row < SquareSide; ++row)
        for (int column = 0; column < SquareSide; ++column)
        {
            const int cellX = x * SquareSide + column, cellY = y * SquareSide + row;
            PlaceNoise noise(cellX, cellY, seed);
            if (noise.Next() >= chance)
                continue;
            const float right = noise.Next(), up = noise.Next();
            const Vector2 at =
                origin + Vector2(static_cast<float>(cellX) + right, static_cast<float>(cellY) + up) * spacing;
            float pick = noise.Next() * allWeights;
            const Kind* chosen = nullptr;
            for (const Kind& kind : kinds)
                if (!chosen && (pick -= kind.weight) < 0)
                    chosen = &kind;
            const float size = Mix(scale.x, scale.y, noise.Next());
            const bool isMirrored = noise.Next() < 0.5f;
            const Rect land{origin + area.min, origin + area.max};
            const bool isFree = std::none_of(_shapes.begin(), _shapes.end(),
                                             [&](const GroundShape* shape) { return shape->Covers(at, clearance); });
            if (chosen && land.Contains(at) && isFree)
                square.spots.push_back({at, size, &_sprites->Find(chosen->sprite.name), isMirrored});
        }
    return square;
}

Rect GroundScatter::GetBounds() const
{
    const Vector2 origin = GetObject().GetPosition();
    return Rect{origin + area.min, origin + area.max}.Grown(_reach);
}

void GroundScatter::Draw(DrawList& list, float pixelsPerUnit)
{
    const Rect seen = GetView().GetShown().Grown(_reach);
    const Vector2 origin = GetObject().GetPosition();
    const float side = spacing * SquareSide;
    const auto squareOf = [&](float place) {
        return static_cast<int>(std::floor(place / side));
    };
    const ByteColour tint(Colour{1, 1, 1, opacity});
    for (int y = squareOf(seen.min.y - origin.y); y <= squareOf(seen.max.y - origin.y); ++y)
        for (int x = squareOf(seen.min.x - origin.x); x <= squareOf(seen.max.x - origin.x); ++x)
            for (const Spot& spot : Strew(x, y).spots)
                if (seen.Contains(spot.at))
                    PutSprite(list.AddQuads(1), spot.sprite->Show(pixelsPerUnit * spot.scale),
                              {{spot.isMirrored ? -spot.scale : spot.scale, 0}, {0, spot.scale}, spot.at}, tint);
}
