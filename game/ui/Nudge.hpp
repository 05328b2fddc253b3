// Stands on a mark that comes and goes, such as `mark-ready`: as long as it is there, what it marks hops now and then.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class Nudge : public Component
{
public:
    static void Describe(Fields<Nudge>& fields);

protected:
    void OnEnable() override;
    void OnDisable() override { _hops.Rewind(); }

private:
    Needed<Tweens> _tweens;
    Ref<GameObject> _marked;
    Tween _hops;
};
