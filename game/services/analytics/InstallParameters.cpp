#include "game/services/analytics/InstallParameters.hpp"

#include "engine/base/Fields.hpp"
#include "game/services/analytics/EventQueue.hpp"

namespace
{
// By the names that an earlier campaign service had for them.
std::string SimplifyNetworkName(const std::string& network)
{
    static constexpr std::pair<const char*, const char*> Names[] = {
        {"Google Ads ACI", "googleadwords_int"},
        {"Google Ads ACE", "googleadwords_int"},
        {"Google Ads Pre-registration", "googleadwords_int"},
        {"Google Ads Shopping", "googleadwords_int"},
        {"Google Ads Search", "googleadwords_int"},
        {"Google Ads Display", "googleadwords_int"},
        {"Google Ads Video", "googleadwords_int"},
        {"Facebook Installs", "Facebook Ads"},
        {"Off-Facebook Installs", "Facebook Ads"},
        {"Instagram Installs", "Facebook Ads"},
        {"Facebook Messenger Installs", "Facebook Ads"},
        {"Snapchat Audience Network", "snapchat_int"},
        {"Snapchat Installs", "snapchat_int"},
        {"Twitter Installs", "Twitter"},
        {"Twitter Audience Platform", "Twitter"},
    };
    const auto found = std::ranges::find(Names, network, &std::pair<const char*, const char*>::first);
    return found == std::end(Names) ? network : found->second;
}
} // namespace

void InstallParameters::FromAdjust::Take(const Attribution& attribution)
{
    adid = attribution.deviceId;
    network = attribution.network;
    adgroup = attribution.group;
    campaign = attribution.campaign;
    creative = attribution.creative;
    clickLabel = attribution.clickLabel;
    trackerName = attribution.trackerName;
    trackerToken = attribution.trackerToken;
    costType = attribution.costType;
    costCurrency = attribution.costCurrency;
    costAmount = attribution.cost.value_or(0);
    haveCost = attribution.cost.has_value();
}

void InstallParameters::FromAdjust::Populate(EventData& properties) const
{
    const auto add = [&](const char* name, EventValue value) {
        properties["adjust_" + std::string(name) + "_" + suffix] = std::move(value);
    };
    add("adid", adid);
    add("network", network);
    add("adgroup", adgroup);
    add("campaign", campaign);
    add("creative", creative);
    add("clickLabel", clickLabel);
    add("trackerName", trackerName);
    add("trackerToken", trackerToken);
    if (!haveCost)
        return;
    add("costType", costType);
    add("costAmount", costAmount);
    add("costCurrency", costCurrency);
}

void InstallParameters::Update(const Attribution& attribution)
{
    if (!std::exchange(haveBeenReceived, true))
        first.Take(attribution);
    latest.Take(attribution);
}

void InstallParameters::Populate(EventData& properties) const
{
    if (!haveBeenReceived)
        return;
    first.Populate(properties);
    latest.Populate(properties);
    if (conversion.exists)
    {
        if (conversion.keys.size() == conversion.values.size())
            for (std::size_t i = 0; i < conversion.keys.size(); ++i)
                properties[conversion.keys[i]] = FromQueuedText(conversion.values[i]);
        return;
    }
    properties["media_source"] = SimplifyNetworkName(first.network);
    properties["campaign"] = first.campaign;
    properties["af_siteid"] = first.adgroup;
    properties["adset"] = first.adgroup;
    properties["af_ad"] = first.creative;
}

void InstallParameters::FromAdjust::Describe(Fields<FromAdjust>& fields)
{
    fields.Add<&FromAdjust::adid>("adid");
    fields.Add<&FromAdjust::network>("network");
    fields.Add<&FromAdjust::adgroup>("adgroup");
    fields.Add<&FromAdjust::campaign>("campaign");
    fields.Add<&FromAdjust::creative>("creative");
    fields.Add<&FromAdjust::clickLabel>("clickLabel");
    fields.Add<&FromAdjust::trackerName>("trackerName");
    fields.Add<&FromAdjust::trackerToken>("trackerToken");
    fields.Add<&FromAdjust::costType>("costType");
    fields.Add<&FromAdjust::costAmount>("costAmount");
    fields.Add<&FromAdjust::costCurrency>("costCurrency");
    fields.Add<&FromAdjust::suffix>("m_suffix");
    fields.Add<&FromAdjust::haveCost>("m_haveCost");
}

void InstallParameters::ConversionData::Describe(Fields<ConversionData>& fields)
{
    fields.Add<&ConversionData::keys>("m_keys").Alias("m_cachedConversionDataKeys").Alias("cachedConversionDataKeys");
    fields.Add<&ConversionData::values>("m_values")
        .Alias("m_cachedConversionDataValues")
        .Alias("cachedConversionDataValues");
    fields.Add<&ConversionData::exists>("exists");
}

void InstallParameters::Describe(Fields<InstallParameters>& fields)
{
    fields.Add<&InstallParameters::playerPrefsKey>("playerPrefsKey");
    fields.Add<&InstallParameters::first>("m_adjustInit");
    fields.Add<&InstallParameters::latest>("m_adjustAct");
    fields.Add<&InstallParameters::conversion>("m_appsFlyerConversionData");
    fields.Add<&InstallParameters::haveBeenReceived>("m_haveBeenReceived");
}
