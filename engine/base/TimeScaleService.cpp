#include "engine/base/TimeScaleService.hpp"

void TimeScaleService::Construct()
{
    _scales.changed.AddListener<&TimeScaleService::Apply>(this);
}

void TimeScaleService::OnApplication(ApplicationNotice notice)
{
    if (notice == ApplicationNotice::FocusLost)
        _absence = AddTimeScaleOverride("another window is in front", 0);
    else if (notice == ApplicationNotice::FocusGained)
        _absence = {};
}
