#include "engine/render/AtlasPages.hpp"

namespace
{
// Pictures of nearly one height share a shelf.
int ShelfHeight(int height)
{
    const int step = height <= 64 ? 8 : height <= 256 ? 32 : 64;
    return std::min((height + step - 1) / step * step, AtlasPages::PageSize);
}

Bitmap WithRim(const Bitmap& picture)
{
    Bitmap out(picture.width + 2, picture.height + 2);
    for (int y = 0; y < picture.height; ++y)
        std::copy_n(&picture.pixels[static_cast<std::size_t>(y) * picture.width], picture.width, &out.At(1, y + 1));
    return out;
}
} // namespace

TexturePoint AtlasPlace::At(Vector2 part) const
{
    return TexturePoint::From((Vector2(x, y) + part * Vector2(width, height)) / float(AtlasPages::PageSize));
}

AtlasPages::AtlasPages()
{
    _white = Add(Bitmap(4, 4, ByteColour()))->At({0.5f, 0.5f});
}

std::optional<AtlasPlace> AtlasPages::Add(const Bitmap& picture)
{
    if (picture.width > LargestPicture || picture.height > LargestPicture)
        return std::nullopt;
    for (std::size_t page = 0; page < MostPages; ++page)
    {
        if (page == _pages.size())
            _pages.emplace_back();
        if (auto place = PlaceOn(_pages[page], picture.width + 2, picture.height + 2))
        {
            place->page = static_cast<std::uint8_t>(page);
            _arrivals.push_back({*place, WithRim(picture)});
            return place;
        }
    }
    return std::nullopt;
}

std::optional<AtlasPlace> AtlasPages::PlaceOn(Page& page, int width, int height)
{
    const int wanted = ShelfHeight(height);
    const auto takeFrom = [&](Shelf& shelf) -> std::optional<AtlasPlace> {
        const auto gap = std::find_if(shelf.gaps.begin(), shelf.gaps.end(), [&](Gap g) { return g.width >= width; });
        if (gap == shelf.gaps.end())
            return std::nullopt;
        const AtlasPlace place{0, static_cast<std::uint16_t>(gap->x + 1), static_cast<std::uint16_t>(shelf.y + 1),
                               static_cast<std::uint16_t>(width - 2), static_cast<std::uint16_t>(height - 2)};
        gap->x += width;
        gap->width -= width;
        if (gap->width == 0)
            shelf.gaps.erase(gap);
        return place;
    };

    for (Shelf& shelf : page.shelves)
        if (shelf.height == wanted)
            if (const auto place = takeFrom(shelf))
                return place;
    const int bottom = page.shelves.empty() ? 0 : page.shelves.back().y + page.shelves.back().height;
    if (bottom + wanted <= PageSize)
        return takeFrom(page.shelves.emplace_back(Shelf{bottom, wanted, {{0, PageSize}}}));
    for (Shelf& shelf : page.shelves) // rather a shelf that is too high than another page
        if (shelf.height >= height)
            if (const auto place = takeFrom(shelf))
                return place;
    return std::nullopt;
}

void AtlasPages::Remove(const AtlasPlace& place)
{
    auto& shelves = _pages[place.page].shelves;
    const auto shelf = std::find_if(shelves.begin(), shelves.end(), [&](const Shelf& s) { return s.y == place.y - 1; });
    auto& gaps = shelf->gaps;
    auto next = std::find_if(gaps.begin(), gaps.end(), [&](Gap g) { return g.x > place.x; });
    next = gaps.insert(next, {place.x - 1, place.width + 2});
    if (next + 1 != gaps.end() && next->x + next->width == (next + 1)->x)
    {
        next->width += (next + 1)->width;
        gaps.erase(next + 1);
    }
    if (next != gaps.begin() && (next - 1)->x + (next - 1)->width == next->x)
    {
        (next - 1)->width += next->width;
        gaps.erase(next);
    }
    while (!shelves.empty() && shelves.back().gaps.size() == 1 && shelves.back().gaps[0].width == PageSize)
        shelves.pop_back();
}
