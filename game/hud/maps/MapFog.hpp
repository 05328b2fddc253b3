// What the map of the land does not show yet: a picture with a pixel for each world unit, black but for round holes
// wherever the hero has been since he came. Little of it is done in a frame, and the graphics card gets it once a
// batch.
#pragma once

#include "engine/render/Picture.hpp"

#include <optional>

class MapFog
{
public:
    // All black again, for that part of the world. What was still to be cleared is forgotten.
    void Cover(const Rect& area);
    // The hero was there.
    void Visit(Vector2 place);
    // Once a frame: clears one hole of a full batch.
    void Step();
    bool IsBusy() const { return !_batch.empty(); }
    // Clears all that is left at once.
    void Finish();

    Picture* GetPicture() { return _picture ? &*_picture : nullptr; }
    const Rect& GetArea() const { return _area; }
    bool IsClear(Vector2 place) const;
    // Around all that is clear.
    const std::optional<Rect>& GetSeen() const { return _seen; }

private:
    struct Pixel
    {
        int x, y;
        bool operator==(const Pixel&) const = default;
    };
    static constexpr std::size_t BatchSize = 5;
    static constexpr int Radius = 8;
    static constexpr int Edge = 3; // beyond it, where the fog is thin

    Pixel PixelAt(Vector2 place) const;
    void Clear(Pixel middle);

    Rect _area{{0, 0}, {1, 1}};
    std::optional<Rect> _seen;
    Bitmap _pixels;
    std::optional<Picture> _picture;
    std::vector<Pixel> _visited, _batch;
};
