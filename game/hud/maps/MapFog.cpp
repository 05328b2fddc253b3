#include "game/hud/maps/MapFog.hpp"

#include "engine/base/Rounding.hpp"

#include <algorithm>

void MapFog::Cover(const Rect& area)
{
    _area = area;
    _visited.clear();
    _batch.clear();
    _seen.reset();
    const Vector2 size = area.GetSize();
    _pixels = Bitmap(std::max(1, static_cast<int>(size.x)), std::max(1, static_cast<int>(size.y)), {0, 0, 0, 255});
    _picture.emplace(_pixels);
}

MapFog::Pixel MapFog::PixelAt(Vector2 place) const
{
    return {static_cast<int>(RoundHalfToEven(place.x - _area.min.x)),
            static_cast<int>(RoundHalfToEven(place.y - _area.min.y))};
}

void MapFog::Visit(Vector2 place)
{
    const Pixel pixel = PixelAt(place);
    if (std::ranges::find(_visited, pixel) != _visited.end())
        return;
    _visited.push_back(pixel);
    if (_visited.size() >= BatchSize && _batch.empty())
        _batch.swap(_visited);
}

void MapFog::Step()
{
    if (_batch.empty())
        return;
    Clear(_batch.front());
    _batch.erase(_batch.begin());
    if (_batch.empty())
        _picture->SetPixels(_pixels);
}

void MapFog::Finish()
{
    if (_visited.empty() && _batch.empty())
        return;
    for (auto* const list : {&_batch, &_visited})
    {
        for (const Pixel pixel : *list)
            Clear(pixel);
        list->clear();
    }
    _picture->SetPixels(_pixels);
}

// Rows of a bitmap go down, those of the world up. Around the hole the fog grows thin.
void MapFog::Clear(Pixel middle)
{
    constexpr int Reach = Radius + Edge;
    for (int y = std::max(0, middle.y - Reach); y < std::min(_pixels.height, middle.y + Reach + 1); ++y)
        for (int x = std::max(0, middle.x - Reach); x < std::min(_pixels.width, middle.x + Reach + 1); ++x)
        {
            const float away = glm::length(Vector2(static_cast<float>(x - middle.x), static_cast<float>(y - middle.y)));
            const float left = std::clamp((away - Radius + 1) / Edge, 0.0f, 1.0f);
            std::uint8_t& fog = _pixels.At(x, _pixels.height - 1 - y).a;
            fog = std::min(fog, away < Radius ? std::uint8_t(0) : static_cast<std::uint8_t>(left * 255));
        }
    const Rect hole = Rect::FromSize(
        _area.min + Vector2(static_cast<float>(middle.x - Radius), static_cast<float>(middle.y - Radius)),
        {2 * Radius, 2 * Radius});
    _seen = _seen ? _seen->Joined(hole) : hole;
}

bool MapFog::IsClear(Vector2 place) const
{
    const Pixel pixel = PixelAt(place);
    return pixel.x >= 0 && pixel.y >= 0 && pixel.x < _pixels.width && pixel.y < _pixels.height &&
           _pixels.At(pixel.x, _pixels.height - 1 - pixel.y).a == 0;
}
