#include "engine/motion/Flasher.hpp"

#include "engine/motion/Figure.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/scene/GameObject.hpp"

void Flasher::Flash(const Colour& colour, float seconds)
{
    _flash.Complete();
    const auto show = [this, colour](float part) {
        Show({colour.r * part, colour.g * part, colour.b * part, 1});
    };
    _flash = _tweens->Play(*this, show, seconds / 2, Ease::Linear).Repeat(2, Rounds::BackAndForth);
}

void Flasher::Show(const Colour& added)
{
    for (Figure* figure : GetObject().FindAllInChildren<Figure>(Search::All))
        figure->addColour = added;
    for (SpriteRenderer* sprite : GetObject().FindAllInChildren<SpriteRenderer>(Search::All))
        sprite->SetAddColour(added);
}
