// The colour and opacity of whatever an object shows: a group, picture or text of a screen, a sprite, a figure. So that
// what fades need not know which it is.
#pragma once

#include "engine/motion/Figure.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/Graphic.hpp"

class AnimatedLook
{
public:
    AnimatedLook() = default;
    explicit AnimatedLook(const GameObject& object);

    // A canvas group fades all below it; without one, the object's own picture fades.
    float GetAlpha() const;
    void SetAlpha(float alpha);
    // White where there is nothing to colour.
    Colour GetColour() const;
    void SetColour(const Colour& colour);
    void SetSprite(std::string_view address);
    std::string GetSprite() const;

private:
    Ref<CanvasGroup> _group;
    Ref<Graphic> _graphic;
    Ref<SpriteRenderer> _sprite;
    Ref<Figure> _figure;
};
