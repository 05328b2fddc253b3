#include "game/services/server/NakamaClient.hpp"

#include "engine/base/Encoding.hpp"
#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"

namespace
{
constexpr std::size_t LargestBody = 262144; // the server's limit
constexpr double SecondsOfSilence = 1;

struct TokensAnswer
{
    std::string token;
    std::string refreshToken;

    static void Describe(Fields<TokensAnswer>& fields)
    {
        fields.Add<&TokensAnswer::token>("token");
        fields.Add<&TokensAnswer::refreshToken>("refresh_token");
    }
};

struct ProcedureAnswer
{
    std::string payload;

    static void Describe(Fields<ProcedureAnswer>& fields) { fields.Add<&ProcedureAnswer::payload>("payload"); }
};

struct ErrorAnswer
{
    std::string message;

    static void Describe(Fields<ErrorAnswer>& fields) { fields.Add<&ErrorAnswer::message>("message"); }
};

template <class T>
T ReadAnswer(const std::string& text)
{
    T answer;
    Problems problems;
    if (!FromJson(text, answer, problems))
        throw NakamaError(200, "the game server's answer cannot be understood: " + problems.ToText());
    return answer;
}

NakamaError ToError(const HttpAnswer& answer)
{
    if (!answer.HasArrived())
        return {0, answer.failure};
    ErrorAnswer error;
    Problems problems; // a proxy in between may answer anything
    FromJson(answer.body, error, problems);
    return {answer.status, "the game server refuses (" + std::to_string(answer.status) + "): " + error.message};
}

bool IsServersOwnFailure(int status)
{
    return status == 500 || (status >= 502 && status <= 504);
}

std::string Quoted(const std::string& text)
{
    return ToJson(text, Dialect::Record);
}
} // namespace

Promise<NakamaSession> NakamaClient::LogIn(std::string device)
{
    return GetSession("/v2/account/authenticate/device?create=true", "{\"id\":" + Quoted(device) + "}");
}

Promise<NakamaSession> NakamaClient::Refresh(std::string refreshToken)
{
    return GetSession("/v2/account/session/refresh", "{\"token\":" + Quoted(refreshToken) + "}");
}

Promise<std::string> NakamaClient::CallProcedure(std::string token, std::string name,
                                                 std::optional<std::string> payload)
{
    const auto sent = Send("POST", "/v2/rpc/" + Encoding::ToUrl(name), "Bearer " + token, Quoted(payload.value_or("")));
    co_return ReadAnswer<ProcedureAnswer>(co_await sent).payload;
}

Promise<> NakamaClient::DeleteStorageObject(std::string token, std::string collection, std::string key)
{
    const auto sent =
        Send("PUT", "/v2/storage/delete", "Bearer " + token,
             "{\"object_ids\":[{\"collection\":" + Quoted(collection) + ",\"key\":" + Quoted(key) + "}]}");
    co_await sent;
}

Promise<NakamaSession> NakamaClient::GetSession(std::string path, std::string body)
{
    const auto sent = Send("POST", path, "Basic " + Encoding::ToBase64(_settings.serverKey + ":"), body);
    const auto answer = ReadAnswer<TokensAnswer>(co_await sent);
    const std::int64_t now = ToUnixSeconds(_clocks->GetUtc());
    if (auto session = NakamaSession::Read(answer.token, answer.refreshToken, now))
        co_return std::move(*session);
    throw NakamaError(200, "the game server's tokens cannot be read");
}

// Repeats a call that the server itself failed at, each time after a longer wait of random length, so that a server in
// trouble is not asked by everybody at once. One that fails late is not asked again: somebody waits for the answer. Nor
// is whatever follows at once, as the calls of the start do: each would wait as long.
Promise<std::string> NakamaClient::Send(std::string method, std::string path, std::string authorization,
                                        std::string body)
{
    if (body.size() > LargestBody / 4 * 3)
        Log::Warning("A call to the game server has {} bytes; it takes {} at most.", body.size(), LargestBody);
    if (_clocks->Get(Clock::Real) < _silentUntil)
        throw NakamaError(0, "the game server has just left another call without an answer");
    const double latest = _clocks->Get(Clock::Real) + static_cast<double>(_settings.requestTimeoutSeconds) / 2;
    for (int repetition = 0;; ++repetition)
    {
        const auto sent = _http->Send({method,
                                       _settings.GetUrl() + path,
                                       body,
                                       {{"Authorization", authorization}, {"Content-Type", "application/json"}},
                                       static_cast<double>(_settings.requestTimeoutSeconds)});
        const HttpAnswer answer = co_await sent;
        if (answer.IsSuccess())
            co_return answer.body;
        if (!answer.HasArrived() && _clocks->Get(Clock::Real) >= latest)
            _silentUntil = _clocks->Get(Clock::Real) + SecondsOfSilence;
        if (!IsServersOwnFailure(answer.status) || repetition >= _settings.maximumRetries ||
            _clocks->Get(Clock::Real) >= latest)
            throw ToError(answer);
        const double longest = _settings.delayBetweenCallsMilliseconds / 1000.0 * (1 << repetition);
        const auto pause = _calls->Wait(Clock::Real, _random.Unit() * longest);
        co_await pause;
    }
}
