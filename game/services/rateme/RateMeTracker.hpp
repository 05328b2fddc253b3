// Tells the statistics of each step from the question to the store's dialog. That one covers the game without ending
// the player's session.
#pragma once

#include "game/contracts/RateMe.hpp"
#include "game/services/analytics/Tracker.hpp"

enum class RateMeStage
{
    Request = 1,
    Feedback = 2,
    System = 3 // the store's own dialog
};

class RateMeTracker : public ATracker
{
public:
    void Construct();

    void OnPopupShown(RateMeStage stage) const;
    void OnPopupButtonPressed(RateMeStage stage, RateMeAnswer button) const;
    // The next pause belongs to the store's dialog.
    void ExpectPause(bool isExpected) { _expectsPause = isExpected; }

    void Populate(EventData&) const override {}
    void OnApplicationPause(bool isPaused) override;

private:
    Needed<EventManager> _events;
    Needed<TrackerList> _trackers;
    bool _expectsPause = false;
};
