#include "game/services/server/LocalServer.hpp"

#include "engine/base/Log.hpp"
#include "engine/platform/Guid.hpp"

LocalServer::LocalServer(const std::filesystem::path& program, const std::filesystem::path& data,
                         const std::filesystem::path& balance)
    : _key(NewGuid()),
      _program(program, {"--port", "0", "--data", data.string(), "--balance", balance.string(), "--key", _key}),
      _url(_program.ReadLine())
{
    if (_url.empty())
        Log::Error("The local game server {} did not start.", program.string());
}

NakamaSettings LocalServer::Complete(NakamaSettings settings) const
{
    settings.environmentName = "Local";
    settings.serverKey = _key;
    settings.SetUrl(_url);
    return settings;
}
