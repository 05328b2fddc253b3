// The two tokens of a session: signed notes that tell who carries them and until when.
#pragma once

#include "engine/base/Fields.hpp"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

struct Claims
{
    std::string sessionId;
    std::string userId;
    std::string username;
    std::map<std::string, std::string> variables;
    std::int64_t issued = 0; // both in Unix seconds
    std::int64_t expires = 0;

    static void Describe(Fields<Claims>& fields);
};

// Writes and checks tokens of one kind. Access and refresh tokens have a key each, so that neither passes for the
// other.
class TokenSigner
{
public:
    explicit TokenSigner(std::string key) : _key(std::move(key)) {}

    std::string Sign(const Claims& claims) const;
    // The claims of a token that was signed with this key and has not expired at `now`.
    std::optional<Claims> Check(std::string_view token, std::int64_t now) const;

private:
    std::string Signature(std::string_view text) const;

    std::string _key;
};
