#include "engine/sandbox/SandboxAttribution.hpp"

#include "engine/base/Log.hpp"
#include "engine/sandbox/EventJournal.hpp"
#include "engine/sandbox/PhoneScript.hpp"

void SandboxAttribution::Start(const Settings& settings, IAttributionListener& listener)
{
    _logLevel = settings.logLevel;
    Attribution attribution;
    attribution.deviceId = "sandbox";
    attribution.network = _script->GetSettings().network;
    attribution.campaign = _script->GetSettings().campaign;
    _script->Answer(PhoneQuestion::Campaign, [&listener, attribution](PhoneReply reply) {
        if (reply == PhoneReply::Yes)
            listener.OnAttributionChanged(attribution);
    });
}

void SandboxAttribution::TrackEvent(const std::string& token, const std::map<std::string, std::string>& parameters)
{
    if (_logLevel <= AttributionLogLevel::Debug)
        Log::Info("Campaign: told of {}.", token);
    EventData data;
    data["to"] = "campaign";
    for (const auto& [name, value] : parameters)
        data[name] = value;
    _journal->Write(token, data);
}

void SandboxAttribution::TrackAdRevenue(const AdImpression& impression)
{
    EventData data;
    data["network"] = impression.network;
    data["unit"] = impression.adUnit;
    data["placement"] = impression.placement;
    data["dollars"] = impression.revenue.value_or(0);
    _journal->Write("AD_REVENUE", data);
}
