#include "engine/ui/UiMesh.hpp"

#include "engine/render/Sprite.hpp"

void UiMesh::Add(const SpriteImage& image, ByteColour colour)
{
    vertices.resize(vertices.size() + 4);
    PutSprite(std::span(vertices).last(4), image, Affine(), colour);
}

SpriteImage UiMesh::Stretch(Sprite& sprite, const Rect& box) const
{
    const Rect& drawn = sprite.GetBox();
    const Vector2 scale = box.GetSize() / drawn.GetSize();
    SpriteImage image = sprite.Show(std::max(scale.x, scale.y) * fineness);
    image.box = {box.min + (image.box.min - drawn.min) * scale, box.min + (image.box.max - drawn.min) * scale};
    return image;
}

void UiMesh::AddFrame(Sprite& sprite, const Rect& box, float scale, ByteColour colour)
{
    DrawList list;
    ::AddFrame(list, sprite, box, scale, fineness, colour);
    vertices.insert(vertices.end(), list.GetVertices().begin(), list.GetVertices().end());
}
