#include "engine/ui/UiMesh.hpp"

#include "engine/render/Sprite.hpp"

#include <algorithm>

void UiMesh::Add(const SpriteImage& image, ByteColour colour)
{
    vertices.resize(vertices.size() + 4);
    PutSprite(std::span(vertices).last(4), image, Affine(), colour);
}

bool UiMesh::CanShow(Sprite& sprite, float wanted)
{
    if (!awaited || sprite.Prepare(wanted))
        return true;
    isProvisional = true;
    if (std::ranges::find(*awaited, &sprite) == awaited->end())
        awaited->push_back(&sprite);
    return false;
}

SpriteImage UiMesh::Show(Sprite& sprite, float wanted)
{
    if (!CanShow(sprite, wanted))
        return GetPlain(sprite.GetBox());
    const SpriteImage& image = sprite.Show(wanted);
    isProvisional |= sprite.IsComing();
    return image;
}

SpriteImage UiMesh::Stretch(Sprite& sprite, const Rect& box)
{
    const Rect& drawn = sprite.GetBox();
    const Vector2 scale = box.GetSize() / drawn.GetSize();
    SpriteImage image = Show(sprite, std::max(scale.x, scale.y) * fineness);
    image.box = {box.min + (image.box.min - drawn.min) * scale, box.min + (image.box.max - drawn.min) * scale};
    return image;
}

void UiMesh::AddFrame(Sprite& sprite, const Rect& box, float scale, ByteColour colour)
{
    if (!CanShow(sprite, scale * fineness))
        return;
    DrawList list;
    ::AddFrame(list, sprite, box, scale, fineness, colour);
    isProvisional |= sprite.IsComing();
    vertices.insert(vertices.end(), list.GetVertices().begin(), list.GetVertices().end());
}
