#include "engine/ui/UiImage.hpp"

#include "engine/base/Fields.hpp"
#include "engine/render/Picture.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/ui/Graphic.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"

namespace
{
// Rims, tiles and native sizes: one unit of a drawing is one of the screen.
constexpr float WorldUnit = Sprite::SvgUnits;
} // namespace

void UiImage::Describe(Fields<UiImage>& fields)
{
    fields.Add<&UiImage::_sprite>("sprite");
    fields.Add<&UiImage::_kind>("kind");
    fields.Add<&UiImage::_keepsShape>("keepsShape");
    fields.Add<&UiImage::_align>("align");
    fields.Add<&UiImage::_fillWay>("fillWay");
    fields.Add<&UiImage::_fillAmount>("fillAmount", AtLeast(0), AtMost(1));
}

void UiImage::SetSprite(std::string_view address)
{
    if (_sprite.name == address)
        return;
    _sprite.name = address;
    MarkVerticesDirty();
}

void UiImage::SetPicture(Picture* picture)
{
    _ownTexture.picture = picture;
    SetMaterial(picture ? &_ownTexture : nullptr);
    MarkVerticesDirty();
}

void UiImage::SetFillAmount(float amount)
{
    if (_fillAmount == amount)
        return;
    _fillAmount = amount;
    MarkVerticesDirty();
}

Vector2 UiImage::GetNativeSize() const
{
    if (const Picture* picture = _ownTexture.picture)
        return {picture->GetWidth(), picture->GetHeight()};
    return _sprite.name.empty() ? GetSize() : _sprites->Find(_sprite.name).GetBox().GetSize() * WorldUnit;
}

Rect UiImage::GetShownBox() const
{
    const Rect rect = GetRectTransform().GetRect();
    const Vector2 native = GetNativeSize();
    if (!_keepsShape || native.x <= 0 || native.y <= 0)
        return rect;
    const Vector2 size = native * std::min(rect.GetWidth() / native.x, rect.GetHeight() / native.y);
    return Rect::FromSize(rect.min + (rect.GetSize() - size) * _align, size);
}

// What it shows, stretched over a box.
SpriteImage UiImage::GetImage(const Rect& box, UiMesh& mesh) const
{
    if (_ownTexture.picture)
        return {box, {0, 0}, TexturePoint::From({1, 1}), 0};
    return _sprite.name.empty() ? mesh.GetPlain(box) : mesh.Stretch(_sprites->Find(_sprite.name), box);
}

void UiImage::FillMesh(UiMesh& mesh)
{
    const Rect box = GetShownBox();
    if (box.IsEmpty())
        return;
    if (_kind == ImageKind::Filled)
        AddFilled(mesh, GetImage(box, mesh));
    else if (_kind == ImageKind::Tiled)
        AddTiles(mesh, box);
    else if (_kind == ImageKind::Sliced && !_sprite.name.empty())
        mesh.AddFrame(_sprites->Find(_sprite.name), box, WorldUnit, GetColour());
    else
        mesh.Add(GetImage(box, mesh), GetColour());
}

// Whole tiles from the bottom left, and what fits of the last ones.
void UiImage::AddTiles(UiMesh& mesh, const Rect& box) const
{
    const Vector2 tile = glm::max(GetNativeSize(), Vector2(1));
    for (float y = box.min.y; y < box.max.y; y += tile.y)
        for (float x = box.min.x; x < box.max.x; x += tile.x)
        {
            const Vector2 part = glm::min(Vector2(1), (box.max - Vector2(x, y)) / tile);
            mesh.Add(GetImage(Rect::FromSize({x, y}, tile), mesh).Cut({{0, 0}, part}), GetColour());
        }
}

void UiImage::AddFilled(UiMesh& mesh, const SpriteImage& image) const
{
    Rect part{{0, 0}, {1, 1}};
    switch (_fillWay)
    {
    case FillWay::Right:
        part.max.x = _fillAmount;
        break;
    case FillWay::Left:
        part.min.x = 1 - _fillAmount;
        break;
    case FillWay::Up:
        part.max.y = _fillAmount;
        break;
    case FillWay::Down:
        part.min.y = 1 - _fillAmount;
        break;
    default:
        return AddSector(mesh, image);
    }
    if (_fillAmount > 0)
        mesh.Add(image.Cut(part), GetColour());
}

// A fan around the middle, whose rim runs along the box.
void UiImage::AddSector(UiMesh& mesh, const SpriteImage& image) const
{
    const auto add = [&](Vector2 part) { // from (-1, -1) to (1, 1)
        const SpriteImage corner = image.Cut({{0, 0}, part * 0.5f + 0.5f});
        mesh.vertices.push_back(
            {corner.box.max, {corner.bottomRight.u, corner.topLeft.v}, GetColour(), {0, 0, 0, 0}, image.page});
    };
    const auto addRim = [&](float degrees) { // clockwise from the top
        const Vector2 way = Rotated({0, 1}, _fillWay == FillWay::Clockwise ? -degrees : degrees);
        add(way / std::max(std::abs(way.x), std::abs(way.y)));
    };
    const float end = 360 * _fillAmount;
    add({0, 0});
    addRim(0);
    for (float corner = 45; corner < end; corner += 90)
        addRim(corner);
    addRim(end);
    for (std::uint32_t i = 2; i < mesh.vertices.size(); ++i)
        mesh.indices.insert(mesh.indices.end(), {0, i - 1, i});
}
