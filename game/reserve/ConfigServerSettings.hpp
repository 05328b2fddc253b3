// Where a server that hands out nothing but balances is, for games that have one besides the game server or in its
// place.
#pragma once

#include "engine/assets/SettingsAssets.hpp"

DEFINE_ENUM(ConfigServerType, DEVELOPMENT, PRODUCTION);

struct ConfigServerOption
{
    std::string serverName;
    std::string appId;
    ConfigServerType serverType = ConfigServerType::DEVELOPMENT;

    static void Describe(Fields<ConfigServerOption>& fields);
};

struct ConfigServerSettings : SettingsAsset
{
    int requestTimeout = 4; // seconds
    std::string developmentAddress;
    std::string productionAddress;
    std::vector<ConfigServerOption> serverOptions;
    std::string selectedServerAppId;
    ConfigServerType selectedServerType = ConfigServerType::DEVELOPMENT;

    const std::string& GetAddress() const
    {
        return selectedServerType == ConfigServerType::PRODUCTION ? productionAddress : developmentAddress;
    }
    std::vector<std::string> Validate() const override;
    static void Describe(Fields<ConfigServerSettings>& fields);
};
