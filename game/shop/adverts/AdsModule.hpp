// Adverts, whoever brings them. It asks for consent where the law wants it, starts the provider, and brings what that
// reports from its own threads to the main thread: always the end of an advert before its reward.
//
//     ads.rewardedVideo.onAdRewarded.AddListener<&AdsService::OnRewarded>(this);
//     if (ads.Show(AdKind::RewardedVideo, "HorseTrial")) …       // onAdStartShow has been told by now
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/MainThreadDispatcher.hpp"
#include "engine/base/Scope.hpp"
#include "engine/base/Signal.hpp"
#include "engine/platform/phone/IAdProvider.hpp"
#include "engine/platform/phone/IConsentForm.hpp"
#include "game/shop/adverts/AdapterSettings.hpp"

class AdsModuleTracker;
class UserConsentModule;

// content/settings/ads.json
struct AdsModuleSettings : SettingsAsset
{
    static constexpr SettingsFile File = "ads";

    std::string iosAppId;
    std::string androidAppId;
    bool enableTestSuite = false;
    bool testMode = false;
    bool debugMode = true; // says more in the log
    bool handleApplicationPauseAutomatically = true;
    bool shouldTrackNetworkState = true;

    AdMobSettings adMobSettings;
    AdapterSettings appLovinSettings, facebookSettings, fyberSettings, hyprMXSettings, pangleSettings;
    AdapterSettings houseSettings; // adverts for games of our own
    VungleSettings vungleSettings;
    MintegralSettings mintegralSettings;
    AdapterSettings chartboostSettings, bidMachineSettings;

    // All of them, by the names of the networks. They live as long as this does.
    OrderedMap<std::string, const AdapterSettings*> GetAdapters() const;
    std::vector<std::string> Validate() const override;
    static void Describe(Fields<AdsModuleSettings>& fields);
};

class AdsModule : public Owner, private IAdListener
{
public:
    // What is told of one kind of advert.
    struct Notices
    {
        Signal<bool> onAvailabilityChanged;
        Signal<> onAdStartShow;
        Signal<> onAdEndSuccess;
        Signal<const std::string&> onAdEndFail; // the error's text
        Signal<> onAdRewarded;
        Signal<> onAdClicked;
    };
    Notices interstitial, rewardedVideo;
    struct BannerNotices
    {
        Signal<bool> onAvailabilityChanged;
        Signal<> onAdStartShow;
        Signal<> onAdHide;
        Signal<const std::string&> onAdLoadFail; // the error's text
        Signal<> onAdClicked;
    };
    BannerNotices banner;
    // The question of consent is settled. A form is on the screen from `onCmpPopupShown` on.
    Signal<> onCmpPopupShown;
    Signal<bool> onCmpPopupDismissed;

    void Construct();
    void OnApplication(ApplicationNotice notice);

    // False if it was begun already.
    bool Start();
    bool IsStarted() const { return _isStarted; }
    // Whoever began without a network may have one by now. Nothing happens if the question of consent is settled.
    void TryAgain();

    bool LoadInterstitial();
    bool IsAvailable(AdKind kind) const;
    // False, and nothing is told, if there is none, one is on the screen, or the placement had enough for now.
    bool Show(AdKind kind, const std::string& placement);

    // A strip at the edge of the screen. False if it may not be asked for now; otherwise it shows once it is there.
    bool LoadBannerAd(const BannerSize& size, BannerPosition position, const std::string& placement);
    // Nothing happens before it is loaded.
    void ShowBanner();
    void HideBanner();
    void DestroyBanner();
    bool IsBannerLoaded() const { return _isBannerLoaded; }
    bool IsBannerShowing() const { return _isBannerShowing; }

    // Its end was never told: the next one may be shown.
    void GiveUp(AdKind kind);

    // What the provider knows this device by.
    std::string GetAdvertiserId() const { return _provider->GetAdvertiserId(); }
    void LaunchTestSuite();
    // Says in the log what the provider lacks in this build.
    void PrintIntegrationValidation() { _provider->ValidateIntegration(); }
    // The form again, for whoever thinks otherwise now.
    void ShowCmpPrivacyOptions();
    void ResetCmpInformation() { _consent->Reset(); }

private:
    // Of one kind of advert
    struct Showing
    {
        bool isShowing = false;
        bool isClosed = false;
        bool isRewarded = false;
    };

    void OnAdNotice(AdKind kind, AdNotice notice, const std::string& detail) override;
    void OnAdImpression(const AdImpression& impression) override;
    void Receive(AdKind kind, AdNotice notice, const std::string& detail);
    void ReceiveBanner(AdNotice notice, const std::string& detail);
    void Finish(AdKind kind, const std::string* error);
    void TryReward();

    Promise<> Begin();
    Promise<bool> UpdateCmpInformation();
    // The answer is the text of an error, empty if there was none.
    Promise<std::string> AskOffice(void (IConsentForm::*question)(PhoneAnswer<std::string>));
    Promise<> AskPrivacyOptions();
    std::string GetConsentResult() const;
    void ApplyConsent();
    bool MayAsk() const;

    Notices& Of(AdKind kind) { return kind == AdKind::Interstitial ? interstitial : rewardedVideo; }

    const AdsModuleSettings* _settings = nullptr;
    Needed<SettingsAssets> _assets;
    Needed<IAdProvider> _provider;
    Needed<IConsentForm> _consent;
    Needed<MainThreadDispatcher> _dispatcher;
    Needed<DelayedCalls> _calls;
    Needed<AdsModuleTracker> _tracker;
    Needed<UserConsentModule> _userConsent;
    bool _isStarted = false;
    bool _isAsking = false;          // whether adverts may be asked for
    bool _isAskedForOptions = false; // the form is there, or on its way
    bool _isProviderStarted = false;
    std::map<AdKind, Showing> _showing;
    bool _isBannerLoaded = false;
    bool _isBannerShowing = false;
};
