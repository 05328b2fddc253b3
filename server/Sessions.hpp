// Who may speak to the server: devices log in to their accounts, get two tokens, renew them and give them back.
#pragma once

#include "server/Tokens.hpp"

#include <ctime>
#include <filesystem>
#include <functional>

struct SessionSettings
{
    std::int64_t accessSeconds = 3600;
    std::int64_t refreshSeconds = 30 * 86400;
    // Unix seconds.
    std::function<std::int64_t()> now = [] {
        return static_cast<std::int64_t>(std::time(nullptr));
    };
};

struct TokenPair
{
    bool isNewAccount = false;
    std::string access;
    std::string refresh;
};

class Sessions
{
public:
    // The file keeps accounts and the keys that sign; a server that starts for the first time makes its keys here.
    Sessions(std::filesystem::path file, SessionSettings settings);

    struct Login
    {
        std::string device;
        std::string username; // empty: the server invents one
        bool shouldCreate = true;
        std::map<std::string, std::string> variables;
    };
    // These throw RequestError with the reason they refuse for, and change nothing that they cannot keep.
    TokenPair LogIn(const Login& login);
    TokenPair Refresh(const std::string& refreshToken, const std::map<std::string, std::string>& variables);
    // Takes the tokens back; with neither, all that this player has.
    void LogOut(const Claims& player, const std::string& accessToken, const std::string& refreshToken);

    // Nothing if the token is bad, expired or taken back.
    std::optional<Claims> CheckAccess(std::string_view token) const { return Check(_record.accessKey, token); }

private:
    struct Account
    {
        std::string username;
        std::int64_t signedOut = 0; // tokens issued up to then are void

        static void Describe(Fields<Account>& fields);
    };
    struct Record
    {
        std::string accessKey;
        std::string refreshKey;
        std::map<std::string, Account> accounts;     // by user id
        std::map<std::string, std::string> devices;  // to user ids
        std::map<std::string, std::int64_t> revoked; // tokens, until they expire

        static void Describe(Fields<Record>& fields);
    };
    void Keep(Record next);
    std::string AddAccount(const Login& login);
    bool IsTaken(const std::string& username) const;
    std::optional<Claims> Check(const std::string& key, std::string_view token) const;
    TokenPair Issue(Claims claims) const;

    const std::filesystem::path _file;
    const SessionSettings _settings;
    Record _record;
};
