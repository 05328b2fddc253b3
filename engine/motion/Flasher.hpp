// Lights up all that is drawn on and below its object for a moment: a hit is red, healing green, a warning golden.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/Component.hpp"

class Flasher : public Component
{
public:
    // The colour is added to the pictures: half the time to get there, half to go. One that still runs ends first.
    void Flash(const Colour& colour, float seconds);

protected:
    void OnDisable() override { _flash.Complete(); }

private:
    void Show(const Colour& added);

    Needed<Tweens> _tweens;
    Tween _flash;
};
