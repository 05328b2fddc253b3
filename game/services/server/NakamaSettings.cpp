#include "game/services/server/NakamaSettings.hpp"

#include "engine/base/Text.hpp"

std::string NakamaSettings::GetUrl() const
{
    return (apiType == ApiType::HTTPS ? "https://" : "http://") + ipAddress + ":" + std::to_string(port);
}

bool NakamaSettings::SetUrl(std::string_view url)
{
    const auto schemeEnd = url.find("://");
    if (schemeEnd == std::string_view::npos)
        return false;
    const auto type = FromName<ApiType>(url.substr(0, schemeEnd));
    std::string_view host = url.substr(schemeEnd + 3);
    host = host.substr(0, host.find('/'));
    const auto keyEnd = host.find('@');
    const std::string key(keyEnd == std::string_view::npos ? serverKey : host.substr(0, keyEnd));
    host = host.substr(keyEnd + 1); // the whole of it if there is no key

    long long portGiven = type == ApiType::HTTPS ? 443 : 80;
    const auto colon = host.rfind(':');
    if (colon != std::string_view::npos && !host.ends_with(']'))
    {
        portGiven = Text::ToInteger(host.substr(colon + 1)).value_or(0);
        host = host.substr(0, colon);
    }
    if (!type || host.empty() || portGiven < 1 || portGiven > 65535)
        return false;
    apiType = *type;
    ipAddress = host;
    port = static_cast<int>(portGiven);
    serverKey = key;
    return true;
}

std::vector<std::string> NakamaSettings::Validate() const
{
    std::vector<std::string> faults;
    if (Text::Trim(ipAddress).empty())
        faults.push_back("Please enter the ip address of the Nakama server");
    if (Text::Trim(serverKey).empty())
        faults.push_back("Please enter the server key of the Nakama server");
    if (port == 0)
        faults.push_back("Please enter the port of the Nakama server");
    return faults;
}

void NakamaSettings::Describe(Fields<NakamaSettings>& fields)
{
    fields.Add<&NakamaSettings::environmentName>("environmentName");
    fields.Add<&NakamaSettings::apiType>("apiType");
    fields.Add<&NakamaSettings::ipAddress>("ipAddress");
    fields.Add<&NakamaSettings::port>("port", AtLeast(0), AtMost(65535));
    fields.Add<&NakamaSettings::serverKey>("serverKey");
    fields.Add<&NakamaSettings::requestTimeoutSeconds>("requestTimeoutSeconds", AtLeast(1));
    fields.Add<&NakamaSettings::delayBetweenCallsMilliseconds>("delayBetweenCallsMilliseconds", AtLeast(0));
    fields.Add<&NakamaSettings::maximumRetries>("maximumRetries", AtLeast(0), AtMost(10));
}
