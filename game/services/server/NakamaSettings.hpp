// Where the game server is and how patiently it is asked. The shipped values stand in content/settings/nakama.json; who
// composes the game completes a copy of them (a port, a local server) and hands that on.
#pragma once

#include "engine/assets/SettingsAssets.hpp"

DEFINE_ENUM(ApiType, HTTP, HTTPS);

struct NakamaSettings : SettingsAsset
{
    static constexpr SettingsFile File = "nakama";

    std::string environmentName = "Local"; // each environment keeps a login of its own
    ApiType apiType = ApiType::HTTPS;      // HTTP reaches servers on this machine only
    std::string ipAddress = "127.0.0.1";
    int port = 7350;
    std::string serverKey; // shown to log in; there is none that fits every server
    int requestTimeoutSeconds = 15;
    int delayBetweenCallsMilliseconds = 500; // before the first repetition; it doubles from there
    int maximumRetries = 4;                  // of a call that the server itself failed at

    // "https://127.0.0.1:7350"
    std::string GetUrl() const;
    // Takes scheme, host and port from such a text, and the server's key if it stands before the host:
    // "http://key@127.0.0.1:7350". False, and nothing is changed, if it is no address.
    bool SetUrl(std::string_view url);

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<NakamaSettings>& fields);
};
