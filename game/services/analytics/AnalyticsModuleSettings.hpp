// Where the statistics go, and how long they wait (content/settings/analytics.json). Keys and tokens belong to whoever
// publishes the game and are empty here.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/platform/phone/IAttributionProvider.hpp"

DEFINE_ENUM(AnalyticsEnvironment, Development, Production);

struct AnalyticsModuleSettings : SettingsAsset
{
    static constexpr SettingsFile File = "analytics";

    float maxSessionPauseTime = 300; // seconds; a longer pause ends the session

    bool enableAmplitude = true;
    std::string amplitudeApiKey;
    bool enableAmplitudeLogs = false;
    // What may be recorded beside the events.
    bool trackCarrier = false;
    bool trackAdvertisingId = true;
    bool trackCity = true;
    bool trackIPAddress = true;
    bool trackIDFV = true;
    bool trackIDFA = true;
    bool trackCountry = true;

    bool enableFirebase = false;

    bool enableAdjust = true;
    std::string adjustAppToken;
    AnalyticsEnvironment adjustEnvironment = AnalyticsEnvironment::Development;
    AttributionLogLevel adjustLogLevel = AttributionLogLevel::Verbose;
    float maxWaitForInstallParameters = 10; // seconds that events wait for the campaign
    float simulateDelayForInstallParameters = 0;

    // What a build for players lacks; empty if it may be shipped.
    std::vector<std::string> GetMissing() const;
    static void Describe(Fields<AnalyticsModuleSettings>& fields);
};
