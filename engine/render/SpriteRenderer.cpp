#include "engine/render/SpriteRenderer.hpp"

#include "engine/base/Fields.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldGraphic.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"

void SpriteRenderer::Describe(Fields<SpriteRenderer>& fields)
{
    fields.Add<&SpriteRenderer::_name>("sprite");
    fields.Add<&SpriteRenderer::_colour>("colour");
    fields.Add<&SpriteRenderer::_addColour>("addColour");
    fields.Add<&SpriteRenderer::_slice>("slice", AtLeast(0), AtMost(1));
    fields.Add<&SpriteRenderer::_isMirrored>("mirrored");
    fields.Add<&SpriteRenderer::_size>("size");
}

void SpriteRenderer::Awake()
{
    SetSprite(_name.name);
    UpdateLook();
}

void SpriteRenderer::SetSprite(std::string_view address)
{
    if (_sprite && _sprite->GetName() == address)
        return;
    _name.name = address;
    _sprite = address.empty() || !_sprites ? nullptr : &_sprites->Find(address);
    UpdateLook();
}

void SpriteRenderer::SetSize(Vector2 size)
{
    _size = size;
    UpdateLook();
}

void SpriteRenderer::SetColour(const Colour& colour)
{
    if (std::exchange(_colour, colour) != colour)
        UpdateLook();
}

void SpriteRenderer::SetAddColour(const Colour& colour)
{
    if (std::exchange(_addColour, colour) != colour)
        UpdateLook();
}

void SpriteRenderer::OnEnable()
{
    WorldGraphic::OnEnable();
    UpdateLook();
}

void SpriteRenderer::UpdateLook()
{
    const Rect box = GetSpriteBox();
    SetReach(glm::length(glm::max(glm::abs(box.min), glm::abs(box.max))));
    _tint = _colour;
    _effect = Colour{_addColour.r, _addColour.g, _addColour.b, 0};
    const bool isWhole = _tint.a > 0 && _slice == 1 && _size == Vector2(0) && !_isMirrored;
    if (IsRunning())
        ShowSprite(isWhole ? _sprite : nullptr, _tint, _effect);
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
    if (_isMirrored)
        box = {{-box.max.x, box.min.y}, {-box.min.x, box.max.y}};
    return GetObject().GetAffine().Around(box);
}

void SpriteRenderer::Prepare()
{
    if (_sprite)
        _sprites->Prepare(*_sprite, glm::length(GetObject().GetAffine().y));
}

// Mirrored, stretched as a frame, or not all of it: whole ones the view draws by itself.
void SpriteRenderer::Draw(DrawList& list, float pixelsPerUnit)
{
    if (!_sprite || _tint.a == 0 || _slice <= 0)
        return;
    Affine place = GetObject().GetAffine();
    if (_isMirrored)
        place.x = -place.x;
    if (_size == Vector2(0))
    {
        const SpriteImage& whole = _sprite->Show(pixelsPerUnit * place.FindStretch());
        const SpriteImage part = _slice < 1 ? whole.Cut({{0, 0}, {1, _slice}}) : whole;
        return PutSprite(list.AddQuads(1), part, place, _tint, _effect);
    }
    const std::size_t first = list.CountVertices();
    AddFrame(list, *_sprite, GetSpriteBox(), 1, pixelsPerUnit, _tint, _effect);
    for (Vertex& vertex : list.GetVertices().subspan(first))
        vertex.at = place * vertex.at;
}
