// Adverts: interstitials and videos that the player watches for a reward fill the screen, a banner lies at its edge.
#pragma once

#include <optional>
#include <string>

enum class AdKind
{
    Interstitial,
    RewardedVideo,
    Banner
};

enum class AdNotice
{
    Available,
    Unavailable,
    Closed,   // banners never send this, Rewarded or ShowFailed
    Rewarded, // before or after Closed
    ShowFailed,
    Clicked
};

// One that the provider knows by its name, or so many units wide and high.
struct BannerSize
{
    std::string description = "CUSTOM";
    int width = 0, height = 0;
    bool isAdaptive = false; // as high as suits the screen
};
namespace BannerSizes
{
inline const BannerSize Banner{"BANNER"}, Large{"LARGE"}, Rectangle{"RECTANGLE"}, Smart{"SMART"};
}

enum class BannerPosition
{
    Top = 1,
    Bottom = 2
};

// What an advert that was shown brought in.
struct AdImpression
{
    std::string adUnit;
    std::string network;
    std::string placement;
    std::string precision;
    std::optional<double> revenue; // US dollars
    std::optional<double> lifetimeRevenue;
};

// Called from any thread.
class IAdListener
{
public:
    virtual ~IAdListener() = default;
    // The detail is the placement of a reward, or the error's text.
    virtual void OnAdNotice(AdKind kind, AdNotice notice, const std::string& detail) = 0;
    virtual void OnAdImpression(const AdImpression& impression) = 0;
};

class IAdProvider
{
public:
    struct Settings
    {
        std::string applicationKey;
        bool hasTestSuite = false;
        bool isTestMode = false;
        bool isTalkative = false;   // logs details
        bool watchesNetwork = true; // loads again once the phone is back online
    };

    virtual ~IAdProvider() = default;
    // The listener outlives the provider. Before this, nothing is available.
    virtual void Start(const Settings& settings, IAdListener& listener) = 0;
    // Whether adverts may be chosen by what is known of the player.
    virtual void SetPersonalised(bool isAllowed) = 0;
    virtual void SetPaused(bool isPaused) = 0;

    // Rewarded videos load by themselves.
    virtual void LoadInterstitial() = 0;
    virtual bool IsAvailable(AdKind kind) const = 0;
    // Whether that placement has been shown as often as is allowed for now.
    virtual bool IsCapped(AdKind kind, const std::string& placement) const = 0;
    virtual void Show(AdKind kind, const std::string& placement) = 0;

    // There is one at a time. It shows as soon as it is there.
    virtual void LoadBanner(const BannerSize& size, BannerPosition position, const std::string& placement) = 0;
    virtual void SetBannerShown(bool isShown) = 0;
    virtual void DestroyBanner() = 0;

    // What the provider knows this device by.
    virtual std::string GetAdvertiserId() const = 0;
    // The provider's own screen for testers.
    virtual void LaunchTestSuite() = 0;
    // Says in the log what it lacks in this build.
    virtual void ValidateIntegration() = 0;
};
