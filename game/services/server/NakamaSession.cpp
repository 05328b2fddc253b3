#include "game/services/server/NakamaSession.hpp"

#include "engine/base/Encoding.hpp"
#include "engine/base/Json.hpp"

namespace
{
struct TokenClaims
{
    std::string userId;
    std::string username;
    std::int64_t expires = 0;
    std::int64_t issued = 0; // 0: this server does not say

    static void Describe(Fields<TokenClaims>& fields)
    {
        fields.Add<&TokenClaims::userId>("uid");
        fields.Add<&TokenClaims::username>("usn");
        fields.Add<&TokenClaims::expires>("exp");
        fields.Add<&TokenClaims::issued>("iat");
    }
};

// The middle one of a token's three parts. The signature is the server's business.
std::optional<TokenClaims> ReadClaims(std::string_view token)
{
    const auto start = token.find('.');
    const auto end = token.rfind('.');
    if (start == end)
        return {};
    const auto text = Encoding::FromBase64Url(token.substr(start + 1, end - start - 1));
    TokenClaims claims;
    Problems problems;
    if (!text || !FromJson(*text, claims, problems) || claims.userId.empty())
        return {};
    return claims;
}
} // namespace

std::optional<NakamaSession> NakamaSession::Read(std::string token, std::string refreshToken,
                                                 std::optional<std::int64_t> received)
{
    const auto access = ReadClaims(token);
    const auto refresh = ReadClaims(refreshToken);
    if (!access || !refresh)
        return {};
    const std::int64_t clockLead = received && access->issued ? *received - access->issued : 0;
    return NakamaSession{std::move(token), std::move(refreshToken),     access->userId,
                         access->username, access->expires + clockLead, refresh->expires + clockLead};
}

std::int64_t ToUnixSeconds(const DateTime& utc)
{
    return (utc - DateTime::From(1970, 1, 1)).ticks / TimeSpan::TicksPerSecond;
}
