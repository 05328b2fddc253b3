#include "server/Sessions.hpp"

#include "engine/base/Log.hpp"
#include "engine/platform/Files.hpp"
#include "engine/platform/Guid.hpp"
#include "server/RequestBody.hpp"

#include <algorithm>
#include <random>

namespace
{
void CheckDevice(const std::string& device)
{
    if (device.empty())
        throw RequestError{ErrorCode::InvalidArgument, "Device ID is required."};
    if (std::ranges::any_of(device, [](unsigned char letter) { return letter <= ' ' || letter == 127; }))
        throw RequestError{ErrorCode::InvalidArgument, "Device ID invalid, no spaces or control characters allowed."};
    if (device.size() < 10 || device.size() > 128)
        throw RequestError{ErrorCode::InvalidArgument, "Device ID invalid, must be 10-128 bytes."};
}

std::string InventUsername()
{
    std::random_device random;
    std::string name(10, ' ');
    for (char& letter : name)
        letter = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ"[random() % 52];
    return name;
}
} // namespace

void Sessions::Account::Describe(Fields<Account>& fields)
{
    fields.Add<&Account::username>("Username");
    fields.Add<&Account::signedOut>("SignedOut");
}

void Sessions::Record::Describe(Fields<Record>& fields)
{
    fields.Add<&Record::accessKey>("AccessKey", NotEmpty());
    fields.Add<&Record::refreshKey>("RefreshKey", NotEmpty());
    fields.Add<&Record::accounts>("Accounts");
    fields.Add<&Record::devices>("Devices");
    fields.Add<&Record::revoked>("Revoked");
}

Sessions::Sessions(std::filesystem::path file, SessionSettings settings)
    : _file(std::move(file)), _settings(std::move(settings))
{
    const FileRead read = Files::ReadNewest(_file, [this](const std::string& text) {
        Problems problems;
        _record = {};
        return FromJson(text, _record, problems);
    });
    if (read.outcome == FileRead::Outcome::Failed)
        throw std::runtime_error("The accounts cannot be read: " + read.reason);
    if (read.IsAbsent())
        Keep({NewGuid() + NewGuid(), NewGuid() + NewGuid(), {}, {}, {}});
}

TokenPair Sessions::LogIn(const Login& login)
{
    CheckDevice(login.device);
    const bool isNew = !_record.devices.contains(login.device);
    if (isNew && !login.shouldCreate)
        throw RequestError{ErrorCode::NotFound, "User account not found."};
    const std::string userId = isNew ? AddAccount(login) : _record.devices.at(login.device);
    TokenPair tokens = Issue({NewGuid(), userId, _record.accounts.at(userId).username, login.variables});
    tokens.isNewAccount = isNew;
    return tokens;
}

TokenPair Sessions::Refresh(const std::string& refreshToken, const std::map<std::string, std::string>& variables)
{
    auto claims = Check(_record.refreshKey, refreshToken);
    if (!claims)
        throw RequestError{ErrorCode::Unauthenticated, "Refresh token invalid or expired."};
    if (!variables.empty())
        claims->variables = variables;
    return Issue(std::move(*claims));
}

void Sessions::LogOut(const Claims& player, const std::string& accessToken, const std::string& refreshToken)
{
    const std::int64_t now = _settings.now();
    Record next = _record;
    std::erase_if(next.revoked, [now](const auto& entry) { return entry.second < now; });
    if (accessToken.empty() && refreshToken.empty())
        next.accounts[player.userId].signedOut = now;
    for (const auto& [key, token] : {std::pair(&next.accessKey, &accessToken), {&next.refreshKey, &refreshToken}})
        if (const auto claims = Check(*key, *token); claims && claims->userId == player.userId)
            next.revoked[*token] = claims->expires;
    Keep(std::move(next));
}

std::optional<Claims> Sessions::Check(const std::string& key, std::string_view token) const
{
    auto claims = TokenSigner(key).Check(token, _settings.now());
    const auto account = claims ? _record.accounts.find(claims->userId) : _record.accounts.end();
    if (account == _record.accounts.end() || claims->issued <= account->second.signedOut ||
        _record.revoked.contains(std::string(token)))
        return {};
    return claims;
}

TokenPair Sessions::Issue(Claims claims) const
{
    const std::int64_t now = _settings.now();
    // Who logs in again within the second of signing out gets tokens that count as later than that.
    claims.issued = std::max(now, _record.accounts.at(claims.userId).signedOut + 1);
    TokenPair tokens;
    claims.expires = now + _settings.accessSeconds;
    tokens.access = TokenSigner(_record.accessKey).Sign(claims);
    claims.expires = now + _settings.refreshSeconds;
    tokens.refresh = TokenSigner(_record.refreshKey).Sign(claims);
    return tokens;
}

std::string Sessions::AddAccount(const Login& login)
{
    std::string username = login.username;
    if (IsTaken(username))
        throw RequestError{ErrorCode::AlreadyExists, "Username is already in use."};
    while (username.empty() || IsTaken(username))
        username = InventUsername();
    const std::string userId = NewGuid();
    Record next = _record;
    next.accounts[userId] = {username};
    next.devices[login.device] = userId;
    Keep(std::move(next));
    return userId;
}

bool Sessions::IsTaken(const std::string& username) const
{
    return std::ranges::any_of(_record.accounts,
                               [&](const auto& account) { return account.second.username == username; });
}

// Saved first, then believed: what a client was told is still true after a crash.
void Sessions::Keep(Record next)
{
    if (const Failure failure =
            Files::Replace(_file, ToJson(next, Dialect::Record, Layout::Indented), FileRights::OwnerOnly))
    {
        Log::Error("The accounts are not saved: {}", *failure);
        throw RequestError{ErrorCode::Internal, "The server cannot save."};
    }
    _record = std::move(next);
}
