// Small life that only pleases the eye: birds that peck about and fly up before a rider, butterflies that are always on
// the wing, ducks that swim in circles. They come back once nobody sees it.
#pragma once

#include "engine/render/SpriteName.hpp"
#include "engine/render/WorldGraphic.hpp"

class Clocks;
class Sprite;
class Sprites;

class Flock : public WorldGraphic
{
public:
    int count = 5;
    float radius = 2;   // around its object's place
    SpriteName sitting; // none: always on the wing
    SpriteName wingsUp, wingsDown;
    float flaps = 8;        // in a second
    float wandering = 0.3f; // units a second, at home
    float shyness = 3;      // flies up when somebody who stirs things comes so near; 0 never
    Vector2 scale{0.9f, 1.1f};
    int seed = 1;

    static void Describe(Fields<Flock>& fields);

    Rect GetBounds() const override;
    void Draw(DrawList& list, float pixelsPerUnit) override;
    void Prepare() override;

protected:
    void Start() override;
    void Update() override;

private:
    struct Member
    {
        Vector2 home{0}, away{0};
        float scale = 1, phase = 0;
        double startled = -1; // when it flew up; below zero: at home
    };
    Vector2 FindPlace(const Member& member, double now, bool& isMirrored) const;

    Needed<Sprites> _sprites;
    Needed<const Clocks> _clocks;
    Sprite* _sitting = nullptr;
    Sprite* _wingsUp = nullptr;
    Sprite* _wingsDown = nullptr;
    std::vector<Member> _members;
};
