// A picture in a rectangle: a sprite by its address, a texture of its own (video, map, camera), or, without either, a
// plain box in its colour.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/SpriteImage.hpp"
#include "engine/render/SpriteName.hpp"
#include "engine/ui/Graphic.hpp"

class Sprites;

DEFINE_ENUM(ImageKind, Simple, Sliced, Tiled, Filled);
// Where it grows to as it fills. The round ones begin at the top.
DEFINE_ENUM(FillWay, Right, Left, Up, Down, Clockwise, CounterClockwise);

class UiImage : public Graphic
{
public:
    static void Describe(Fields<UiImage>& fields);

    const std::string& GetSprite() const { return _sprite.name; }
    void SetSprite(SpriteAddress address); // empty for none
    void SetPicture(Picture* picture);     // outlives its use here

    float GetFillAmount() const { return _fillAmount; }
    void SetFillAmount(float amount); // 0 to 1, for the kind Filled

protected:
    void FillMesh(UiMesh& mesh) override;

private:
    Vector2 GetNativeSize() const;
    Rect GetShownBox() const;
    SpriteImage GetImage(const Rect& box, UiMesh& mesh) const;
    void AddTiles(UiMesh& mesh, const Rect& box) const;
    void AddFilled(UiMesh& mesh, const SpriteImage& image) const;
    void AddSector(UiMesh& mesh, const SpriteImage& image) const;

    Needed<Sprites> _sprites;
    SpriteName _sprite;
    Material _ownTexture;
    ImageKind _kind = ImageKind::Simple;
    bool _keepsShape = false;
    Vector2 _align{0.5f}; // where it then stands in its rectangle, from (0, 0) at the bottom left
    FillWay _fillWay = FillWay::Right;
    float _fillAmount = 1;
};
