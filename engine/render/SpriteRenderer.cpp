#include "engine/render/SpriteRenderer.hpp"

#include "engine/render/Sprites.hpp"
#include "engine/scene/GameObject.hpp"

void SpriteRenderer::Describe(Fields<SpriteRenderer>& fields)
{
    fields.Add<&SpriteRenderer::_name>("sprite");
    fields.Add<&SpriteRenderer::colour>("colour");
    fields.Add<&SpriteRenderer::addColour>("addColour");
    fields.Add<&SpriteRenderer::slice>("slice", AtLeast(0), AtMost(1));
    fields.Add<&SpriteRenderer::isMirrored>("mirrored");
    fields.Add<&SpriteRenderer::size>("size");
}

void SpriteRenderer::Awake()
{
    SetSprite(_name.name);
}

void SpriteRenderer::SetSprite(std::string_view address)
{
    if (_sprite && _sprite->GetName() == address)
        return;
    _name.name = address;
    _sprite = address.empty() || !_sprites ? nullptr : &_sprites->Find(address);
}

Rect SpriteRenderer::GetSpriteBox() const
{
    if (size != Vector2(0))
        return Rect::Around(Vector2(0), size);
    return _sprite ? _sprite->GetBox() : Rect();
}

Affine SpriteRenderer::GetPlace() const
{
    Affine place = GetObject().GetAffine();
    if (isMirrored)
        place.x = -place.x;
    return place;
}

Rect SpriteRenderer::GetBounds() const
{
    const Rect box = GetSpriteBox();
    const Affine place = GetPlace();
    const Vector2 centre = place * box.GetCentre(), half = box.GetSize() * 0.5f;
    const Vector2 reach = glm::abs(place.x) * half.x + glm::abs(place.y) * half.y;
    return {centre - reach, centre + reach};
}

void SpriteRenderer::Draw(DrawList& list, float pixelsPerUnit)
{
    if (!_sprite || colour.a <= 0 || slice <= 0)
        return;
    const ByteColour effect(Colour{addColour.r, addColour.g, addColour.b, 0});
    const Affine place = GetPlace();
    if (size != Vector2(0))
    {
        const std::size_t first = list.CountVertices();
        AddFrame(list, *_sprite, GetSpriteBox(), 1, pixelsPerUnit, colour, effect);
        for (Vertex& vertex : list.GetVertices().subspan(first))
            vertex.at = place * vertex.at;
        return;
    }
    const float stretch = std::max(glm::length(place.x), glm::length(place.y));
    const SpriteImage& image = _sprite->Show(pixelsPerUnit * stretch);
    if (slice < 1)
        PutSprite(list.AddQuads(1), image.Cut({{0, 0}, {1, slice}}), place, colour, effect);
    else
        PutSprite(list.AddQuads(1), image, place, colour, effect);
}
