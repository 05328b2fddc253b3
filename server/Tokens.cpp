#include "server/Tokens.hpp"

#include "engine/base/Encoding.hpp"
#include "engine/base/Json.hpp"
#include "engine/base/Text.hpp"

#include <openssl/crypto.h>
#include <openssl/hmac.h>

namespace
{
// The first part of every token, and the only one that is accepted.
const std::string Header = Encoding::ToBase64Url(R"({"alg":"HS256","typ":"JWT"})") + ".";
} // namespace

void Claims::Describe(Fields<Claims>& fields)
{
    fields.Add<&Claims::sessionId>("tid");
    fields.Add<&Claims::userId>("uid");
    fields.Add<&Claims::username>("usn");
    fields.Add<&Claims::variables>("vrs");
    fields.Add<&Claims::expires>("exp");
    fields.Add<&Claims::issued>("iat");
}

std::string TokenSigner::Sign(const Claims& claims) const
{
    std::string text = ToJson(claims, Dialect::Record);
    if (claims.variables.empty()) // then clients expect no such member
        text = Text::Replace(text, "\"vrs\":{},", "");
    text = Header + Encoding::ToBase64Url(text);
    return text + "." + Signature(text);
}

std::optional<Claims> TokenSigner::Check(std::string_view token, std::int64_t now) const
{
    const auto end = token.rfind('.');
    if (!token.starts_with(Header) || end < Header.size())
        return {};
    const std::string wanted = Signature(token.substr(0, end));
    const std::string_view given = token.substr(end + 1);
    if (given.size() != wanted.size() || CRYPTO_memcmp(given.data(), wanted.data(), wanted.size()) != 0)
        return {};

    Claims claims;
    Problems problems;
    const auto text = Encoding::FromBase64Url(token.substr(Header.size(), end - Header.size()));
    if (!text || !FromJson(*text, claims, problems) || now > claims.expires)
        return {};
    return claims;
}

std::string TokenSigner::Signature(std::string_view text) const
{
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    HMAC(EVP_sha256(), _key.data(), static_cast<int>(_key.size()), reinterpret_cast<const unsigned char*>(text.data()),
         text.size(), digest, &size);
    return Encoding::ToBase64Url({reinterpret_cast<const char*>(digest), size});
}
