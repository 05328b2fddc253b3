#include "engine/sandbox/SandboxAdProvider.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Worker.hpp"
#include "engine/platform/phone/IAdvertisingId.hpp"
#include "engine/sandbox/PhoneScript.hpp"

void SandboxAdProvider::Start(const Settings& settings, IAdListener& listener)
{
    _settings = settings;
    _listener = &listener;
    _script->advertEndingChanged.AddListener<&SandboxAdProvider::TellOfVideos>(this);
    TellOfVideos();
}

void SandboxAdProvider::TellOfVideos()
{
    Tell(AdKind::RewardedVideo, IsAvailable(AdKind::RewardedVideo) ? AdNotice::Available : AdNotice::Unavailable);
}

void SandboxAdProvider::LoadInterstitial()
{
    constexpr double SecondsToLoad = 1;
    if (_listener && !_hasInterstitial)
        _calls->In(*this, Clock::Real, SecondsToLoad, [this] {
            _hasInterstitial = _script->GetAdvertEnding() != AdvertEnding::NoFilm;
            Tell(AdKind::Interstitial, _hasInterstitial ? AdNotice::Available : AdNotice::Unavailable);
        });
}

bool SandboxAdProvider::IsAvailable(AdKind kind) const
{
    return _listener && _script->GetAdvertEnding() != AdvertEnding::NoFilm &&
           (kind == AdKind::RewardedVideo || _hasInterstitial);
}

void SandboxAdProvider::Show(AdKind kind, const std::string& placement)
{
    const auto& films = _script->GetSettings().adverts;
    PhoneAdvert advert{.film = films.empty() ? "" : films[_shown++ % films.size()].name,
                       .isRewarded = kind == AdKind::RewardedVideo,
                       .isPersonalised = _isPersonalised,
                       .breaksOff = _script->GetAdvertEnding() == AdvertEnding::BrokenOff};
    if (_settings.isTalkative)
        Log::Info("Adverts: \"{}\" shows the film \"{}\".", placement, advert.film);
    _listener->OnAdImpression({.adUnit = advert.isRewarded ? "rewarded_video" : "interstitial",
                               .network = "Sandbox",
                               .placement = placement,
                               .precision = "estimated",
                               .revenue = 0.01,
                               .lifetimeRevenue = {}});
    _script->ShowAdvert(advert, [this, kind, placement](bool isBrokenOff) { Finish(kind, placement, isBrokenOff); });
}

void SandboxAdProvider::LoadBanner(const BannerSize&, BannerPosition position, const std::string& placement)
{
    constexpr double SecondsToLoad = 1;
    _bannerPosition = position;
    _calls->Replace(_bannerLoad, *this, Clock::Real, SecondsToLoad, [this, placement] {
        if (_script->GetAdvertEnding() == AdvertEnding::NoFilm)
            return Tell(AdKind::Banner, AdNotice::Unavailable, "there is no banner");
        _listener->OnAdImpression({.adUnit = "banner",
                                   .network = "Sandbox",
                                   .placement = placement,
                                   .precision = "estimated",
                                   .revenue = 0.001,
                                   .lifetimeRevenue = {}});
        Tell(AdKind::Banner, AdNotice::Available);
        SetBannerShown(true);
    });
}

void SandboxAdProvider::SetBannerShown(bool isShown)
{
    if (isShown)
        _script->ShowBanner(_bannerPosition == BannerPosition::Top,
                            [this] { Tell(AdKind::Banner, AdNotice::Clicked); });
    else
        _script->HideBanner();
}

void SandboxAdProvider::DestroyBanner()
{
    _bannerLoad.Cancel();
    _script->HideBanner();
}

void SandboxAdProvider::Finish(AdKind kind, const std::string& placement, bool isBrokenOff)
{
    constexpr double SecondsOfDelay = 4;
    _hasInterstitial &= kind != AdKind::Interstitial;
    const AdvertEnding ending = _script->GetAdvertEnding();
    if (ending == AdvertEnding::EndUntold)
        return;
    if (isBrokenOff)
        return Tell(kind, AdNotice::ShowFailed, "the film broke off");
    const bool isRewarded = kind == AdKind::RewardedVideo && ending != AdvertEnding::RewardUntold;
    if (isRewarded && ending == AdvertEnding::RewardFirst)
        Tell(kind, AdNotice::Rewarded, placement);
    Tell(kind, AdNotice::Closed);
    if (isRewarded && ending == AdvertEnding::RewardLate)
        TellLater(SecondsOfDelay, kind, AdNotice::Rewarded, placement);
    else if (isRewarded && ending != AdvertEnding::RewardFirst)
        Tell(kind, AdNotice::Rewarded, placement);
}

void SandboxAdProvider::Tell(AdKind kind, AdNotice notice, const std::string& detail)
{
    _listener->OnAdNotice(kind, notice, detail);
}

// As real ones do it: from a thread of its own.
void SandboxAdProvider::TellLater(double seconds, AdKind kind, AdNotice notice, const std::string& detail)
{
    _calls->In(*this, Clock::Real, seconds, [this, kind, notice, detail] {
        _worker
            ->Run(*this, [listener = _listener, kind, notice, detail] { listener->OnAdNotice(kind, notice, detail); })
            .IgnoreErrors();
    });
}

std::string SandboxAdProvider::GetAdvertiserId() const
{
    return _isPersonalised ? "sandbox" : IAdvertisingId::None;
}

void SandboxAdProvider::LaunchTestSuite()
{
    _script->ChooseAdvertEnding();
}

void SandboxAdProvider::ValidateIntegration()
{
    Log::Info("Adverts: {} as \"{}\", with {} films.", _listener ? "started" : "not started", _settings.applicationKey,
              _script->GetSettings().adverts.size());
}
