// Adverts for nothing real: a film of ours, in a frame that says so. How they end says the settings, or a tester.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/platform/phone/IAdProvider.hpp"
#include "engine/sandbox/PhoneSettings.hpp"

class PhoneScript;
class Worker;

class SandboxAdProvider : public IAdProvider, public Owner
{
public:
    void Start(const Settings& settings, IAdListener& listener) override;
    void SetPersonalised(bool isAllowed) override { _isPersonalised = isAllowed; }
    void SetPaused(bool) override {}
    void LoadInterstitial() override;
    bool IsAvailable(AdKind kind) const override;
    bool IsCapped(AdKind, const std::string&) const override { return false; }
    void Show(AdKind kind, const std::string& placement) override;
    void LoadBanner(const BannerSize& size, BannerPosition position, const std::string& placement) override;
    void SetBannerShown(bool isShown) override;
    void DestroyBanner() override;
    std::string GetAdvertiserId() const override;
    // Lets whoever sits at the screen choose how adverts end from now on.
    void LaunchTestSuite() override;
    void ValidateIntegration() override;

private:
    void TellOfVideos();
    void Finish(AdKind kind, const std::string& placement, bool isBrokenOff);
    void Tell(AdKind kind, AdNotice notice, const std::string& detail = {});
    void TellLater(double seconds, AdKind kind, AdNotice notice, const std::string& detail);

    Needed<PhoneScript> _script;
    Needed<DelayedCalls> _calls;
    Needed<Worker> _worker;
    Settings _settings;
    IAdListener* _listener = nullptr;
    bool _isPersonalised = false;
    bool _hasInterstitial = false;
    BannerPosition _bannerPosition = BannerPosition::Bottom;
    DelayedCall _bannerLoad;
    std::size_t _shown = 0;
};
