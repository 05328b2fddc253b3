// Turns the SpriteRenderer beside it pale while it hides the hero: trees, buildings.
#pragma once

#include "engine/scene/Component.hpp"

class Clocks;
class SpriteRenderer;
class WorldView;

class SeeThrough : public Component
{
public:
    float pale = 0.4f; // opacity

    static void Describe(Fields<SeeThrough>& fields);

protected:
    void Awake() override;
    void Update() override;

private:
    Needed<const WorldView> _view;
    Needed<const Clocks> _clocks;
    SpriteRenderer* _sprite = nullptr;
};
