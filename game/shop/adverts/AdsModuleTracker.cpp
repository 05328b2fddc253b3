#include "game/shop/adverts/AdsModuleTracker.hpp"

namespace
{
constexpr const char* BannerUnit = "banner";
constexpr const char* Version = "2.8.9";

const char* GetAdTypeString(AdKind kind)
{
    return kind == AdKind::Interstitial ? "interstitial" : "rewarded";
}
} // namespace

bool AdsModuleUserData::IsValid() const
{
    return adsEndedCount >= 0 && adsEndedRewarded >= 0 && adsEndedInterstitial >= 0 && adsLoadedBanner >= 0 &&
           adsLifetimeRevenue >= 0;
}

void AdsModuleUserData::Populate(EventData& properties) const
{
    properties["ads_ended"] = std::int64_t(adsEndedCount);
    properties["ads_ended_rewarded"] = std::int64_t(adsEndedRewarded);
    properties["ads_ended_interstitial"] = std::int64_t(adsEndedInterstitial);
    properties["ads_loaded_banner"] = std::int64_t(adsLoadedBanner);
    properties["ads_lifetime_revenue"] = adsLifetimeRevenue;
    properties["ads_module_version"] = std::string(Version);
}

void AdsModuleUserData::Describe(Fields<AdsModuleUserData>& fields)
{
    fields.Add<&AdsModuleUserData::playerPrefsKey>("playerPrefsKey");
    fields.Add<&AdsModuleUserData::adsEndedCount>("adsEndedCount");
    fields.Add<&AdsModuleUserData::adsEndedRewarded>("adsEndedRewarded");
    fields.Add<&AdsModuleUserData::adsEndedInterstitial>("adsEndedInterstitial");
    fields.Add<&AdsModuleUserData::adsLoadedBanner>("adsLoadedBanner");
    fields.Add<&AdsModuleUserData::adsLifetimeRevenue>("adsLifetimeRevenue");
}

EventData AdsModuleTracker::AboutAd(AdKind kind) const
{
    EventData data;
    data["placement"] = _placement;
    data["type"] = std::string(GetAdTypeString(kind));
    return data;
}

void AdsModuleTracker::OnAdStarted(AdKind kind)
{
    SetInterrupted(true);
    TrackEvent("ADS_AD_STARTED", AboutAd(kind), ETrackingEndpoint::AMPLITUDE);
}

void AdsModuleTracker::OnAdWatched(AdKind kind)
{
    constexpr const char* Watched = "ADS_AD_WATCHED";
    SetInterrupted(false);
    ++(kind == AdKind::Interstitial ? Data().adsEndedInterstitial : Data().adsEndedRewarded);
    ++Data().adsEndedCount;
    EventData data;
    data["precision"] = std::string(NoImpressionData);
    data["revenue"] = std::string(NoImpressionData);
    if (auto& known = _impressions[kind]; !known.empty())
    {
        const AdImpression impression = std::move(known.front());
        known.pop_front();
        TrackRevenue(impression);
        data["precision"] = impression.precision;
        data["revenue"] = impression.revenue ? ToText(*impression.revenue) : std::string();
    }
    Save();
    for (const auto& [name, value] : AboutAd(kind))
        data[name] = value;
    TrackEvent(Watched, data, ETrackingEndpoint::AMPLITUDE);
    TrackEvent(Watched, {}, ETrackingEndpoint::ADJUST);
    TrackEvent(Watched, {}, ETrackingEndpoint::FIREBASE);
    TrackMilestones();
}

void AdsModuleTracker::TrackMilestones()
{
    static constexpr struct
    {
        int count;
        const char* forAdjust;
        const char* forFirebase;
    } Milestones[] = {{5, "ADS_5_WATCHED", "ADS_FIVE_WATCHED"},
                      {10, "ADS_10_WATCHED", "ADS_TEN_WATCHED"},
                      {15, "ADS_15_WATCHED", "ADS_FIFTEEN_WATCHED"},
                      {20, "ADS_20_WATCHED", nullptr},
                      {25, "ADS_25_WATCHED", nullptr},
                      {50, "ADS_50_WATCHED", nullptr}};
    for (const auto& [count, forAdjust, forFirebase] : Milestones)
    {
        if (count != Data().adsEndedCount)
            continue;
        TrackEvent(forAdjust, {}, ETrackingEndpoint::ADJUST);
        if (forFirebase)
            TrackEvent(forFirebase, {}, ETrackingEndpoint::FIREBASE);
    }
}

void AdsModuleTracker::OnAdFailed(AdKind kind, const std::string& reason)
{
    SetInterrupted(false);
    EventData data = AboutAd(kind);
    data["reason"] = reason;
    TrackEvent("ADS_AD_FAILED", data, ETrackingEndpoint::AMPLITUDE);
}

void AdsModuleTracker::TrackRevenue(const AdImpression& impression)
{
    GetEvents().Raise(TrackedAdRevenueEvent{impression.revenue, impression.network, impression.adUnit,
                                            impression.placement, ETrackingEndpoint::ADJUST});
    if (impression.lifetimeRevenue)
        Data().adsLifetimeRevenue = *impression.lifetimeRevenue;
}

void AdsModuleTracker::OnImpression(const AdImpression& impression)
{
    _lastImpression = impression;
    if (impression.adUnit != BannerUnit)
        return _impressions[impression.adUnit == "rewarded_video" ? AdKind::RewardedVideo : AdKind::Interstitial]
            .push_back(impression);
    ++Data().adsLoadedBanner;
    TrackRevenue(impression);
    Save();
}

void AdsModuleTracker::TrackCmpPopup(const std::string& from, const std::string& result)
{
    EventData data;
    data["from"] = from;
    if (!result.empty())
        data["result"] = result;
    TrackEvent(result.empty() ? "ADSCONSENT_POPUP_SHOWN" : "ADSCONSENT_POPUP_PRESSED", data,
               ETrackingEndpoint::AMPLITUDE);
}
