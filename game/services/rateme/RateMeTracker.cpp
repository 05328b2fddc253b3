#include "game/services/rateme/RateMeTracker.hpp"

namespace
{
std::string GetButtonName(RateMeAnswer answer)
{
    switch (answer)
    {
    case RateMeAnswer::Rate:
        return "rate";
    case RateMeAnswer::No:
        return "no";
    case RateMeAnswer::Later:
        return "later";
    case RateMeAnswer::Never:
        return "dont_show_again";
    case RateMeAnswer::Send:
        return "send";
    }
    return {};
}
} // namespace

void RateMeTracker::Construct()
{
    Setup(*_events);
    _trackers->Add(*this);
}

void RateMeTracker::OnPopupShown(RateMeStage stage) const
{
    TrackEvent("POPUP_SCREEN_SHOWN", {{"name", "rate_me"}, {"screen_stage", static_cast<std::int64_t>(stage)}});
}

void RateMeTracker::OnPopupButtonPressed(RateMeStage stage, RateMeAnswer button) const
{
    TrackEvent(
        "POPUP_SCREEN_CLICKED",
        {{"name", "rate_me"}, {"screen_stage", static_cast<std::int64_t>(stage)}, {"button", GetButtonName(button)}});
}

void RateMeTracker::OnApplicationPause(bool isPaused)
{
    if (!_expectsPause)
        return;
    SetInterrupted(isPaused);
    _expectsPause = isPaused;
}
