#include "engine/render/AtlasPages.hpp"

namespace
{
// Pictures of nearly one height share a shelf.
int ShelfHeight(int height)
{
    const int step = height <= 64 ? 8 : height <= 256 ? 32 : 64;
    return std::min((height + step - 1) / step * step, AtlasPages::PageSize);
}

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
    return TexturePoint::From((Vector2(x, y) + part * Vector2(width, height)) / float(AtlasPages::PageSize));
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
    if (withRim->width > PageSize || withRim->height > PageSize)
        return std::nullopt;
    for (std::size_t page = 0; page < MostPages; ++page)
    {
        if (page == _pages.size())
            _pages.push_back({Shelf{0, PageSize, {{0, PageSize}}}});
        if (auto place = PlaceOn(_pages[page], withRim->width, withRim->height))
        {
            place->page = static_cast<std::uint8_t>(page);
            _arrivals.push_back({*place, std::move(withRim)});
            return place;
        }
    }
    return std::nullopt;
}

// Takes room from the first gap that is wide enough.
std::optional<AtlasPlace> AtlasPages::Shelf::Take(int width, int height)
{
    const auto gap = std::find_if(gaps.begin(), gaps.end(), [&](Gap g) { return g.width >= width; });
    if (gap == gaps.end())
        return std::nullopt;
    const AtlasPlace place{0, static_cast<std::uint16_t>(gap->x + 1), static_cast<std::uint16_t>(y + 1),
                           static_cast<std::uint16_t>(width - 2), static_cast<std::uint16_t>(height - 2)};
    gap->x += width;
    gap->width -= width;
    if (gap->width == 0)
        gaps.erase(gap);
    return place;
}

std::optional<AtlasPlace> AtlasPages::PlaceOn(std::vector<Shelf>& shelves, int width, int height)
{
    const int wanted = ShelfHeight(height);
    for (Shelf& shelf : shelves)
        if (shelf.height == wanted)
            if (const auto place = shelf.Take(width, height))
                return place;
    for (std::size_t i = 0; i < shelves.size(); ++i)
        if (shelves[i].IsEmpty() && shelves[i].height > wanted)
        {
            const Shelf rest{shelves[i].y + wanted, shelves[i].height - wanted, shelves[i].gaps};
            shelves[i].height = wanted;
            shelves.insert(shelves.begin() + static_cast<std::ptrdiff_t>(i) + 1, rest);
            return shelves[i].Take(width, height);
        }
    for (Shelf& shelf : shelves) // rather a shelf that is too high than another page
        if (shelf.height >= height)
            if (const auto place = shelf.Take(width, height))
                return place;
    return std::nullopt;
}

void AtlasPages::Remove(const AtlasPlace& place)
{
    auto& shelves = _pages[place.page];
    auto shelf = std::find_if(shelves.begin(), shelves.end(), [&](const Shelf& s) { return s.y == place.y - 1; });
    auto& gaps = shelf->gaps;
    auto gap = std::find_if(gaps.begin(), gaps.end(), [&](Gap g) { return g.x > place.x; });
    gap = gaps.insert(gap, {place.x - 1, place.width + 2});
    if (gap + 1 != gaps.end() && gap->x + gap->width == (gap + 1)->x)
    {
        gap->width += (gap + 1)->width;
        gaps.erase(gap + 1);
    }
    if (gap != gaps.begin() && (gap - 1)->x + (gap - 1)->width == gap->x)
    {
        (gap - 1)->width += gap->width;
        gaps.erase(gap);
    }

    JoinEmpty(shelves, shelf);
    const auto isFree = [](const std::vector<Shelf>& page) {
        return page.size() == 1 && page[0].IsEmpty();
    };
    while (isFree(_pages.back()))
        _pages.pop_back();
}

// Empty shelves that touch become one, which may be divided anew.
void AtlasPages::JoinEmpty(std::vector<Shelf>& shelves, std::vector<Shelf>::iterator shelf)
{
    if (!shelf->IsEmpty())
        return;
    if (shelf + 1 != shelves.end() && (shelf + 1)->IsEmpty())
    {
        shelf->height += (shelf + 1)->height;
        shelves.erase(shelf + 1);
    }
    if (shelf != shelves.begin() && (shelf - 1)->IsEmpty())
    {
        (shelf - 1)->height += shelf->height;
        shelves.erase(shelf);
    }
}
