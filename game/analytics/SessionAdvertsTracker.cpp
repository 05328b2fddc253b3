#include "game/analytics/SessionAdvertsTracker.hpp"

#include "game/shop/adverts/AdsService.hpp"
#include "game/shop/adverts/InterstitialsService.hpp"

namespace
{
struct SessionCount
{
    const char* key;
    const char* parameter;
};
constexpr SessionCount Counts[] = {
    {"AdsWatchedLastSession", "ads_watched"},
    {"InterstitialsWatchedLastSession", "interstitials_watched"},
    {"InterstitialsTokensGainedLastSession", "interstitials_tokens"},
};
} // namespace

void SessionAdvertsTracker::Construct()
{
    Setup(*_events);
    _trackers->Add(*this);
    _events->Listen<RewardedVideoEndedEvent>(*this, [this](const RewardedVideoEndedEvent& event) {
        if (event.wasSuccessful)
            Count(Videos, 1);
    });
    _events->Listen<InterstitialEndedEvent>(*this, [this](const InterstitialEndedEvent& event) {
        if (event.wasSuccessful)
            Count(Interstitials, 1);
    });
    _events->Listen<InterstitialGameActionRetriggerValueChangedEvent>(
        *this, [this](const InterstitialGameActionRetriggerValueChangedEvent& event) { Count(Tokens, event.delta); });
}

void SessionAdvertsTracker::Count(Kind kind, int amount)
{
    _counts[kind] += amount;
    _preferences->SetInteger(Counts[kind].key, _counts[kind]);
}

void SessionAdvertsTracker::PopulateExtraEventData(const std::string& eventName, EventData& eventData)
{
    if (eventName != "LAUNCH_SESSION_COMPLETED")
        return;
    for (const SessionCount& count : Counts)
    {
        eventData[count.parameter] = _preferences->GetInteger(count.key);
        _preferences->Delete(count.key);
    }
}
