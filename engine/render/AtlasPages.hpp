// The pages on which the pictures of sprites and glyphs lie side by side, so that everything can be drawn together.
// Only keeps account of them: the renderer carries new pictures to the graphics card before it draws, so this works
// without a window.
#pragma once

#include "engine/render/Bitmap.hpp"

#include <memory>
#include <optional>
#include <utility>
#include <vector>

// Where a picture lies, in pixels. It has a clear rim of one pixel, so that nothing of its neighbours shows.
struct AtlasPlace
{
    std::uint8_t page = 0;
    std::uint16_t x = 0, y = 0;
    std::uint16_t width = 0, height = 0;

    // A point of the picture, from (0, 0) at its top left to (1, 1) at its bottom right.
    TexturePoint At(Vector2 part) const;
    bool operator==(const AtlasPlace&) const = default;
};

class AtlasPages
{
public:
    static constexpr int PageSize = 1024;
    static constexpr int MostPages = 64;
    static constexpr int LargestPicture = PageSize - 2;

    AtlasPages();

    // Finds room for a picture. Nothing if it is larger than a page or all pages are full.
    std::optional<AtlasPlace> Add(const Bitmap& picture);
    // One that comes with its rim is not copied.
    std::optional<AtlasPlace> Add(std::shared_ptr<const Bitmap> withRim);
    // Gives the room back; what still refers to it will show something else.
    void Remove(const AtlasPlace& place);

    // The middle of a white spot: the texture of everything without one.
    TexturePoint GetWhite() const { return _white; }
    int CountPages() const { return static_cast<int>(_pages.size()); }

    // For the renderer: what was added since the last call.
    struct Arrival
    {
        AtlasPlace place;
        std::shared_ptr<const Bitmap> picture; // with its rim
    };
    bool HasArrivals() const { return !_arrivals.empty(); }
    std::vector<Arrival> TakeArrivals() { return std::exchange(_arrivals, {}); }

private:
    // Each page is divided into shelves, on which pictures of about one height stand.
    struct Gap
    {
        int x, width;
    };
    struct Shelf
    {
        int y, height;
        std::vector<Gap> gaps; // from left to right

        bool IsEmpty() const { return gaps.size() == 1 && gaps[0].width == PageSize; }
        std::optional<AtlasPlace> Take(int width, int height);
    };
    static std::optional<AtlasPlace> PlaceOn(std::vector<Shelf>& shelves, int width, int height);
    static void JoinEmpty(std::vector<Shelf>& shelves, std::vector<Shelf>::iterator shelf);

    std::vector<std::vector<Shelf>> _pages; // each from top to bottom
    std::vector<Arrival> _arrivals;
    TexturePoint _white;
};
