#include "server/GameServer.hpp"

#include "engine/base/Encoding.hpp"
#include "engine/base/Log.hpp"
#include "server/RequestBody.hpp"

namespace
{
constexpr std::string_view ProcedurePath = "/v2/rpc/";

// Of logging in, renewing and logging out.
struct SessionRequest
{
    std::string device;
    std::string token;
    std::string refreshToken;
    std::map<std::string, std::string> variables;

    static void Describe(Fields<SessionRequest>& fields)
    {
        fields.Add<&SessionRequest::device>("id");
        fields.Add<&SessionRequest::token>("token");
        fields.Add<&SessionRequest::refreshToken>("refresh_token").Alias("refreshToken");
        fields.Add<&SessionRequest::variables>("vars");
    }
};

struct StorageObject
{
    std::string collection;
    std::string key;

    static void Describe(Fields<StorageObject>& fields)
    {
        fields.Add<&StorageObject::collection>("collection");
        fields.Add<&StorageObject::key>("key");
    }
};

struct DeleteRequest
{
    std::vector<StorageObject> objects;

    static void Describe(Fields<DeleteRequest>& fields)
    {
        fields.Add<&DeleteRequest::objects>("object_ids").Alias("objectIds");
    }
};

int HttpStatus(ErrorCode code)
{
    static const std::map<ErrorCode, int> statuses = {
        {ErrorCode::InvalidArgument, 400}, {ErrorCode::Unauthenticated, 401}, {ErrorCode::PermissionDenied, 403},
        {ErrorCode::NotFound, 404},        {ErrorCode::AlreadyExists, 409},   {ErrorCode::Internal, 500}};
    return statuses.at(code);
}

std::string ToText(const TokenPair& tokens)
{
    return std::string(tokens.isNewAccount ? "{\"created\":true," : "{") + "\"token\":" + Quoted(tokens.access) +
           ",\"refresh_token\":" + Quoted(tokens.refresh) + "}";
}

Answer Refuse(const RequestError& error, bool isProcedure)
{
    const std::string text = Quoted(error.what());
    const std::string code = std::to_string(static_cast<int>(error.code));
    const bool isChallenge = error.code == ErrorCode::Unauthenticated && !isProcedure;
    return {HttpStatus(error.code),
            (isProcedure ? "{\"error\":" + text + "," : "{") + "\"message\":" + text + ",\"code\":" + code + "}",
            isChallenge ? error.what() : ""};
}
} // namespace

GameServer::GameServer(GameServerSettings settings)
    : _key(std::move(settings.key)), _data(std::move(settings.data)),
      _sessions(_data / "accounts.json", std::move(settings.sessions)), _storage(_data / "players"),
      _procedures(_storage, std::move(settings.balance)),
      _listener(settings.port, settings.patience, [this](const Call& call) { return Respond(call); })
{}

Answer GameServer::Respond(const Call& call)
{
    const std::lock_guard lock(_mutex);
    const bool isProcedure = call.path.starts_with(ProcedurePath);
    try
    {
        return {200, Dispatch(call), {}};
    }
    catch (const RequestError& error)
    {
        return Refuse(error, isProcedure);
    }
    catch (const std::exception& error)
    {
        Log::Error("{} {} failed: {}", call.method, call.path, error.what());
        return Refuse({ErrorCode::Internal, "The server failed."}, isProcedure);
    }
}

std::string GameServer::Dispatch(const Call& call)
{
    if (!call.fault.empty())
        throw RequestError{ErrorCode::InvalidArgument, call.fault};
    const auto is = [&](std::string_view method, std::string_view path) {
        return call.method == method && call.path == path;
    };
    if (is("POST", "/v2/account/authenticate/device"))
        return LogIn(call);
    if (is("POST", "/v2/account/session/refresh"))
        return Refresh(call);
    if (is("POST", "/v2/session/logout"))
        return LogOut(call);
    if (is("PUT", "/v2/storage/delete"))
        return DeleteStorage(call);
    if (call.path.starts_with(ProcedurePath) && (call.method == "POST" || call.method == "GET"))
        return CallProcedure(call);
    if (is("GET", "/healthcheck") || is("GET", "/"))
        return "{}";
    throw RequestError{ErrorCode::NotFound, "Not Found"};
}

std::string GameServer::LogIn(const Call& call)
{
    CheckServerKey(call);
    const auto request = ReadBody<SessionRequest>(call.body);
    auto options = call.options;
    return ToText(
        _sessions.LogIn({request.device, options["username"], options["create"] != "false", request.variables}));
}

std::string GameServer::Refresh(const Call& call)
{
    CheckServerKey(call);
    const auto request = ReadBody<SessionRequest>(call.body);
    return ToText(_sessions.Refresh(request.token, request.variables));
}

std::string GameServer::LogOut(const Call& call)
{
    const Claims player = CheckPlayer(call, "Auth token required");
    const auto request = ReadBody<SessionRequest>(call.body);
    _sessions.LogOut(player, request.token, request.refreshToken);
    return "{}";
}

std::string GameServer::CallProcedure(const Call& call)
{
    const Claims player = CheckPlayer(call, "Auth token or HTTP key required");
    const auto payload = ReadBody<std::string>(call.body.empty() ? "\"\"" : call.body);
    const auto name = std::string_view(call.path).substr(ProcedurePath.size());
    return "{\"payload\":" + Quoted(_procedures.Call(name, player, payload)) + "}";
}

std::string GameServer::DeleteStorage(const Call& call)
{
    const Claims player = CheckPlayer(call, "Auth token required");
    for (const auto& [collection, key] : ReadBody<DeleteRequest>(call.body).objects)
        if (!_storage.Delete(player.userId, collection + "/" + key))
            throw RequestError{ErrorCode::InvalidArgument,
                               "Storage delete rejected - not found, version check failed, or permission denied."};
    return "{}";
}

void GameServer::CheckServerKey(const Call& call) const
{
    if (call.authorization.empty())
        throw RequestError{ErrorCode::Unauthenticated, "Server key required"};
    if (call.authorization != "Basic " + Encoding::ToBase64(_key + ":"))
        throw RequestError{ErrorCode::Unauthenticated, "Server key invalid"};
}

Claims GameServer::CheckPlayer(const Call& call, const char* ifMissing) const
{
    constexpr std::string_view Scheme = "Bearer ";
    if (call.authorization.empty())
        throw RequestError{ErrorCode::Unauthenticated, ifMissing};
    if (call.authorization.starts_with(Scheme))
        if (auto claims = _sessions.CheckAccess(std::string_view(call.authorization).substr(Scheme.size())))
            return std::move(*claims);
    throw RequestError{ErrorCode::Unauthenticated, "Auth token invalid"};
}
