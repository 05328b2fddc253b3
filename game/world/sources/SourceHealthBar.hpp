// Over a tree or a rock: how many blows it still takes.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class ProgressBar;

class SourceHealthBar : public Component
{
public:
    static void Describe(Fields<SourceHealthBar>& fields);

    void Show(int hitsLeft, int hits);
    // A moment later.
    void Leave();

private:
    Needed<Tweens> _tweens;
    Ref<ProgressBar> _bar;
    Tween _fade;
};
