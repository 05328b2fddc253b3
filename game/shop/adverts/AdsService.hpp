// The game's one door to adverts. While one is on the screen the game below stands still and is silent. A video pays
// once: by the provider's word, whenever that comes, or without it if it was watched long enough. If the game ends
// before it has paid, whoever asks for the same again has it without another video.
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "engine/base/Clocks.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/base/Scope.hpp"
#include "engine/platform/phone/IAdProvider.hpp"
#include "game/contracts/IRewardedVideos.hpp"

class AdsModule;
class AudioService;
class IConfigService;
class IPlayerDataService;
class ITimeScaleService;

// Asked for while there was none.
struct RewardedVideoUnavailableEvent
{
    std::string placement;
};
struct RewardedVideoEndedEvent
{
    std::string placement;
    RewardCollection pays;
    bool wasSuccessful;
};
struct InterstitialEndedEvent
{
    std::string placement;
    bool wasSuccessful;
};

class AdsService : public IRewardedVideos, public Owner
{
public:
    void OnApplication(ApplicationNotice notice);

    // A step of the start: done when the question of consent is settled. While its form is open the world stands still.
    Promise<> Begin();

    const IBindableProperty<bool>& GetIsRewardedVideoAvailable() const { return _isRewardedVideoAvailable; }
    bool IsAvailable() const override { return _isRewardedVideoAvailable.GetValue(); }
    std::optional<RewardedVideo> Show(const std::string& placement, const RewardCollection& pays) override;

    // False if there is none; it is asked for then. Otherwise `ended` hears whether it was seen.
    bool ShowInterstitialVideo(std::function<void(bool)> ended, const std::string& placement);
    void LoadInterstitial();

    void LaunchTestSuite();
    // The form about the player's data, for the settings.
    void ShowPrivacyOptions();

private:
    struct Request
    {
        std::string placement;
        RewardCollection pays;
        RewardedVideo video;
        double beginning = 0;
        bool isOver = false;
    };

    void Listen();
    void Pause(const std::string& why, AdKind kind);
    void GiveUpAfter(double seconds);
    void Resume();

    void OnVideoEnded(bool wasSuccessful);
    void OnRewarded();
    bool WasWatchedLongEnough() const;
    void CheckBackupReward();
    std::string& GetUnpaidVideo() const;
    RewardedVideo PayForEarlierVideo(const std::string& placement);
    void OnInterstitialEnded(bool wasSuccessful);

    BindableProperty<bool> _isRewardedVideoAvailable{false};
    std::optional<Request> _request;
    std::string _unpaidBefore; // what the record noted before it notes the last video
    bool _isInterstitialAvailable = false;
    std::function<void(bool)> _interstitialEnded;
    std::string _interstitialPlacement;
    std::vector<Hold> _holds; // while an advert is on the screen
    AdKind _shown = AdKind::RewardedVideo;
    DelayedCall _limit, _backupCheck;
    Promise<> _consent;
    Hold _formIsOpen;

    Needed<AdsModule> _ads;
    Needed<ITimeScaleService> _timeScale;
    Needed<AudioService> _audio;
    Needed<IConfigService> _config;
    Needed<IPlayerDataService> _record;
    Needed<DelayedCalls> _calls;
    Needed<const Clocks> _clocks;
    Needed<EventManager> _events;
};
