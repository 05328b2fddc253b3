// An arrow that bobs above what the player should touch next. Its parent is switched on and off by whoever teaches him.
#pragma once

#include "engine/scene/GameObject.hpp"

class Clocks;

class ArrowHint : public Component
{
public:
    static void Describe(Fields<ArrowHint>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(Clocks& clocks) { _clocks = &clocks; }

protected:
    void Update() override;

private:
    Clocks* _clocks = nullptr;
    Ref<GameObject> _arrow;
    float _seconds = 0;
};
