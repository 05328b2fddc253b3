// Tells of adverts that began, were watched and failed, and of the answers to the consent form.
#pragma once

#include "engine/platform/phone/IAdProvider.hpp"
#include "game/services/analytics/Tracker.hpp"

#include <deque>

struct AdsModuleUserData
{
    static constexpr const char* Key = "AdsModule_Analytics_UserData";

    std::string playerPrefsKey = Key;
    int adsEndedCount = 0;
    int adsEndedRewarded = 0;
    int adsEndedInterstitial = 0;
    int adsLoadedBanner = 0;
    double adsLifetimeRevenue = 0;

    bool IsValid() const;
    void Populate(EventData& properties) const;
    static void Describe(Fields<AdsModuleUserData>& fields);
};

class AdsModuleTracker : public Tracker<AdsModuleUserData>
{
public:
    static constexpr const char* NoImpressionData = "no_impression_data"; // what is told in place of it

    void Construct() { Setup(*_preferences, *_events, *_trackers); }

    void SetPlacement(const std::string& placement) { _placement = placement; }

    void OnAdStarted(AdKind kind);
    // A video counts as watched when it pays.
    void OnAdWatched(AdKind kind);
    // It is over without a reward, or has gone without a word.
    void OnAdClosed() { SetInterrupted(false); }
    void OnAdFailed(AdKind kind, const std::string& reason);
    void OnImpression(const AdImpression& impression);
    // Null before the first one of this run.
    const AdImpression* FindLastImpression() const { return _lastImpression ? &*_lastImpression : nullptr; }

    // From "auto" or "manual"; without a result the form was shown.
    void TrackCmpPopup(const std::string& from, const std::string& result);

private:
    EventData AboutAd(AdKind kind) const;
    void TrackMilestones();
    void TrackRevenue(const AdImpression& impression);

    Needed<Preferences> _preferences;
    Needed<EventManager> _events;
    Needed<TrackerList> _trackers;
    std::string _placement;
    std::optional<AdImpression> _lastImpression;
    std::map<AdKind, std::deque<AdImpression>> _impressions; // of adverts that are not over yet
};
