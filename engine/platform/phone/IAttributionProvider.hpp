// Tells which campaign brought the player here, and tells the campaign how that went.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/platform/phone/IAdProvider.hpp"

#include <map>

struct Attribution
{
    std::string deviceId;
    std::string network;
    std::string campaign;
    std::string group;
    std::string creative;
    std::string clickLabel;
    std::string trackerName;
    std::string trackerToken;
    std::string costType;
    std::string costCurrency;
    std::optional<double> cost;
};

// What its provider writes into the log: all of that level and above.
DEFINE_ENUM(AttributionLogLevel, Verbose, Debug, Info, Warn, Error, Assert, Suppress);

// Called from any thread.
class IAttributionListener
{
public:
    virtual ~IAttributionListener() = default;
    virtual void OnAttributionChanged(const Attribution& attribution) = 0;
    // The link that led to the installation.
    virtual void OnDeepLink(const std::string& url) = 0;
};

class IAttributionProvider
{
public:
    struct Settings
    {
        std::string applicationToken;
        bool isProduction = false;
        AttributionLogLevel logLevel = AttributionLogLevel::Verbose;
    };

    virtual ~IAttributionProvider() = default;
    // The listener outlives the provider.
    virtual void Start(const Settings& settings, IAttributionListener& listener) = 0;
    virtual void TrackEvent(const std::string& token, const std::map<std::string, std::string>& parameters) = 0;
    virtual void TrackAdRevenue(const AdImpression& impression) = 0;
};
