// The pages on which the pictures of sprites and glyphs lie side by side, so that everything can be drawn together.
// Only keeps account of them: the renderer carries new pictures to the graphics card before it draws, so this works
// without a window.
#pragma once

#include "engine/render/Bitmap.hpp"

#include <array>
#include <bitset>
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
    // Wide enough that large pictures share a page; low, so that one page more does not cost much.
    static constexpr int PageWidth = 2048, PageHeight = 1024;
    static constexpr int MostPages = 32;
    static constexpr int LargestPicture = PageHeight - 2;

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
    // Room is given out in squares. Whatever is free can be used again, however many pictures lie around it.
    static constexpr int Square = 8;
    static constexpr int SquaresAcross = PageWidth / Square, SquaresDown = PageHeight / Square;
    static int CountSquares(int pixels) { return (pixels + Square - 1) / Square; }
    using Row = std::bitset<SquaresAcross>;
    struct Page
    {
        std::array<Row, SquaresDown> taken;                                    // from top to bottom
        int refusedWidth = SquaresAcross + 1, refusedHeight = SquaresDown + 1; // found no room: nor will larger ones

        bool IsFree() const;
        std::optional<std::pair<int, int>> FindRoom(int width, int height);
        void Mark(int x, int y, int width, int height, bool isTaken);
    };

    std::vector<Page> _pages;
    std::vector<Arrival> _arrivals;
    TexturePoint _white;
};
