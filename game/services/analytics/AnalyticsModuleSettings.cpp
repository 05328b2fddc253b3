#include "game/services/analytics/AnalyticsModuleSettings.hpp"

#include "engine/base/Text.hpp"

std::vector<std::string> AnalyticsModuleSettings::GetMissing() const
{
    std::vector<std::string> missing;
    if (enableAmplitude && Text::Trim(amplitudeApiKey).empty())
        missing.emplace_back("Invalid Amplitude key");
    if (enableAdjust && Text::Trim(adjustAppToken).empty())
        missing.emplace_back("Adjust app token cannot be empty");
    return missing;
}

void AnalyticsModuleSettings::Describe(Fields<AnalyticsModuleSettings>& fields)
{
    using Self = AnalyticsModuleSettings;
    fields.Add<&Self::maxSessionPauseTime>("maxSessionPauseTime", AtLeast(0));
    fields.Add<&Self::enableAmplitude>("enableAmplitude");
    fields.Add<&Self::amplitudeApiKey>("amplitudeApiKey");
    fields.Add<&Self::enableAmplitudeLogs>("enableAmplitudeLogs");
    fields.Add<&Self::trackCarrier>("trackCarrier");
    fields.Add<&Self::trackAdvertisingId>("trackAdvertisingId");
    fields.Add<&Self::trackCity>("trackCity");
    fields.Add<&Self::trackIPAddress>("trackIPAddress");
    fields.Add<&Self::trackIDFV>("trackIDFV");
    fields.Add<&Self::trackIDFA>("trackIDFA");
    fields.Add<&Self::trackCountry>("trackCountry");
    fields.Add<&Self::enableFirebase>("enableFirebase");
    fields.Add<&Self::enableAdjust>("enableAdjust");
    fields.Add<&Self::adjustAppToken>("adjustAppToken");
    fields.Add<&Self::adjustEnvironment>("adjustEnvironment");
    fields.Add<&Self::adjustLogLevel>("adjustLogLevel");
    fields.Add<&Self::maxWaitForInstallParameters>("maxWaitForInstallParameters", AtLeast(0));
    fields.Add<&Self::simulateDelayForInstallParameters>("simulateDelayForInstallParameters", AtLeast(0));
}
