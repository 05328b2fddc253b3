#include "engine/motion/AutoRotate.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/GameObject.hpp"

void AutoRotate::Describe(Fields<AutoRotate>& fields)
{
    fields.Add<&AutoRotate::speed>("speed");
    fields.Add<&AutoRotate::isRealTime>("realTime");
}

void AutoRotate::Update()
{
    const float seconds = _clocks->GetDelta(isRealTime ? Clock::Frame : Clock::Game);
    GetObject().SetLocalRotation(GetObject().GetLocalRotation() + speed * seconds);
}
