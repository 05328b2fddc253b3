// Whether food would help the hero, for those who know no hero.
#pragma once

// He has lost health, or has all of it again.
struct HeroHurtEvent
{
    bool isHurt;
};
