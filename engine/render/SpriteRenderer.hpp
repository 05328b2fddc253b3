// Shows one sprite of the art at its object's place.
#pragma once

#include "engine/render/SpriteName.hpp"
#include "engine/render/WorldGraphic.hpp"

class Sprite;
class Sprites;

class SpriteRenderer : public WorldGraphic
{
public:
    Colour colour;                // multiplies the picture
    Colour addColour{0, 0, 0, 1}; // added to it: a hit flash. Its opacity does not count
    float slice = 1;              // how much of it shows, from the bottom up
    bool isMirrored = false;      // art faces right

    static void Describe(Fields<SpriteRenderer>& fields);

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

private:
    void UpdateReach();

    SpriteName _name;
    Vector2 _size{0};
    Needed<Sprites> _sprites;
    Sprite* _sprite = nullptr;
};
