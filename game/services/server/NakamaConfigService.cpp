#include "game/services/server/NakamaConfigService.hpp"

#include "engine/base/Log.hpp"

const Config& NakamaConfigService::GetConfig() const
{
    if (!_config)
        throw std::logic_error("The balance is asked for before the start has loaded it.");
    return *_config;
}

Promise<> NakamaConfigService::Initialize()
{
    if (!_loading || _loading->IsSettled())
        _loading = Load();
    return *_loading;
}

Promise<> NakamaConfigService::Load()
{
    const std::string version = std::to_string(_record->GetStartVersionCode());
    const auto targeted =
        Tell(_properties->AddTargetingParameters("{\"start_version\":" + version + ",\"platform\":\"android\"}"));
    if (co_await targeted)
    {
        const auto placed = Tell(_properties->UpdateCountry());
        co_await placed;
    }
    const auto loaded = _loader->Load(
        [this](const std::string& document, const std::string& variant) { return Use(document, variant); });
    co_await loaded;
}

// The balance comes also if the server does not care to know. It is then told no more: the player waits.
Promise<bool> NakamaConfigService::Tell(Promise<> told)
{
    try
    {
        co_await told;
        co_return true;
    }
    catch (const std::exception& error)
    {
        Log::Warning("The game server was not told about the player: {}", error.what());
    }
    co_return false;
}

// A faulty row would be left out, and records are brought into line with what there is: the harm would be for good.
Failure NakamaConfigService::Use(const std::string& document, const std::string& variant)
{
    Problems problems("balance " + variant);
    auto config = Config::Read(document, variant, problems);
    if (!config || problems.HasErrors())
        return problems.ToText();
    problems.Log();
    _config = std::move(config);
    return {};
}
