// The way to the service that knows which campaign brought the player. Some events it may hear of only once, and only
// in the first days.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/MainThreadDispatcher.hpp"
#include "engine/base/Signal.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/platform/phone/IAttributionProvider.hpp"
#include "game/contracts/Tracking.hpp"
#include "game/services/analytics/AnalyticsModuleSettings.hpp"

// Takes the service's word from whatever thread to the main one. It is bound before the service, and outlives it.
class AttributionInbox : public Owner, public IAttributionListener
{
public:
    void OnAttributionChanged(const Attribution& attribution) override
    {
        _dispatcher->Dispatch([this, attribution] { received.Notify(attribution); });
    }
    void OnDeepLink(const std::string& url) override
    {
        _dispatcher->Dispatch([this, url] { deepLinkReceived.Notify(url); });
    }

    Signal<const Attribution&> received;
    Signal<const std::string&> deepLinkReceived;

private:
    Needed<MainThreadDispatcher> _dispatcher;
};

class AttributionAdapter : public Owner
{
public:
    void Construct();

    // Disabled, it stays silent.
    void Start();
    bool IsEnabled() const { return _settings->enableAdjust; }
    void TrackEvent(const std::string& name, const EventData& data, int daysAfterInstall);
    void TrackAdRevenue(const std::optional<double>& revenue, const std::string& network, const std::string& unit,
                        const std::string& placement);

    Signal<const Attribution&> attributionChanged;

private:
    void OnReceived(const Attribution& attribution);
    bool MaySend(const std::string& name, int daysAfterInstall);

    const AnalyticsModuleSettings* _settings = nullptr;
    Needed<SettingsAssets> _assets;
    Needed<IAttributionProvider> _provider;
    Needed<AttributionInbox> _inbox;
    Needed<Preferences> _preferences;
    Needed<DelayedCalls> _calls;
    bool _isHandingOver = false;
};
