#include "engine/base/TimeScaleService.hpp"

void TimeScaleService::Construct()
{
    _scales.changed.AddListener<&TimeScaleService::Apply>(this);
}
