// Gets the balance document from a server that hands out nothing else. It gives each device a client id once, tells
// which version of the data is due, and gives that version. The last good document and the built-in one stand in for
// it.
#pragma once

#include "engine/platform/Http.hpp"
#include "game/reserve/ConfigServerSettings.hpp"
#include "game/services/server/NakamaDataLoader.hpp"

class ConfigServerDataLoader : public Owner
{
public:
    using Accept = NakamaDataLoader::Accept;

    ConfigServerDataLoader(const ConfigServerSettings& settings, std::filesystem::path cache,
                           std::filesystem::path builtIn);

    // Each resolves when a document was accepted, and is rejected if none was.
    Promise<> Load(Accept accept);
    Promise<> LoadCached(Accept accept);
    Promise<> LoadBuiltIn(Accept accept);

    void ClearConfigCache();
    void ClearUserCache();

private:
    Promise<std::string> GetClientId();
    Promise<> Download(Accept accept);
    Promise<std::string> Ask(std::string method, std::string pathAndQuery);
    std::string QueryFor(const std::string& dataVersion) const;
    bool UseCache(const Accept& accept);
    Failure Use(const std::string& document, const Accept& accept);

    const ConfigServerSettings& _settings;
    Preferences _cache;
    const std::filesystem::path _builtIn;
    Needed<IHttp> _http;
    Needed<const IDevice> _device;
    Needed<GameConfigurationTracker> _tracker;
};
