#include "engine/base/TimeScaleService.hpp"

void TimeScaleService::Construct(Clocks& clocks)
{
    _clocks = &clocks;
    _scales.changed.AddListener<&TimeScaleService::Apply>(this);
}
