#include "game/services/analytics/AttributionAdapter.hpp"

#include "engine/base/Json.hpp"

namespace
{
constexpr const char* SentKey = "PROGRESSION_EVENTS_TRACKED_KEY";
constexpr int DaysOfProgression = 3;

struct SentEvents
{
    std::vector<std::string> names;
    static void Describe(Fields<SentEvents>& fields) { fields.Add<&SentEvents::names>("list"); }
};
} // namespace

void AttributionAdapter::Construct()
{
    _settings = &_assets->Get<AnalyticsModuleSettings>();
    _inbox->received.AddListener<&AttributionAdapter::OnReceived>(this);
}

void AttributionAdapter::Start()
{
    if (IsEnabled())
        _provider->Start({.applicationToken = _settings->adjustAppToken,
                          .isProduction = _settings->adjustEnvironment == AnalyticsEnvironment::Production,
                          .logLevel = _settings->adjustLogLevel},
                         *_inbox);
}

// What comes while another is being handed over is dropped.
void AttributionAdapter::OnReceived(const Attribution& attribution)
{
    if (std::exchange(_isHandingOver, true))
        return;
    _calls->In(*this, Clock::Real, _settings->simulateDelayForInstallParameters, [this, attribution] {
        attributionChanged.Notify(attribution);
        _isHandingOver = false;
    });
}

bool AttributionAdapter::MaySend(const std::string& name, int daysAfterInstall)
{
    if (!FromName<EProgressionEvent>(name))
        return true;
    SentEvents sent;
    Problems problems;
    FromJson(_preferences->GetText(SentKey, "{}"), sent, problems);
    if (daysAfterInstall > DaysOfProgression || std::ranges::find(sent.names, name) != sent.names.end())
        return false;
    sent.names.push_back(name);
    _preferences->SetText(SentKey, ToJson(sent, Dialect::Record));
    return true;
}

void AttributionAdapter::TrackEvent(const std::string& name, const EventData& data, int daysAfterInstall)
{
    if (!IsEnabled() || !MaySend(name, daysAfterInstall))
        return;
    std::map<std::string, std::string> parameters;
    for (const auto& [key, value] : data)
        parameters[key] = std::holds_alternative<std::monostate>(value) ? "null" : ToText(value);
    _provider->TrackEvent(name, parameters);
}

void AttributionAdapter::TrackAdRevenue(const std::optional<double>& revenue, const std::string& network,
                                        const std::string& unit, const std::string& placement)
{
    if (!IsEnabled())
        return;
    AdImpression impression;
    impression.revenue = revenue.value_or(0);
    impression.network = network;
    impression.adUnit = unit;
    impression.placement = placement;
    _provider->TrackAdRevenue(impression);
}
