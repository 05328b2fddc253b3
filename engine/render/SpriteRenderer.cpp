#include "engine/render/SpriteRenderer.hpp"

#include "engine/base/Fields.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldGraphic.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"

void SpriteRenderer::Describe(Fields<SpriteRenderer>& fields)
{
    fields.Add<&SpriteRenderer::_name>("sprite");
    fields.Add<&SpriteRenderer::colour>("colour");
    fields.Add<&SpriteRenderer::addColour>("addColour");
    fields.Add<&SpriteRenderer::slice>("slice", AtLeast(0), AtMost(1));
    fields.Add<&SpriteRenderer::isMirrored>("mirrored");
    fields.Add<&SpriteRenderer::_size>("size");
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
    UpdateReach();
}

void SpriteRenderer::SetSize(Vector2 size)
{
    _size = size;
    UpdateReach();
}

void SpriteRenderer::UpdateReach()
{
    const Rect box = GetSpriteBox();
    SetReach(glm::length(glm::max(glm::abs(box.min), glm::abs(box.max))));
}

Rect SpriteRenderer::GetSpriteBox() const
{
    if (_size != Vector2(0))
        return Rect::Around(Vector2(0), _size);
    return _sprite ? _sprite->GetBox() : Rect();
}

Rect SpriteRenderer::GetBounds() const
{
    Rect box = GetSpriteBox();
    if (isMirrored)
        box = {{-box.max.x, box.min.y}, {-box.min.x, box.max.y}};
    return GetObject().GetAffine().Around(box);
}

void SpriteRenderer::Prepare()
{
    if (_sprite)
        _sprites->Prepare(*_sprite, glm::length(GetObject().GetAffine().y));
}

void SpriteRenderer::Draw(DrawList& list, float pixelsPerUnit)
{
    if (!_sprite || colour.a <= 0 || slice <= 0)
        return;
    const Affine& object = GetObject().GetAffine();
    const Affine place{object.x * (isMirrored ? -1.0f : 1.0f), object.y, object.at};
    ByteColour effect(0, 0, 0, 0);
    if (addColour.r > 0 || addColour.g > 0 || addColour.b > 0)
        effect = Colour{addColour.r, addColour.g, addColour.b, 0};
    if (_size != Vector2(0))
    {
        const std::size_t first = list.CountVertices();
        AddFrame(list, *_sprite, GetSpriteBox(), 1, pixelsPerUnit, colour, effect);
        for (Vertex& vertex : list.GetVertices().subspan(first))
            vertex.at = place * vertex.at;
        return;
    }
    const float stretch = std::sqrt(std::max(glm::dot(place.x, place.x), glm::dot(place.y, place.y)));
    const SpriteImage& whole = _sprite->Show(pixelsPerUnit * stretch);
    const std::span<Vertex> quad = list.AddQuads(1);
    if (slice < 1)
        PutSprite(quad, whole.Cut({{0, 0}, {1, slice}}), place, colour, effect);
    else
        PutSprite(quad, whole, place, colour, effect);
}
