#include "game/services/server/NakamaAuthenticationService.hpp"

Promise<> NakamaAuthenticationService::Authenticate()
{
    const std::int64_t now = ToUnixSeconds(_clocks->GetUtc());
    _session = _login->GetStoredSession();
    if (_session && _session->HasExpired(now) && !_session->HasRefreshExpired(now))
    {
        const auto renewed = Adopt(_login->Refresh(*_session));
        try
        {
            co_await renewed;
        }
        catch (const NakamaError& error)
        {
            if (!error.HasServerAnswered())
                throw;
            _session.reset(); // it will not renew this one
        }
    }
    const auto ensured = EnsureAuthentication();
    co_await ensured;
    authenticated.Notify();
}

bool NakamaAuthenticationService::IsAuthenticated() const
{
    return _session && !_session->HasExpired(ToUnixSeconds(_clocks->GetUtc()));
}

Promise<NakamaSession> NakamaAuthenticationService::EnsureAuthentication()
{
    return IsAuthenticated() ? Promise<NakamaSession>::Resolved(*_session) : LogIn();
}

Promise<std::string> NakamaAuthenticationService::CallProcedure(std::string name, std::optional<std::string> payload)
{
    return Execute<std::string>(
        [this, name, payload](const std::string& token) { return _client->CallProcedure(token, name, payload); });
}

Promise<> NakamaAuthenticationService::DeleteStorageObject(std::string collection, std::string key)
{
    return Execute<void>([this, collection, key](const std::string& token) {
        return _client->DeleteStorageObject(token, collection, key);
    });
}

template <class T>
Promise<T> NakamaAuthenticationService::Execute(std::function<Promise<T>(const std::string& token)> call)
{
    const auto ensured = EnsureAuthentication();
    const NakamaSession session = co_await ensured;
    const Promise<T> first = call(session.token);
    try
    {
        co_return co_await first;
    }
    catch (const NakamaError& error)
    {
        if (!error.IsUnauthorised())
            throw;
    }

    if (_session && _session->token == session.token) // else another call has noticed before
    {
        _login->ClearTokens();
        _session.reset();
    }
    const auto renewed = EnsureAuthentication();
    const NakamaSession next = co_await renewed;
    const Promise<T> second = call(next.token);
    co_return co_await second;
}

Promise<NakamaSession> NakamaAuthenticationService::LogIn()
{
    if (!_loggingIn || _loggingIn->IsSettled())
        _loggingIn = Adopt(_login->LogIn());
    return *_loggingIn;
}

Promise<NakamaSession> NakamaAuthenticationService::Adopt(Promise<NakamaSession> next)
{
    _session = co_await next;
    co_return *_session;
}
