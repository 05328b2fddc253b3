#include "game/reserve/ConfigServerDataLoader.hpp"

#include "engine/base/Encoding.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Problems.hpp"
#include "game/config/BalanceDocument.hpp"

namespace
{
constexpr const char* ContentKey = "TALVIX_CACHED_GAME_CONFIG "; // with its blank: older copies are stored so
constexpr const char* VersionKey = "TALVIX_CACHED_DATA_VERSION";
constexpr const char* ClientIdKey = "TALVIX_CACHED_CLIENT_ID";
constexpr const char* Variant = "Default";
} // namespace

ConfigServerDataLoader::ConfigServerDataLoader(const ConfigServerSettings& settings, std::filesystem::path cache,
                                               std::filesystem::path builtIn)
    : _settings(settings), _cache(std::move(cache)), _builtIn(std::move(builtIn))
{}

Promise<> ConfigServerDataLoader::Load(Accept accept)
{
    const auto downloaded = Download(accept);
    try
    {
        co_await downloaded;
        co_return;
    }
    catch (const std::exception& error)
    {
        Log::Warning("The balance server gives nothing: {}", error.what());
    }
    const auto stored = LoadCached(accept);
    co_await stored;
}

Promise<> ConfigServerDataLoader::LoadCached(Accept accept)
{
    return UseCache(accept) ? Promise<>::Resolved() : LoadBuiltIn(accept);
}

Promise<> ConfigServerDataLoader::LoadBuiltIn(Accept accept)
{
    Problems problems;
    const auto document = JoinBalanceTables(_builtIn, problems);
    const Failure failure = document ? Use(*document, accept) : problems.ToText();
    return failure ? Promise<>::Rejected("no balance can be used: " + *failure) : Promise<>::Resolved();
}

void ConfigServerDataLoader::ClearConfigCache()
{
    _cache.Delete(ContentKey);
    _cache.Delete(VersionKey);
    _cache.Tick();
}

void ConfigServerDataLoader::ClearUserCache()
{
    _cache.Delete(ClientIdKey);
    _cache.Tick();
}

Promise<> ConfigServerDataLoader::Download(Accept accept)
{
    const auto identified = GetClientId();
    const std::string clientId = co_await identified;
    const auto asked = Ask("GET", "/config?" + QueryFor("0.0.0"));
    const std::string version = co_await asked;
    if (version == _cache.GetText(VersionKey) && UseCache(accept))
        co_return;

    const auto downloaded =
        Ask("GET", "/config?" + QueryFor(version) + "&coordinate.clientId=" + Encoding::ToUrl(clientId));
    const std::string document = co_await downloaded;
    if (const Failure failure = Use(document, accept))
        throw std::runtime_error(*failure);
    _cache.SetText(ContentKey, document);
    _cache.SetText(VersionKey, version);
    _cache.Tick();
}

Promise<std::string> ConfigServerDataLoader::GetClientId()
{
    std::string id = _cache.GetText(ClientIdKey);
    if (id.empty())
    {
        const auto asked = Ask("POST", "/clientId?appId=" + Encoding::ToUrl(_settings.selectedServerAppId));
        id = co_await asked;
        _cache.SetText(ClientIdKey, id);
        _cache.Tick();
    }
    co_return id;
}

Promise<std::string> ConfigServerDataLoader::Ask(std::string method, std::string pathAndQuery)
{
    const auto sent = _http->Send(
        {method, _settings.GetAddress() + pathAndQuery, {}, {}, static_cast<double>(_settings.requestTimeout)});
    const HttpAnswer answer = co_await sent;
    if (!answer.HasArrived())
        throw std::runtime_error("NetworkError: " + answer.failure);
    if (!answer.IsSuccess())
        throw std::runtime_error("HttpError: " + std::to_string(answer.status));
    co_return answer.body;
}

std::string ConfigServerDataLoader::QueryFor(const std::string& dataVersion) const
{
    return "coordinate.appId=" + Encoding::ToUrl(_settings.selectedServerAppId) +
           "&protocolVersion=2.0&coordinate.appVersion=" + Encoding::ToUrl(_device->GetProduct().version) +
           "&coordinate.dataVersion=" + Encoding::ToUrl(dataVersion);
}

bool ConfigServerDataLoader::UseCache(const Accept& accept)
{
    if (!_cache.Has(ContentKey))
        return false;
    const Failure failure = Use(_cache.GetText(ContentKey), accept);
    if (failure)
    {
        Log::Error("The stored balance is dropped: {}", *failure);
        ClearConfigCache();
    }
    return !failure;
}

Failure ConfigServerDataLoader::Use(const std::string& document, const Accept& accept)
{
    Failure failure = accept(document, Variant);
    if (!failure)
        _tracker->SetCurrentConfig(Variant);
    return failure;
}
