#include "engine/render/AtlasPages.hpp"

namespace
{
std::shared_ptr<const Bitmap> WithRim(const Bitmap& picture)
{
    const auto out = std::make_shared<Bitmap>(picture.width + 2, picture.height + 2);
    for (int y = 0; y < picture.height; ++y)
        std::copy_n(&picture.pixels[static_cast<std::size_t>(y) * picture.width], picture.width, &out->At(1, y + 1));
    return out;
}
} // namespace

TexturePoint AtlasPlace::At(Vector2 part) const
{
    return TexturePoint::From((Vector2(x, y) + part * Vector2(width, height)) /
                              Vector2(AtlasPages::PageWidth, AtlasPages::PageHeight));
}

AtlasPages::AtlasPages()
{
    _white = Add(Bitmap(4, 4, ByteColour()))->At({0.5f, 0.5f});
}

std::optional<AtlasPlace> AtlasPages::Add(const Bitmap& picture)
{
    return Add(WithRim(picture));
}

std::optional<AtlasPlace> AtlasPages::Add(std::shared_ptr<const Bitmap> withRim)
{
    if (withRim->width > LargestPicture + 2 || withRim->height > LargestPicture + 2)
        return std::nullopt;
    const int width = CountSquares(withRim->width), height = CountSquares(withRim->height);
    for (std::size_t page = 0; page < MostPages; ++page)
    {
        if (page == _pages.size())
            _pages.emplace_back();
        const auto room = _pages[page].FindRoom(width, height);
        if (!room)
            continue;
        const auto [x, y] = *room;
        _pages[page].Mark(x, y, width, height, true);
        const AtlasPlace place{static_cast<std::uint8_t>(page), static_cast<std::uint16_t>(x * Square + 1),
                               static_cast<std::uint16_t>(y * Square + 1),
                               static_cast<std::uint16_t>(withRim->width - 2),
                               static_cast<std::uint16_t>(withRim->height - 2)};
        _arrivals.push_back({place, std::move(withRim)});
        return place;
    }
    return std::nullopt;
}

void AtlasPages::Remove(const AtlasPlace& place)
{
    _pages[place.page].Mark(place.x / Square, place.y / Square, CountSquares(place.width + 2),
                            CountSquares(place.height + 2), false);
    while (_pages.back().IsFree())
        _pages.pop_back();
}

bool AtlasPages::Page::IsFree() const
{
    return std::ranges::all_of(taken, &Row::none);
}

// The highest place, and there the one farthest to the left. What is taken is widened until it covers each square at
// which the picture cannot begin.
std::optional<std::pair<int, int>> AtlasPages::Page::FindRoom(int width, int height)
{
    if (width >= refusedWidth && height >= refusedHeight)
        return std::nullopt;
    auto blocked = taken;
    for (int done = 1, step = 0; done < height; done += step)
    {
        step = std::min(done, height - done);
        for (int y = 0; y + step < SquaresDown; ++y)
            blocked[y] |= blocked[y + step];
    }
    for (int y = 0; y + height <= SquaresDown; ++y)
    {
        Row& row = blocked[y];
        for (int done = 1, step = 0; done < width; done += step)
        {
            step = std::min(done, width - done);
            row |= row >> step;
        }
        for (int x = 0; x + width <= SquaresAcross; ++x)
            if (!row[x])
                return std::pair(x, y);
    }
    if (width * height < refusedWidth * refusedHeight)
    {
        refusedWidth = width;
        refusedHeight = height;
    }
    return std::nullopt;
}

void AtlasPages::Page::Mark(int x, int y, int width, int height, bool isTaken)
{
    const Row across = ~Row() >> (SquaresAcross - width) << x;
    for (int row = y; row < y + height; ++row)
        isTaken ? taken[row] |= across : taken[row] &= ~across;
    if (!isTaken)
    {
        refusedWidth = SquaresAcross + 1;
        refusedHeight = SquaresDown + 1;
    }
}
