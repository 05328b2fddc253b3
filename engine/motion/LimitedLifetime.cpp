#include "engine/motion/LimitedLifetime.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"

void LimitedLifetime::Describe(Fields<LimitedLifetime>& fields)
{
    fields.Add<&LimitedLifetime::_lifeTime>("lifeTime", AtLeast(0));
}

void LimitedLifetime::Update()
{
    _timer -= _clocks->GetDelta();
    if (_timer > 0)
        return;
    lifetimeEnded.Notify();
    SetEnabled(false);
}
