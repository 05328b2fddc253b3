// Which game server the game plays with. In content/settings/environment.json.
#pragma once

#include "engine/assets/SettingsAssets.hpp"

// clang-format off
#define SERVER_ENVIRONMENTS(X) X(Offline, 975566) X(Stage, 921098) X(Production, 229046)
DEFINE_IDS(ServerEnvironment, SERVER_ENVIRONMENTS);
// clang-format on

struct EnvironmentSettings : SettingsAsset
{
    static constexpr SettingsFile File = "environment";

    ServerEnvironment server = ServerEnvironment::Offline; // a local one, started with the game

    static void Describe(Fields<EnvironmentSettings>& fields);
};
