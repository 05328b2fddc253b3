// Tells when its time is over, counted from each time it is switched on. What ends then is for the listeners to say.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/scene/Component.hpp"

class Clocks;

class LimitedLifetime : public Component
{
public:
    static void Describe(Fields<LimitedLifetime>& fields);

    Signal<> lifetimeEnded; // once; it is switched off after that

protected:
    void OnEnable() override { _timer = _lifeTime; }
    void Update() override;

private:
    Needed<const Clocks> _clocks;
    float _lifeTime = 10; // seconds of the game
    float _timer = 0;
};
