// Turns the SpriteRenderer beside it pale while it hides the hero: trees.
#pragma once

#include "engine/scene/Component.hpp"

class Clocks;
class SpriteRenderer;
class WorldView;

class SeeThrough : public Component
{
public:
    float pale = 0.4f; // opacity

    void Construct(const WorldView& view, const Clocks& clocks)
    {
        _view = &view;
        _clocks = &clocks;
    }
    static void Describe(Fields<SeeThrough>& fields);
    static void Enter(ComponentTypes& types);

protected:
    void Awake() override;
    void Update() override;

private:
    const WorldView* _view = nullptr;
    const Clocks* _clocks = nullptr;
    SpriteRenderer* _sprite = nullptr;
};
