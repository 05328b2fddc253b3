#include "game/shop/adverts/AdsService.hpp"

#include "engine/base/TimeScaleService.hpp"
#include "game/config/IConfigService.hpp"
#include "game/config/settings/AdvertSettings.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/core/sound/AudioService.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/shop/adverts/AdsModule.hpp"

namespace
{
// An advert whose end nobody tells gives the game back: soon after the game is in front again, or after a while if it
// never covered the game. If it was seen all the same, it still pays.
constexpr double PatienceWithEnd = 2, LongestAdvert = 120;
constexpr double PauseBeforeBackupReward = 1;
} // namespace

Promise<> AdsService::Begin()
{
    if (_ads->IsStarted())
        return _consent;
    Listen();
    _ads->Start();
    return _consent;
}

void AdsService::Listen()
{
    _ads->onCmpPopupShown.Listen(*this,
                                 [this] { _formIsOpen = _timeScale->AddTimeScaleOverride("the form is open", 0); });
    _ads->onCmpPopupDismissed.Listen(*this, [this](bool) {
        _formIsOpen.Release();
        _consent.Resolve();
    });

    auto& videos = _ads->rewardedVideo;
    videos.onAvailabilityChanged.Listen(*this, [this](bool is) {
        _isRewardedVideoAvailable.SetValue(is);
        if (is)
            _events->Raise(RewardedVideoAvailableEvent());
    });
    videos.onAdStartShow.Listen(*this, [this] { Pause("a video is on", AdKind::RewardedVideo); });
    videos.onAdEndSuccess.Listen(*this, [this] { OnVideoEnded(true); });
    videos.onAdEndFail.Listen(*this, [this](const std::string&) { OnVideoEnded(false); });
    videos.onAdRewarded.AddListener<&AdsService::OnRewarded>(this);

    auto& interstitials = _ads->interstitial;
    interstitials.onAvailabilityChanged.Listen(*this, [this](bool is) { _isInterstitialAvailable = is; });
    interstitials.onAdStartShow.Listen(*this, [this] { Pause("an advert is on", AdKind::Interstitial); });
    interstitials.onAdEndSuccess.Listen(*this, [this] { OnInterstitialEnded(true); });
    interstitials.onAdEndFail.Listen(*this, [this](const std::string&) { OnInterstitialEnded(false); });
}

void AdsService::Pause(const std::string& why, AdKind kind)
{
    _shown = kind;
    _holds.clear();
    _holds.push_back(_timeScale->AddTimeScaleOverride(why, 0));
    _holds.push_back(_audio->AddMuteOverride(why));
    if (kind == AdKind::Interstitial)
        _holds.push_back(BlockInput(*_events, InputType::Player, why));
    GiveUpAfter(LongestAdvert);
}

void AdsService::GiveUpAfter(double seconds)
{
    _calls->Replace(_limit, *this, Clock::Real, seconds, [this] {
        _ads->GiveUp(_shown);
        _shown == AdKind::Interstitial ? OnInterstitialEnded(false) : OnVideoEnded(true);
    });
}

void AdsService::OnApplication(ApplicationNotice notice)
{
    if (_holds.empty())
        return;
    if (notice == ApplicationNotice::FocusLost)
        _limit.Cancel();
    else if (notice == ApplicationNotice::FocusGained)
        GiveUpAfter(PatienceWithEnd);
}

void AdsService::Resume()
{
    _limit.Cancel();
    _holds.clear();
}

// --- videos

std::optional<RewardedVideo> AdsService::Show(const std::string& placement, const RewardCollection& pays)
{
    if (_request && !_request->isOver) // a second tap, before the phone had it on the screen
        return {};
    const auto tellThereIsNone = [&] {
        _events->Raise(RewardedVideoUnavailableEvent{placement});
        _events->Ask(ShowToastMessageEvent{"TOAST_NO_VIDEO_AVAILABLE"});
    };
    if (!_backupCheck.IsPending() && GetUnpaidVideo() == placement && !placement.empty())
        return PayForEarlierVideo(placement);
    if (!IsAvailable())
    {
        _ads->TryAgain();
        return tellThereIsNone(), std::nullopt;
    }
    if (_backupCheck.IsPending()) // it asks about the video that was seen last, not about the next
    {
        _backupCheck.Cancel();
        CheckBackupReward();
    }
    const Request before = _request.value_or(Request());
    _request = {placement, pays, {}, _clocks->Get(Clock::Real), false};
    const RewardedVideo video = _request->video;
    if (!_ads->Show(AdKind::RewardedVideo, placement))
    {
        _request = before;
        _isRewardedVideoAvailable.SetValue(_ads->IsAvailable(AdKind::RewardedVideo));
        return tellThereIsNone(), std::nullopt;
    }
    before.video.earned.Reject("another video began"); // if it was still open
    return video;
}

void AdsService::OnVideoEnded(bool wasSuccessful)
{
    Resume();
    if (!_request || std::exchange(_request->isOver, true))
        return;
    const Request request = *_request;
    if (wasSuccessful)
        request.video.ended.Resolve();
    else
    {
        request.video.ended.Reject("the video broke off");
        request.video.earned.Reject("the video broke off");
    }
    _events->Raise(RewardedVideoEndedEvent{request.placement, request.pays, wasSuccessful});
    if (!wasSuccessful)
        return;
    if (!request.video.earned.IsSettled() && WasWatchedLongEnough())
    {
        _unpaidBefore = std::exchange(GetUnpaidVideo(), request.placement);
        _record->SaveToDevice().IgnoreErrors();
    }
    _calls->Replace(_backupCheck, *this, Clock::Real, PauseBeforeBackupReward, [this] { CheckBackupReward(); });
}

void AdsService::OnRewarded()
{
    if (!_request || _request->video.earned.IsSettled())
        return;
    const Request request = *_request;
    if (GetUnpaidVideo() == request.placement) // what it pays is in the record before that is saved
        GetUnpaidVideo() = std::exchange(_unpaidBefore, {});
    _events->Raise(RewardedVideoSeenEvent{request.placement});
    request.video.earned.Resolve();
}

bool AdsService::WasWatchedLongEnough() const
{
    const float needed = _config->GetConfig().advertSettings.adsTimeWatchedBackupReward;
    return needed > 0 && _clocks->Get(Clock::Real) - _request->beginning >= needed;
}

void AdsService::CheckBackupReward()
{
    if (WasWatchedLongEnough())
        OnRewarded();
}

std::string& AdsService::GetUnpaidVideo() const
{
    return _record->GetPlayerData().adsData.unpaidVideo;
}

RewardedVideo AdsService::PayForEarlierVideo(const std::string& placement)
{
    GetUnpaidVideo().clear();
    const RewardedVideo video;
    _calls->NextFrame()
        .Then(*this,
              [this, video, placement] {
                  video.ended.Resolve();
                  _events->Raise(RewardedVideoSeenEvent{placement});
                  video.earned.Resolve();
              })
        .IgnoreErrors();
    return video;
}

// --- between trips

bool AdsService::ShowInterstitialVideo(std::function<void(bool)> ended, const std::string& placement)
{
    if (!_isInterstitialAvailable)
    {
        LoadInterstitial();
        return false;
    }
    _interstitialEnded = std::move(ended);
    _interstitialPlacement = placement;
    return _ads->Show(AdKind::Interstitial, placement);
}

void AdsService::OnInterstitialEnded(bool wasSuccessful)
{
    // Whoever asked hears of it first: with the player's input back, the next one would be due at once.
    if (const auto ended = std::exchange(_interstitialEnded, nullptr))
        ended(wasSuccessful);
    Resume();
    _events->Raise(InterstitialEndedEvent{_interstitialPlacement, wasSuccessful});
    LoadInterstitial();
}

void AdsService::LoadInterstitial()
{
    _ads->LoadInterstitial();
}

void AdsService::LaunchTestSuite()
{
    _ads->LaunchTestSuite();
}

void AdsService::ShowPrivacyOptions()
{
    _ads->ShowCmpPrivacyOptions();
}
