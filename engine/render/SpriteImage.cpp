#include "engine/render/SpriteImage.hpp"

#include "engine/render/Sprite.hpp"

SpriteImage SpriteImage::Cut(const Rect& part) const
{
    const auto between = [](std::uint16_t from, std::uint16_t to, float t) {
        return static_cast<std::uint16_t>(std::lround(Mix(from, to, t)));
    };
    return {{box.min + part.min * box.GetSize(), box.min + part.max * box.GetSize()},
            {between(topLeft.u, bottomRight.u, part.min.x), between(bottomRight.v, topLeft.v, part.max.y)},
            {between(topLeft.u, bottomRight.u, part.max.x), between(bottomRight.v, topLeft.v, part.min.y)},
            page};
}

void AddFrame(DrawList& list, Sprite& sprite, const Rect& box, float scale, float pixelsPerListUnit, ByteColour colour,
              ByteColour effect)
{
    const SpriteImage& image = sprite.Show(scale * pixelsPerListUnit);
    const Rect& drawn = sprite.GetBox();
    const Rect& rims = sprite.GetRims();
    // Rims that do not fit share the box by their widths.
    const Vector2 both = glm::max((rims.min + rims.max) * scale, Vector2(1e-6f));
    const Vector2 rimScale = glm::min(Vector2(1), box.GetSize() / both) * scale;

    const Vector2 from[] = {drawn.min, drawn.min + rims.min, drawn.max - rims.max, drawn.max};
    const Vector2 to[] = {box.min, box.min + rims.min * rimScale, box.max - rims.max * rimScale, box.max};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
        {
            const Rect source{{from[column].x, from[row].y}, {from[column + 1].x, from[row + 1].y}};
            const Rect target{{to[column].x, to[row].y}, {to[column + 1].x, to[row + 1].y}};
            if (source.IsEmpty() || target.IsEmpty())
                continue;
            SpriteImage part = image.Cut({(source.min - image.box.min) / image.box.GetSize(),
                                          (source.max - image.box.min) / image.box.GetSize()});
            part.box = target;
            PutSprite(list.AddQuads(1), part, Affine(), colour, effect);
        }
}
