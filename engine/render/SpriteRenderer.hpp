// Shows one sprite of the art at its object's place.
#pragma once

#include "engine/render/SpriteName.hpp"
#include "engine/render/WorldGraphic.hpp"

class Sprite;
class Sprites;

class SpriteRenderer : public WorldGraphic
{
public:
    static void Describe(Fields<SpriteRenderer>& fields);

    // Multiplies the picture.
    const Colour& GetColour() const { return _colour; }
    void SetColour(const Colour& colour);
    void SetOpacity(float opacity) { SetColour(_colour.WithOpacity(opacity)); }
    // Added to it: a hit flash. Its opacity does not count.
    const Colour& GetAddColour() const { return _addColour; }
    void SetAddColour(const Colour& colour);

    const std::string& GetSprite() const { return _name.name; }
    void SetSprite(SpriteAddress address); // empty shows nothing
    // Stretches it as a frame with rims; 0 for its own size.
    Vector2 GetSize() const { return _size; }
    void SetSize(Vector2 size);
    Rect GetSpriteBox() const; // around its object's place, unturned

    Rect GetBounds() const override;
    void Draw(DrawList& list, float pixelsPerUnit) override;
    void Prepare() override;

protected:
    void Awake() override;
    void OnEnable() override;

private:
    void UpdateLook();

    SpriteName _name;
    Colour _colour;
    Colour _addColour{0, 0, 0, 1};
    float _slice = 1;         // how much of it shows, from the bottom up
    bool _isMirrored = false; // art faces right
    Vector2 _size{0};
    Needed<Sprites> _sprites;

    Sprite* _sprite = nullptr;
    ByteColour _tint, _effect; // the colours, as they are drawn
};
