#include "engine/motion/AnimatedLook.hpp"

#include "engine/scene/GameObject.hpp"
#include "engine/ui/UiImage.hpp"

AnimatedLook::AnimatedLook(const GameObject& object)
    : _group(object.Find<CanvasGroup>()), _graphic(object.Find<Graphic>()), _sprite(object.Find<SpriteRenderer>()),
      _figure(object.Find<Figure>())
{}

float AnimatedLook::GetAlpha() const
{
    return _group ? _group->GetAlpha() : GetColour().a;
}

void AnimatedLook::SetAlpha(float alpha)
{
    if (_group)
        _group->SetAlpha(alpha);
    else
        SetColour(GetColour().WithOpacity(alpha));
}

Colour AnimatedLook::GetColour() const
{
    return _graphic ? _graphic->GetColour() : _sprite ? _sprite->GetColour() : _figure ? _figure->colour : Colour();
}

void AnimatedLook::SetColour(const Colour& colour)
{
    if (_graphic)
        _graphic->SetColour(colour);
    if (_sprite)
        _sprite->SetColour(colour);
    if (_figure)
        _figure->colour = colour;
}

void AnimatedLook::SetSprite(std::string_view address)
{
    if (auto* const image = dynamic_cast<UiImage*>(_graphic.Get()))
        image->SetSprite(address);
    if (_sprite)
        _sprite->SetSprite(address);
}

std::string AnimatedLook::GetSprite() const
{
    if (const auto* const image = dynamic_cast<const UiImage*>(_graphic.Get()))
        return image->GetSprite();
    return _sprite ? _sprite->GetSprite() : std::string();
}
