#include "game/shop/adverts/AdsModule.hpp"

#include "engine/base/Text.hpp"
#include "game/services/consent/UserConsentModule.hpp"
#include "game/shop/adverts/AdsModuleTracker.hpp"

namespace
{
constexpr const char* Auto = "auto";
constexpr const char* Manual = "manual";
constexpr const char* StatusError = "error";
// An office that says nothing counts as one that cannot be reached: it is asked again another time.
constexpr double LongestQuestion = 20;
} // namespace

OrderedMap<std::string, const AdapterSettings*> AdsModuleSettings::GetAdapters() const
{
    return {{"AdMob", &adMobSettings},           {"AppLovin", &appLovinSettings},    {"Facebook", &facebookSettings},
            {"Fyber", &fyberSettings},           {"HyprMX", &hyprMXSettings},        {"Pangle", &pangleSettings},
            {"House", &houseSettings},           {"Vungle", &vungleSettings},        {"Mintegral", &mintegralSettings},
            {"Chartboost", &chartboostSettings}, {"BidMachine", &bidMachineSettings}};
}

std::vector<std::string> AdsModuleSettings::Validate() const
{
    std::vector<std::string> errors;
    if (Text::Trim(iosAppId).empty() && Text::Trim(androidAppId).empty())
        errors.push_back("AppId needs to be set for at least 1 platform");
    for (const auto& [network, adapter] : GetAdapters())
        std::ranges::copy(adapter->Validate(), std::back_inserter(errors));
    return errors;
}

void AdsModuleSettings::Describe(Fields<AdsModuleSettings>& fields)
{
    fields.Add<&AdsModuleSettings::iosAppId>("iosAppId");
    fields.Add<&AdsModuleSettings::androidAppId>("androidAppId");
    fields.Add<&AdsModuleSettings::enableTestSuite>("enableTestSuite");
    fields.Add<&AdsModuleSettings::testMode>("testMode");
    fields.Add<&AdsModuleSettings::debugMode>("debugMode");
    fields.Add<&AdsModuleSettings::handleApplicationPauseAutomatically>("handleApplicationPauseAutomatically");
    fields.Add<&AdsModuleSettings::shouldTrackNetworkState>("shouldTrackNetworkState");
    fields.Add<&AdsModuleSettings::adMobSettings>("adMobSettings");
    fields.Add<&AdsModuleSettings::appLovinSettings>("appLovinSettings");
    fields.Add<&AdsModuleSettings::facebookSettings>("facebookSettings");
    fields.Add<&AdsModuleSettings::fyberSettings>("fyberSettings");
    fields.Add<&AdsModuleSettings::hyprMXSettings>("hyprMXSettings");
    fields.Add<&AdsModuleSettings::pangleSettings>("pangleSettings");
    fields.Add<&AdsModuleSettings::houseSettings>("houseSettings");
    fields.Add<&AdsModuleSettings::vungleSettings>("vungleSettings");
    fields.Add<&AdsModuleSettings::mintegralSettings>("mintegralSettings");
    fields.Add<&AdsModuleSettings::chartboostSettings>("chartboostSettings");
    fields.Add<&AdsModuleSettings::bidMachineSettings>("bidMachineSettings");
}

void AdsModule::Construct()
{
    _settings = &_assets->Get<AdsModuleSettings>();
}

void AdsModule::OnApplication(ApplicationNotice notice)
{
    if (notice == ApplicationNotice::Resume)
        TryAgain();
    if (!_isProviderStarted || !_settings->handleApplicationPauseAutomatically)
        return;
    if (notice == ApplicationNotice::Pause || notice == ApplicationNotice::Resume)
        _provider->SetPaused(notice == ApplicationNotice::Pause);
}

bool AdsModule::Start()
{
    if (std::exchange(_isStarted, true))
        return false;
    Begin().IgnoreErrors();
    return true;
}

void AdsModule::TryAgain()
{
    if (_isStarted && !_isAsking && !_isProviderStarted)
        Begin().IgnoreErrors();
}

Promise<> AdsModule::Begin()
{
    _isAsking = true;
    const auto settled = UpdateCmpInformation();
    const bool mayAsk = co_await settled;
    _isAsking = false;
    onCmpPopupDismissed.Notify(mayAsk);
    _userConsent->Learn(*_consent);
    ApplyConsent();
    _userConsent->changed.AddListener<&AdsModule::ApplyConsent>(this);
}

// Without a permission nobody is asked for adverts. It may come, and go, by the settings.
void AdsModule::ApplyConsent()
{
    _provider->SetPersonalised(_userConsent->MayPersonalise());
    if (_consent->MayRequestAds() && !std::exchange(_isProviderStarted, true))
        _provider->Start({.applicationKey = _settings->androidAppId,
                          .hasTestSuite = _settings->enableTestSuite,
                          .isTestMode = _settings->testMode,
                          .isTalkative = _settings->debugMode,
                          .watchesNetwork = _settings->shouldTrackNetworkState},
                         *this);
    interstitial.onAvailabilityChanged.Notify(IsAvailable(AdKind::Interstitial));
    rewardedVideo.onAvailabilityChanged.Notify(IsAvailable(AdKind::RewardedVideo));
}

// --- consent

std::string AdsModule::GetConsentResult() const
{
    switch (_consent->GetStatus())
    {
    case ConsentStatus::Unknown:
        return "unknown";
    case ConsentStatus::NotRequired:
        return "not_required";
    case ConsentStatus::Required:
        return "required";
    case ConsentStatus::Obtained:
        return "obtained";
    }
    return StatusError;
}

Promise<std::string> AdsModule::AskOffice(void (IConsentForm::*question)(PhoneAnswer<std::string>))
{
    const auto answered = AskPhone<std::string>(*_dispatcher, [this, question](PhoneAnswer<std::string> answer) {
        ((*_consent).*question)(std::move(answer));
    });
    _calls->In(*this, Clock::Frame, LongestQuestion, [answered] { answered.Resolve("no answer"); });
    return answered;
}

// Whether adverts may be asked for.
Promise<bool> AdsModule::UpdateCmpInformation()
{
    const Promise<std::string> updated = AskOffice(&IConsentForm::Update);
    if (const std::string error = co_await updated; !error.empty())
    {
        _tracker->TrackCmpPopup(Auto, StatusError);
        co_return false;
    }
    const ConsentStatus status = _consent->GetStatus();
    const bool isSettled = status == ConsentStatus::Obtained || status == ConsentStatus::NotRequired;
    if (!_consent->IsAvailable())
    {
        if (!isSettled)
            _tracker->TrackCmpPopup(Auto, "not_available");
        co_return isSettled;
    }
    const Promise<std::string> loaded = AskOffice(&IConsentForm::Load);
    if (const std::string error = co_await loaded; !error.empty())
    {
        _tracker->TrackCmpPopup(Auto, StatusError);
        co_return false;
    }
    if (isSettled)
        co_return true;
    onCmpPopupShown.Notify();
    _tracker->TrackCmpPopup(Auto, "");
    const auto dismissed = AskPhone<std::string>(
        *_dispatcher, [this](PhoneAnswer<std::string> answer) { _consent->Show(std::move(answer)); });
    const std::string error = co_await dismissed;
    _tracker->TrackCmpPopup(Auto, error.empty() ? GetConsentResult() : StatusError);
    co_return error.empty() && _consent->MayRequestAds();
}

void AdsModule::ShowCmpPrivacyOptions()
{
    if (_consent->ArePrivacyOptionsRequired() && !std::exchange(_isAskedForOptions, true))
        AskPrivacyOptions().IgnoreErrors();
}

Promise<> AdsModule::AskPrivacyOptions()
{
    _tracker->TrackCmpPopup(Manual, "");
    const auto dismissed = AskPhone<std::string>(
        *_dispatcher, [this](PhoneAnswer<std::string> answer) { _consent->ShowPrivacyOptions(std::move(answer)); });
    co_await dismissed;
    _isAskedForOptions = false;
    _tracker->TrackCmpPopup(Manual, GetConsentResult());
    _userConsent->Learn(*_consent);
    ApplyConsent();
}

// --- adverts

bool AdsModule::MayAsk() const
{
    return _isProviderStarted && _consent->MayRequestAds();
}

bool AdsModule::IsAvailable(AdKind kind) const
{
    return MayAsk() && _provider->IsAvailable(kind);
}

bool AdsModule::LoadInterstitial()
{
    if (!MayAsk() || IsAvailable(AdKind::Interstitial))
        return false;
    _provider->LoadInterstitial();
    return true;
}

bool AdsModule::Show(AdKind kind, const std::string& placement)
{
    if (!IsAvailable(kind) || _showing[kind].isShowing)
        return false;
    _tracker->SetPlacement(placement);
    if (!placement.empty() && _provider->IsCapped(kind, placement))
        return false;
    _showing[kind] = {.isShowing = true};
    _tracker->OnAdStarted(kind);
    Of(kind).onAdStartShow.Notify();
    _provider->Show(kind, placement);
    return true;
}

void AdsModule::GiveUp(AdKind kind)
{
    _showing[kind].isShowing = false;
    _tracker->OnAdClosed();
}

// --- banners

bool AdsModule::LoadBannerAd(const BannerSize& size, BannerPosition position, const std::string& placement)
{
    if (!MayAsk())
        return false;
    _tracker->SetPlacement(placement);
    if (!placement.empty() && _provider->IsCapped(AdKind::Banner, placement))
        return false;
    _provider->LoadBanner(size, position, placement);
    return true;
}

void AdsModule::ShowBanner()
{
    if (!_isBannerLoaded)
        return;
    _provider->SetBannerShown(true);
    _isBannerShowing = true;
    banner.onAdStartShow.Notify();
}

void AdsModule::HideBanner()
{
    if (!_isBannerLoaded)
        return;
    _provider->SetBannerShown(false);
    _isBannerShowing = false;
    banner.onAdHide.Notify();
}

void AdsModule::DestroyBanner()
{
    if (_isProviderStarted)
        _provider->DestroyBanner();
    _isBannerLoaded = _isBannerShowing = false;
    banner.onAdHide.Notify();
}

void AdsModule::ReceiveBanner(AdNotice notice, const std::string& detail)
{
    if (notice == AdNotice::Clicked)
        return banner.onAdClicked.Notify();
    _isBannerLoaded = _isBannerShowing = notice == AdNotice::Available;
    if (!_isBannerLoaded)
        banner.onAdLoadFail.Notify(detail);
    banner.onAvailabilityChanged.Notify(_isBannerLoaded);
    if (_isBannerLoaded)
        banner.onAdStartShow.Notify();
}

// --- what is reported

void AdsModule::LaunchTestSuite()
{
    if (_settings->enableTestSuite)
        _provider->LaunchTestSuite();
}

void AdsModule::OnAdNotice(AdKind kind, AdNotice notice, const std::string& detail)
{
    _dispatcher->Dispatch([this, kind, notice, detail] { Receive(kind, notice, detail); });
}

void AdsModule::OnAdImpression(const AdImpression& impression)
{
    _dispatcher->Dispatch([this, impression] { _tracker->OnImpression(impression); });
}

void AdsModule::Receive(AdKind kind, AdNotice notice, const std::string& detail)
{
    if (kind == AdKind::Banner)
        return ReceiveBanner(notice, detail);
    switch (notice)
    {
    case AdNotice::Available:
    case AdNotice::Unavailable:
        return Of(kind).onAvailabilityChanged.Notify(notice == AdNotice::Available);
    case AdNotice::Clicked:
        return Of(kind).onAdClicked.Notify();
    case AdNotice::ShowFailed:
        return Finish(kind, &detail);
    case AdNotice::Closed:
        return Finish(kind, nullptr);
    case AdNotice::Rewarded:
        _showing[kind].isRewarded = true;
        return TryReward();
    }
}

void AdsModule::Finish(AdKind kind, const std::string* error)
{
    Showing& show = _showing[kind];
    show.isShowing = false;
    show.isClosed = !error;
    if (error)
    {
        _tracker->OnAdFailed(kind, *error);
        Of(kind).onAdEndFail.Notify(*error);
    }
    else
    {
        kind == AdKind::Interstitial ? _tracker->OnAdWatched(kind) : _tracker->OnAdClosed();
        Of(kind).onAdEndSuccess.Notify();
    }
    if (kind == AdKind::Interstitial)
        interstitial.onAvailabilityChanged.Notify(false);
    else
        TryReward();
}

// Both words have to be there, in whatever order they came.
void AdsModule::TryReward()
{
    Showing& video = _showing[AdKind::RewardedVideo];
    if (!video.isClosed || !video.isRewarded)
        return;
    video.isClosed = video.isRewarded = false;
    _tracker->OnAdWatched(AdKind::RewardedVideo);
    rewardedVideo.onAdRewarded.Notify();
}
